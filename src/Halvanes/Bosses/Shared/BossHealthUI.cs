namespace Halvanes;

/// <summary>A boss's health, on the lower edge of the picture. The eye beside it follows the hero and grows tired with its owner.</summary>
public sealed class BossHealthUI : UIPage
{
    public const float HEALTHBAR_GLOW_TIME = 1f;                 // seconds

    private const float EYE_WAY = 9f, EYE_REACH = 8f;            // pixels that it moves, for units between the two
    private const float LID_OPEN = 6f, LID_SHUT = -12f;          // pixels
    private const float TWITCH = 6f;                             // pixels, fading with the glow
    private const float LOW = 0.1f, TREMBLE = 1.5f;              // share from which on what is left trembles; pixels
    private const float TREMBLE_SPEED = 50f;                     // radians per second

    private static readonly Vector2 ABOVE = new(47f, -66f), ABOVE_HIDDEN = new(47f, 80f);    // pixels, between the hero's health and his coins
    private const float ABOVE_SCALE = 0.8f;

    public Picture m_healthImg = null!, m_downHealthImg = null!;
    public SceneObject? m_eye, m_lid;
    public Picture? m_mark;                                      // his antlers, his cap, his hat
    public Label? m_name;
    public float m_speed = 0.1f;                                 // share that it loses in a step, at most

    public EntityStat? m_bossStat;                               // from the first hit on

    private Vector2 m_healthAt;
    private float m_trembled;                                    // seconds
    private float m_fTimeSinceChanged = HEALTHBAR_GLOW_TIME;
    private Vector2 m_eyeAt, m_lidAt;
    private BossEntity? m_boss;

    /// <summary>Whose it is.</summary>
    public BossEntity? Boss
    {
        get => m_boss;
        set
        {
            m_boss = value;
            if (m_name is not null) m_name.Text = value?.Title ?? "";
            if (m_mark is not null && value?.m_barMark is { } mark) m_mark.Sprite = mark;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_eyeAt = m_eye?.Get<Area>()?.At ?? default;
        m_lidAt = m_lid?.Get<Area>()?.At ?? default;
        m_healthAt = m_healthImg.Object.Get<Area>()?.At ?? default;
        ShowGlow();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        Look();
        if (m_bossStat is null) return;
        m_fTimeSinceChanged += Delta;
        float health = m_bossStat.GetPercentage();
        if (health < m_healthImg.Fill)
        {
            m_healthImg.Fill = MathF.Max(m_healthImg.Fill - m_speed, health);
            m_fTimeSinceChanged = 0f;
        }
        m_downHealthImg.Fill = m_healthImg.Fill;
        Tremble();
        ShowGlow();
    }

    public void UpdateHealtBar(EntityStat health) => m_bossStat = health;

    /// <summary>To the upper edge, where the fight goes up and danger comes from below.</summary>
    public void MoveUp()
    {
        if (m_eye?.GetAbove<UIMovHelper>() is not { } holder || holder.Object.Get<Area>() is not { } area) return;
        area.Anchor = new Vector2(0.5f, 1f);
        area.At = ABOVE;
        holder.SetOrgPosition(ABOVE);
        holder.SetOrgHidePosition(ABOVE_HIDDEN);
        holder.Object.LocalScale = new Vector2(ABOVE_SCALE);
    }

    /// <summary>Escape means the game, not this.</summary>
    public override void OnBackButtonDown() { }

    private void ShowGlow()
    {
        float glow = Math.Clamp(1f - m_fTimeSinceChanged / HEALTHBAR_GLOW_TIME, 0f, 1f);
        m_downHealthImg.Colour = m_downHealthImg.Colour with { A = (byte)(glow * byte.MaxValue) };
    }

    private void Tremble()
    {
        if (m_healthImg.Object.Get<Area>() is not { } area) return;
        m_trembled += Delta;
        area.At = m_healthAt + new Vector2(0f, m_healthImg.Fill < LOW ? TREMBLE * MathF.Sin(TREMBLE_SPEED * m_trembled) : 0f);
    }

    private void Look()
    {
        if (m_eye?.Get<Area>() is not { } eye || m_lid?.Get<Area>() is not { } lid) return;
        float way = Boss.Exists() && Player.I is { } hero ? Math.Clamp((hero.Object.Position.X - Boss.Object.Position.X) / EYE_REACH, -1f, 1f) : 0f;
        eye.At = m_eyeAt + new Vector2(way * EYE_WAY, 0f);
        float twitch = TWITCH * Math.Clamp(1f - m_fTimeSinceChanged * 4f, 0f, 1f);
        lid.At = m_lidAt + new Vector2(0f, float.Lerp(LID_SHUT, LID_OPEN, m_healthImg.Fill) - twitch);
    }
}
