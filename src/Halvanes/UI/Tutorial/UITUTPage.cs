namespace Halvanes;

/// <summary>The dark with its hole, and the text beside it. <see cref="UITutorialHandler"/> moves both.</summary>
public sealed class UITUTPage : UIPage
{
    private const float IN = 0.99f;
    private const float MARGINS = 100f;                      // canvas units of the box above and below its text
    private const float SEEN = 0.4f, READ = 1.25f;           // seconds before a press counts: on a page what is lit works at once, in a level somebody may still strike

    public float m_fCircleScaler = 1f;                       // size of the hole
    public Picture m_darkImage = null!;                      // with a clear circle in its middle
    public Area m_circlePos = null!, m_mainBar = null!;
    public Group m_boxGroup = null!;
    public Label m_tutText = null!;
    public TapToContinueText m_touchToContinueText = null!;

    private UITutorialHandler.SHOW m_showPos = UITutorialHandler.SHOW.CENTER;

    public bool CanGoOn => m_fTransitionFactor > IN && m_touchToContinueText.IsShowing();

    protected override void OnFrame()
    {
        base.OnFrame();
        Vector2 screen = World.Screen.CanvasSize, scale = new(screen.X / screen.Y / m_fCircleScaler, 1f / m_fCircleScaler);
        m_darkImage.TextureScale = scale;
        m_darkImage.TextureOffset = new Vector2(0.5f) - scale * (new Vector2(0.5f) + m_circlePos.At / screen);
    }

    public override void Enable(bool bEnable)
    {
        if (bEnable != IsEnabled())
        {
            if (bEnable) KVOAdsHandler.Instance.HideBanner();
            else KVOAdsHandler.Instance.ShowBanner();
        }
        base.Enable(bEnable);
    }

    /// <summary>A press anywhere is the handler's, and Escape goes on as well.</summary>
    public override void OnButtonClicked(Button button) { }

    protected override void Close() => UITutorialHandler.Instance.Next();

    public void ShowText(string text, UITutorialHandler.SHOW showPos, bool hole)
    {
        m_tutText.Text = text;
        m_showPos = showPos;
        m_touchToContinueText.m_delayTimer = Level.I is null ? SEEN : READ;
        m_circlePos.At = Vector2.Zero;
        m_darkImage.Object.SetActive(hole);
        DarkPanel!.Object.SetActive(!hole);
    }

    /// <summary>What stands in the level is found through the camera.</summary>
    public void PointAt(SceneObject target)
    {
        if (target.Get<Area>() is { } area) m_circlePos.Object.Position = target.ToWorld(new Vector3((area.Box.Min + area.Box.Max) / 2f, 0f));
        else if (CameraFollow.I?.Object.Get<Camera>() is { } camera)
        {
            Vector2 middle = target.Get<BoxCollider>()?.Offset ?? Vector2.Zero;
            m_circlePos.Object.Position = new Vector3(World.Screen.ToCanvas(camera.ToScreen(target.ToWorld(new Vector3(middle, 0f)))), 0f);
        }
    }

    /// <summary>The box rises into its place while it fades in, and sinks while it fades out.</summary>
    public void ShowBox(float factor)
    {
        m_boxGroup.Alpha = factor;
        m_mainBar.Size = new Vector2(m_mainBar.Size.X, m_tutText.Measured.Y + MARGINS);
        float half = World.Screen.CanvasSize.Y / 2f, edge = half - m_mainBar.Size.Y / 2f;
        float place = m_showPos switch
        {
            UITutorialHandler.SHOW.TOP => edge,
            UITutorialHandler.SHOW.HALF_TOP => half / 2f,
            UITutorialHandler.SHOW.HALF_BOTTOM => -half / 2f,
            UITutorialHandler.SHOW.BOTTOM => -edge,
            UITutorialHandler.SHOW.AUTO => m_circlePos.At.Y > 0f ? -edge : edge,
            _ => 0f,
        };
        m_mainBar.At = new Vector2(0f, place - (1f - factor) * m_mainBar.Size.Y / 2f);
    }
}
