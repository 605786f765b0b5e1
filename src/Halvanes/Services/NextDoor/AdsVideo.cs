namespace Halvanes;

/// <summary>A monitor that shows another game. A press opens its page.</summary>
public sealed class AdsVideo : Component
{
    private const float WAIT = 0.5f;                       // seconds between two looks
    private const float SMALL = 0.75f, POP = 0.25f;        // how it comes in, and how long that takes
    private const float FRAMES = 8f;                       // a second
    private const float FRAME_HEIGHT = 0.7f;               // units: a strip holds as many as fit

    public Picture m_rawImage = null!;
    public SceneObject m_holder = null!;
    public Label m_tmpName = null!;

    private AdsGame? m_adsGame;
    private Sprite[] m_frames = [];

    public void ButtonPlay()
    {
        if (m_adsGame is { } game && CrossPromotionHandler.GetStoreLink(game.m_urlGoogleplay) is { } link) World.Devices.OpenAddress(link);
    }

    protected override void OnCreated() => m_holder.SetActive(false);
    protected override void OnActivated() => StartRoutine(Play());

    private IEnumerator<Wait> Play()
    {
        while (AdsPromotionVideoPlay.Instance is not { m_dataReady: true }) yield return Wait.Seconds(WAIT);
        if (m_adsGame == null) LoadVideo();
        while (m_frames.Length == 0) yield return Wait.Seconds(WAIT);
        for (int frame = 0; ; frame++)
        {
            m_rawImage.Sprite = m_frames[frame % m_frames.Length];
            yield return Wait.Seconds(1f / FRAMES);
        }
    }

    private void LoadVideo()
    {
        m_adsGame = AdsPromotionVideoPlay.Instance?.GetVideo();
        if (m_adsGame is not { } game || ServiceSettings.Storage is not { } storage || !Uri.TryCreate(storage, game.m_urlVideo, out Uri? film)) return;
        ServiceClient.Download(film, answer =>
        {
            if (!this.Exists() || !answer.IsGood || World.Content.SpriteFrom(answer.Bytes) is not { } strip) return;
            m_frames = strip.Cut(Math.Max(1, (int)MathF.Round(strip.Size.Y / FRAME_HEIGHT)));
            m_tmpName.Text = game.m_name;
            m_holder.SetActive(true);
            m_holder.LocalScale = new Vector2(SMALL);
            World.Tweens.Scale(m_holder, Vector2.One, POP, Ease.OutBack);
        });
    }
}
