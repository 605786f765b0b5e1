namespace Halvanes;

/// <summary>Turns evenly.</summary>
public sealed class UIRotate : Component
{
    public float m_Speed = 1f;               // degrees per second
    public SceneObject? m_target;            // itself, unless content names another

    public float Speed { get => m_Speed; set => m_Speed = value; }
    public SceneObject? Target { get => m_target; set => m_target = value; }

    protected override void OnCreated() => m_target ??= Object;

    protected override void OnFrame()
    {
        if (m_target.Exists()) m_target.LocalAngle += m_Speed * Delta;
    }
}
