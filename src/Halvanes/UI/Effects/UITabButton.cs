namespace Halvanes;

/// <summary>A tab that is larger while it is chosen.</summary>
public sealed class UITabButton : Component
{
    private const float CHOSEN = 1.1f, OTHERS = 0.9f;
    private const float EASE = 0.5f;         // of the way, each step

    private bool m_selected;
    private Vector2 m_orgScale;

    protected override void OnCreated() => m_orgScale = Object.LocalScale;

    protected override void OnFrame()
    {
        Vector2 wanted = m_orgScale * (m_selected ? CHOSEN : OTHERS);
        Vector3 step = KVO.Math.StepToDesiredVector3(new Vector3(Object.LocalScale, 0f), new Vector3(wanted, 0f), 1f);
        Object.LocalScale += new Vector2(step.X, step.Y) * EASE;
    }

    public void SetSelected(bool selected) => m_selected = selected;
}
