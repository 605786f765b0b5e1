namespace Halvanes;

/// <summary>Four arrows at the picture's edges, of which one at most shows where something is.</summary>
public sealed class IndicatorHelper : Component
{
    public SceneObject m_top = null!, m_left = null!, m_bottom = null!, m_right = null!;

    private SceneObject? m_target;

    public static IndicatorHelper? I { get => Only<IndicatorHelper>.One; private set => Only<IndicatorHelper>.One = value; }

    protected override void OnCreated() => I = this;

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    public void ShowTop() => ShowOnly(m_top);
    public void ShowLeft() => ShowOnly(m_left);
    public void ShowBottom() => ShowOnly(m_bottom);
    public void ShowRight() => ShowOnly(m_right);

    public void HideIndicator()
    {
        ShowOnly(null);
        m_target = null;
    }

    public void SetTarget(SceneObject t) => m_target = t;
    public SceneObject? GetCurrTarget() => m_target.Exists() ? m_target : null;
    public bool HaveTarget() => m_target.Exists();
    public bool IsCurrTarget(SceneObject t) => m_target == t;

    private void ShowOnly(SceneObject? arrow)
    {
        m_top.SetActive(arrow == m_top);
        m_left.SetActive(arrow == m_left);
        m_bottom.SetActive(arrow == m_bottom);
        m_right.SetActive(arrow == m_right);
    }
}
