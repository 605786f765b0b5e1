namespace Halvanes;

/// <summary>The face of the hero who plays. A hit shows in it for a moment.</summary>
public sealed class HeroPortrait : Component
{
    private const float HURT_TIME = 0.45f;    // seconds

    private static readonly string[] NAMES = ["vuz", "girl", "bch", "btg"];    // as the drawings are called, by CharacterResources.Character

    public Picture? m_bar;                    // his health has his colour

    private Picture m_picture = null!;
    private Sprite? m_hurt, m_headless;
    private float m_left;                     // seconds of the hurt face

    /// <summary>Of the hero who is played now.</summary>
    public static string CurrentSkin => NAMES[UserStorageHandler.Instance.GetPlayerData().m_currCharacter];

    protected override void OnCreated() => m_picture = Object.Get<Picture>()!;

    protected override void OnActivated()
    {
        m_picture.Sprite = World.Content.Sprite($"ui/portrait-{CurrentSkin}");
        if (m_bar is not null) m_bar.Sprite = World.Content.Sprite(CurrentSkin == NAMES[0] ? "ui/bar-fill" : $"ui/bar-fill-{CurrentSkin}");
        m_hurt = World.Content.Sprite($"ui/portrait-{CurrentSkin}-hurt");
        m_headless = World.Content.Sprite("ui/portrait-headless");
    }

    protected override void OnFrame()
    {
        m_left -= Delta;
        m_picture.Instead = Level.I?.m_player.IsKillPartHidden(Player.SkillPart.Head) == true ? m_headless : m_left > 0f ? m_hurt : null;
    }

    public void OnHurt() => m_left = HURT_TIME;
}
