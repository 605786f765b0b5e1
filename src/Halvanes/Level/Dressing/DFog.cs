namespace Halvanes;

/// <summary>The fog before a dragon's den: when the hero first sees it, it gives way to moonlight, and something roars until they meet.</summary>
public class DFog : Component
{
    private const string ROAR = "event:/gameplay/BossDragon/DragonGroutIntroBg";

    public Picture[] m_dFog = [];               // appear
    public Picture[] m_hFog = [];               // vanish
    public Picture m_moon = null!;
    public Colour m_hColor = Colour.White, m_dColor = Colour.White;    // of the moon, before and after
    public float m_timeTransfer = 5f;           // seconds
    public float m_timeLoopSound = 10f;         // seconds from one roar to the next

    private SpriteRdrColor[] m_coming = [], m_going = [];
    private float m_cTime, m_cSoundLoopTime;
    private bool m_isTransf, m_isLoopSound;

    protected override void OnCreated()
    {
        m_coming = Array.ConvertAll(m_dFog, picture => new SpriteRdrColor(picture, picture.Colour));
        m_going = Array.ConvertAll(m_hFog, picture => new SpriteRdrColor(picture, picture.Colour));
    }

    protected override void OnSeen()
    {
        Enabled = m_isTransf = m_isLoopSound = true;
        m_cSoundLoopTime = 0f;
        SoundManager.PlaySoundEvent(ROAR);
    }

    protected override void OnFrame()
    {
        if (m_isTransf) Change();
        if (m_isLoopSound) Roar();
    }

    private void Change()
    {
        m_cTime += Delta;
        float part = m_timeTransfer > 0f ? MathF.Min(m_cTime / m_timeTransfer, 1f) : 1f;
        m_moon.Colour = Blend(m_hColor, m_dColor, part);
        foreach (SpriteRdrColor fog in m_going) fog.Fade(0, part);
        foreach (SpriteRdrColor fog in m_coming) fog.Fade(byte.MaxValue, part);
        if (part < 1f) return;
        m_cTime = 0f;
        m_isTransf = false;
        foreach (Picture fog in m_hFog) fog.Object.SetActive(false);
        foreach (Picture fog in m_dFog) fog.Object.SetActive(true);
    }

    private void Roar()
    {
        if (Level.I?.IsMeetBoss() == true)
        {
            m_isLoopSound = false;
            Object.SetActive(false);
            return;
        }
        m_cSoundLoopTime += Delta;
        if (m_cSoundLoopTime < m_timeLoopSound) return;
        m_cSoundLoopTime = 0f;
        SoundManager.PlaySoundEvent(ROAR);
    }

    private static Colour Blend(Colour from, Colour to, float part) =>
        new(Blend(from.R, to.R, part), Blend(from.G, to.G, part), Blend(from.B, to.B, part), Blend(from.A, to.A, part));

    private static byte Blend(byte from, byte to, float part) => (byte)MathF.Round(float.Lerp(from, to, part));

    /// <summary>A picture, and the colour that it had at first.</summary>
    private readonly record struct SpriteRdrColor(Picture Sprite, Colour OriginColor)
    {
        /// <param name="alpha">Where it ends.</param>
        public void Fade(byte alpha, float part) => Sprite.Colour = OriginColor with { A = Blend(OriginColor.A, alpha, part) };
    }
}
