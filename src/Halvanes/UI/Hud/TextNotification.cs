namespace Halvanes;

/// <summary>The banner in the middle of the picture. The two halves of a coin bring its text.</summary>
public sealed class TextNotification : Component
{
    private const float OPEN = 6f / 60f, MEET = 10f / 60f, HOLD = 62f / 60f, SHUT = 8f / 60f;    // seconds
    private const float FALL = 3f;                                 // times its size, at first
    private const float SHAKE = 4f, SHAKE_TIME = 12f / 60f;        // canvas units; seconds
    private const float HALF = 46f;                                // from the text's end to a half of the coin, in canvas units

    private static readonly Colour FIRE = new(0xff, 0x4a, 0x2b);

    public Label m_text = null!;
    public SceneObject m_band = null!, m_left = null!, m_right = null!;

    private float m_stateTimer;

    protected override void OnFrame()
    {
        m_stateTimer += Delta;
        Pose();
        if (m_stateTimer > HOLD + SHUT) HideObject();
    }

    /// <param name="pos">The banner always stands in the middle.</param>
    /// <param name="text">A text's id.</param>
    public void ShowText(Vector3 pos, string text)
    {
        m_text.Text = theLocalizer.GetText(text);
        m_text.SetCorners(FIRE, FIRE, Colour.White, Colour.White);
        m_stateTimer = 0f;
        Object.SetActive(true);
        Pose();
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/UINewWave");
    }

    public void ShowTextFight(Vector3 pos, string text) => ShowText(pos, text);
    public void HideObject() => Object.SetActive(false);

    /// <summary>The halves run in from both edges and meet the text, which falls onto the band between them. It hides nobody who arrives.</summary>
    private void Pose()
    {
        float shut = Math.Clamp((m_stateTimer - HOLD) / SHUT, 0f, 1f);
        float open = Math.Clamp(m_stateTimer / OPEN, 0f, 1f) - shut;
        float near = Math.Clamp(m_stateTimer / MEET, 0f, 1f);
        float since = m_stateTimer - MEET;
        float shake = since is > 0f and < SHAKE_TIME ? SHAKE * MathF.Sin(since * 90f) * (1f - since / SHAKE_TIME) : 0f;

        m_band.LocalScale = new Vector2(1f, open);
        m_band.Get<Area>()!.At = new Vector2(0f, shake);
        m_text.Object.LocalScale = new Vector2(float.Lerp(FALL, 1f, near * near)) * new Vector2(1f, 1f - shut);
        m_text.Colour = m_text.Colour with { A = (byte)(near * byte.MaxValue) };

        float beside = m_text.Measured.X / 2f + HALF, edge = World.Screen.CanvasSize.X / 2f + HALF;
        float way = float.Lerp(edge, beside, near * (2f - near)) + (edge - beside) * shut;
        Area band = m_band.Get<Area>()!;
        band.Size = band.Size with { X = 2f * way };
        m_left.Get<Area>()!.At = new Vector2(-way, shake);
        m_right.Get<Area>()!.At = new Vector2(way, shake);
    }
}
