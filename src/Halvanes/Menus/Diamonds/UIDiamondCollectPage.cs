namespace Halvanes;

/// <summary>The diamonds that the player has found. They slam into their nests, one after the other.</summary>
public sealed class UIDiamondCollectPage : UIPage
{
    private const float FIRST = 0.5f, NEXT = 0.25f, TIME = 0.5f;    // seconds
    private const float FROM = 7f;                                  // times its size

    public Puppet[] m_diamonds = [];                                // by map

    private static readonly Colour GAP = new(0x8a, 0x6a, 0x70), CLEAR = new(0xff, 0xff, 0xff, 0);

    private readonly List<Puppet> m_owned = [];

    protected override void OnActivated()
    {
        base.OnActivated();
        m_owned.Clear();
        for (int i = 0; i < m_diamonds.Length; i++)
        {
            Puppet diamond = m_diamonds[i];
            bool owned = UserStorageHandler.Instance.IsDiamondOwned(i);
            diamond.Play(owned ? "IdleLoop" : "MissingIdleLoop", loop: true);
            diamond.Colour = owned ? CLEAR : GAP;
            if (owned) m_owned.Add(diamond);
        }
        StartRoutine(Reveal());
    }

    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        KVOAdsHandler.Instance.ShowBanner();
    }

    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.Seconds(FIRST);
        foreach (Puppet diamond in m_owned)
        {
            SoundManager.PlaySoundEvent("event:/ui/ui_slide_in");
            diamond.Object.LocalScale = new Vector2(FROM);
            World.Tweens.Scale(diamond.Object, Vector2.One, TIME, Ease.OutQuint);
            World.Tweens.Tint(diamond, Colour.White, TIME);
            yield return Wait.Seconds(NEXT);
        }
    }
}
