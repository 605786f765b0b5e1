namespace Halvanes;

/// <summary>Says that a level is still growing.</summary>
public sealed class UINotThereYetPage : UIPage
{
    public Puppet m_gardener = null!;

    protected override void OnActivated()
    {
        base.OnActivated();
        m_gardener.Play("IdleLoop", loop: true);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        Enable(false);
    }
}
