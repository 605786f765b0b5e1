namespace Halvanes;

/// <summary>Turns a picture while it is in view.</summary>
public class Rotation : Component, IUpdatable
{
    public float angle;                 // degrees per step
    public bool m_semifixRandom;        // a little faster, each by its own luck
    public float m_randomDelta = 1f;    // degrees per step, at most

    private Visual? m_spriteRenderer;
    private float m_randomAngle;

    protected override void OnCreated()
    {
        m_spriteRenderer = Object.Get<Visual>();
        m_randomAngle = angle + (m_semifixRandom ? World.Dice.Float(0f, m_randomDelta) : 0f);
    }

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public virtual void OnUpdate()
    {
        if (m_spriteRenderer is { IsSeen: true }) Object.LocalAngle += m_randomAngle * Delta * GameDef.STEPS;
    }

    /// <summary>So that those side by side turn in step.</summary>
    public virtual void SetRotation(SceneObject fan) => Object.Angle = fan.Angle;
}
