namespace Halvanes;

/// <summary>The whole screen is a stage for one combo.</summary>
public sealed class UIComboPreviewPage : UIPage
{
    private const float FLOOR = 176f;    // where the curtains end

    private const float CHEER_TIME = 0.6f;    // seconds after a hit
    private const float HOP = 16f, HOP_SPEED = 9f;    // canvas units; radians per second

    public Template? m_preview;           // made once, for all who show combos
    public SceneObject[] m_audience = [];

    private Vector3[] m_seats = [];
    private float m_cheer;                // seconds left

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!UIComboPreviewVUZ.I.Exists()) m_preview?.Create();
        UIComboPreviewVUZ.I?.Object.SetActive(false);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        if (UIComboPreviewVUZ.I is not { } stage) return;
        stage.Object.SetActive(true);
        stage.Floor = FLOOR;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_seats = Array.ConvertAll(m_audience, static coin => coin.LocalPosition);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (UIComboPreviewVUZ.I is { m_enemy: var enemy } && enemy.IsInvisible()) m_cheer = CHEER_TIME;
        Cheer();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        UIComboPreviewVUZ.I?.Object.SetActive(false);
    }

    /// <summary>Every coin hops in its own time, and lower and lower.</summary>
    private void Cheer()
    {
        if (m_cheer <= 0f) return;
        m_cheer = MathF.Max(m_cheer - Delta, 0f);
        for (int i = 0; i < m_seats.Length; i++)
        {
            float hop = MathF.Abs(MathF.Sin((float)Object.Clock.Now * HOP_SPEED + i)) * HOP * m_cheer / CHEER_TIME;
            m_audience[i].LocalPosition = m_seats[i] + new Vector3(0f, hop, 0f);
        }
    }
}
