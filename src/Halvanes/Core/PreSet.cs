namespace Halvanes;

/// <summary>Base of objects that fetch their references when they are created.</summary>
public class PreSet : Component
{
    public bool m_setUp;

    protected override void OnCreated() => SetUp(false);

    /// <summary>Overriding classes call the base first.</summary>
    public virtual void SetUp(bool editor) => m_setUp = true;
}
