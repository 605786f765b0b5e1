namespace Halvanes;

/// <summary>A panel that slides in and out. Its child "markerOut" stands where it hides, seen from where it belongs.</summary>
public class UIMovHelper : PreSet
{
    public const float MOV_FACTOR = 1.25f;

    private const float m_gcE = 0.001f;               // as near as this is there

    public bool m_hideWhenMoveOutFinished;            // switches itself off once it is out
    public float m_fSmoothFactor = 0.1f;              // share of the remaining way, each step
    public float m_fSmoothOutFactor = 1f;             // times that, on the way out
    public float m_fSmoothMaxSpeedFactor = 100f;      // whole ways per second, at most

    private Vector2 m_orgHidePosition, m_orgPosition;
    private bool m_hidden, m_isParentHidden, m_bSetUp;
    private SceneObject? m_markerOut;
    private Area? m_area;

    /// <summary>0 hidden, 1 in its place.</summary>
    public float TransitionFactor { get; set; }

    /// <summary>What hangs on an edge of the window goes with it, so its distance from there counts.</summary>
    private Vector2 Place
    {
        get => m_area?.At ?? new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);
        set
        {
            if (m_area is not null) m_area.At = value;
            else Object.LocalPosition = new Vector3(value, Object.LocalPosition.Z);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!m_bSetUp)
        {
            m_area = Object.Get<Area>();
            m_orgPosition = m_orgHidePosition = Place;
            if (m_markerOut is not null) m_orgHidePosition += new Vector2(m_markerOut.LocalPosition.X, m_markerOut.LocalPosition.Y);
            Place = m_orgHidePosition;
            m_bSetUp = true;
        }
        m_isParentHidden = false;
    }

    protected override void OnFrame()
    {
        float old = TransitionFactor;
        if (!IsVisible())
        {
            if (TransitionFactor >= m_gcE) TransitionFactor += StepTo(0f) * m_fSmoothOutFactor;
            else
            {
                TransitionFactor = 0f;
                if (m_hideWhenMoveOutFinished) Object.SetActive(false);
            }
        }
        else if (TransitionFactor <= 1f - m_gcE) TransitionFactor += StepTo(1f);
        else TransitionFactor = 1f;
        if (TransitionFactor != old) Place = Vector2.Lerp(m_orgHidePosition, m_orgPosition, TransitionFactor);
    }

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        if (m_markerOut is not null && !editor) return;
        foreach (SceneObject child in Object.Children)
        {
            if (child.Name == "markerOut") m_markerOut = child;
        }
    }

    public void Show(bool show)
    {
        m_hidden = !show;
        if (IsVisible()) Object.SetActive(true);
    }

    public void Hide(bool hide) => Show(!hide);

    /// <summary>A second switch, for whoever hides only this panel: both must let it in.</summary>
    public void SetParentStatus(bool hide)
    {
        m_isParentHidden = hide;
        if (IsVisible()) Object.SetActive(true);
    }

    public bool IsVisible() => !m_hidden && !m_isParentHidden;
    public bool IsHidden() => m_hidden;
    public bool IsParentHide() => m_isParentHidden;

    /// <summary>At once to where it hides.</summary>
    public void ResetMe()
    {
        if (!m_bSetUp) return;
        Place = m_orgHidePosition;
        TransitionFactor = 0f;
    }

    public void SetOrgPosition(Vector2 position) => m_orgPosition = position;
    public void SetOrgHidePosition(Vector2 position) => m_orgHidePosition = position;
    public Vector2 GetOrgPosition() => m_orgPosition;
    public Vector2 GetOrgHidePosition() => m_orgHidePosition;
    public float GetCurrentFactor() => TransitionFactor;

    private float StepTo(float goal)
    {
        float most = Delta * m_fSmoothMaxSpeedFactor;
        return KVO.Math.StepToDesiredValue(TransitionFactor, goal, most) * m_fSmoothFactor * MOV_FACTOR;
    }
}
