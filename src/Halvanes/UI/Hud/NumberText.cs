namespace Halvanes;

/// <summary>Shows a number of the player's, whatever changes it. It is only written anew when it is another one.</summary>
public abstract class NumberText : Component
{
    private int m_shown = -1;

    protected abstract int Number { get; }

    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    protected abstract void Write(int number);

    private void Refresh()
    {
        int number = Number;
        if (number == m_shown) return;
        m_shown = number;
        Write(number);
    }
}
