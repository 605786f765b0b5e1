namespace Halvanes;

/// <summary>The vault behind a guardian. While it is shut it knocks when the hero comes by, and nothing tells him to go on. Blows only ring on it, and it says who has the key. When the guardian is down its door rolls aside; the diamond has jumped out by then. Has chance given none, his key was the wrong one, and it stays shut.</summary>
public class VaultSkel : Component
{
    private const float BEFORE = 18f, BEHIND = 4f;    // units from it where he can still turn back
    private const float EVERY = 2.5f;                 // seconds between two knocks
    private const float TRIES = 1.5f;                 // seconds that the wrong key takes: the coins have been taken

    private static readonly Vector3 ABOVE = new(0f, 3f, 0f);
    private static readonly Colour WORDS = new(0, 255, 255);
    private static readonly string[] GONE = ["diamond", "diamond-flame"];    // slots

    private readonly VainBlow m_blow = new();

    private Puppet m_skel = null!;
    private RootPlatform? m_room;
    private bool m_open;
    private float m_quiet;    // seconds since it knocked
    private float m_tried;    // seconds that a wrong key has been in it
    private double m_saidAt = -EVERY;

    protected override void OnFirstFrame()
    {
        m_skel = Object.Get<Puppet>()!;
        m_room = Object.GetAbove<RootPlatform>();
        m_skel.Play("IdleLoop", loop: true);
    }

    protected override void OnFrame()
    {
        if (m_open) return;
        if (m_room?.AreAllSecretEnemiesDeath() != true)
        {
            Call();
            Ring("VAULT_SHUT");
            return;
        }
        if (Level.I is { m_LevelPlatform.m_info: var info } && !UserStorageHandler.Instance.WasDiamondGet(info))
        {
            Try();
            Ring("VAULT_WRONG_KEY");
            return;
        }
        m_open = true;
        m_skel.Play("Open");
        m_skel.Queue("OpenLoop", loop: true);
        foreach (string name in GONE) m_skel.FindSlot(name)!.Hidden = true;
    }

    private void Ring(string textId)
    {
        if (Level.I is { } level && m_blow.Rings(level, m_skel) && World.Clock.Now - m_saidAt >= EVERY) Say(textId);
    }

    private void Say(string textId)
    {
        m_saidAt = World.Clock.Now;
        TextPopupHandler.I?.ShowText(Object.Position + ABOVE, theLocalizer.GetText(textId), WORDS);
    }

    private void Try()
    {
        if (m_tried >= TRIES) return;
        m_tried += Delta;
        if (m_tried < TRIES) return;
        Knock();
        Say("VAULT_WRONG_KEY");
    }

    private void Call()
    {
        m_quiet += Delta;
        if (Level.I is not { } level || Player.I is not { } hero || hero.Object.Position.X - Object.Position.X is < -BEFORE or > BEHIND) return;
        if (level.m_hud.m_textTutorialGo is { IsActive: true } go) go.SetActive(false);
        if (m_quiet < EVERY) return;
        m_quiet = 0f;
        Knock();
    }

    private void Knock()
    {
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/VaultKnock", 1f, Object);
        m_skel.Play("Knock");
        m_skel.Queue("IdleLoop", loop: true);
    }
}
