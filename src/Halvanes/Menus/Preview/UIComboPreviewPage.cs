namespace Halvanes;

/// <summary>The whole screen is a stage for one combo.</summary>
public sealed class UIComboPreviewPage : UIPage
{
    private const float FLOOR = 176f;    // where the curtains end

    private const float WATCHED = 7f;         // seconds until a new move has been seen

    private const float CHEER_TIME = 0.6f;    // seconds after a hit
    private const float HOP = 16f, HOP_SPEED = 9f;    // canvas units; radians per second

    public Template? m_preview;           // made once, for all who show combos
    public SceneObject[] m_audience = [];
    public Label m_name = null!;          // of the move

    private Vector3[] m_seats = [];
    private float m_cheer, m_left;        // seconds
    private ComboEnum m_named = ComboEnum.INVALID;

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
        (stage.Floor, stage.Pace) = (FLOOR, 1f);
        m_left = 0f;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_seats = Array.ConvertAll(m_audience, static coin => coin.LocalPosition);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (UIComboPreviewVUZ.I is not { } stage) return;
        if (stage.GetComboCurrent() is var shown && shown != m_named)
        {
            m_named = shown;
            m_name.Text = PlayerManager.GetComboName((int)shown);
        }
        if (stage.m_enemy.IsInvisible()) m_cheer = CHEER_TIME;
        if (m_left > 0f && (m_left -= Delta) <= 0f) Close();
        Cheer();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        UIComboPreviewVUZ.I?.Object.SetActive(false);
    }

    /// <summary>It shows a move that has just been bought: then the curtain falls by itself.</summary>
    public void ShowNew() => m_left = WATCHED;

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
