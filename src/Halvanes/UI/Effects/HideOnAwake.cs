namespace Halvanes;

/// <summary>Says whether its object is there at first.</summary>
public sealed class HideOnAwake : Component
{
    public bool m_isShowed;

    protected override void OnCreated() => Object.SetActive(m_isShowed);

    public void Reset(bool value)
    {
        m_isShowed = value;
        Object.SetActive(value);
    }
}
