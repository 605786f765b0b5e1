namespace Halvanes;

/// <summary>A crate to smash, with something in it. A secret one can't be seen; one with a film in it breaks at the first blow.</summary>
public class Box : Component, IVictim
{
    public enum BoxType { None = 0, Coin = 1, Weapon = 2, Support = 3 }

    private const int BLOWS = 3;
    private const int POWER = 100, BLAST = 10;            // blows that such a hit is worth
    private const float SHAKE = 0.25f;
    private static readonly Vector3 LOOT_HEIGHT = new(0f, 0.5f, 0f), SECRET_HEIGHT = new(0f, 2f, 0f);
    private static readonly Colour SECRET_COLOUR = new(110, 0, 186);

    public BoxSkel m_skelHandler = null!;
    public List<PickupJumpInfo> m_pickupJumpInfo = [];    // the first one counts
    public bool m_videoAds;
    public BoxType m_boxType;

    public readonly BoxHelper m_boxHelper = new();
    public Pickup m_pickup = null!;                       // beside it: lets it fall, and knows whether it is secret

    private int m_reliability = BLOWS;                    // blows until it breaks
    private BoxCollider? m_boxCollider;

    /// <summary>False: its segment leaves it out.</summary>
    public bool CanShow => !m_videoAds || (RemoteSettingHandle.TvBoxAds && KVOAdsHandler.Instance.IsRewardBasedVideoLoaded());

    protected override void OnCreated()
    {
        m_pickup = Object.Get<Pickup>()!;
        m_boxHelper.GetInfoFromBoxCollider2D(GetBoxCollider());
    }

    protected override void OnFirstFrame()
    {
        if (m_pickup.m_scecetItem) m_skelHandler.Object.SetActive(false);
    }

    public void ResetMe()
    {
        m_reliability = m_videoAds ? 1 : BLOWS;
        m_skelHandler.Mend();
    }

    public void OnUpdate()
    {
        if (!m_pickup.m_scecetItem && !m_pickup.m_controller.m_collisionInfo.below) m_pickup.OnUpdate();
    }

    public void DecreaseReliability(int valueIn)
    {
        m_reliability = Math.Max(0, m_reliability - valueIn);
        m_skelHandler.SetAnimation(m_reliability switch { 0 => BoxSkel.State.Damage3, 1 => BoxSkel.State.Damage, _ => BoxSkel.State.Damage2 });
        if (m_reliability > 0)
        {
            SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ContentHit", 3);
            return;
        }
        m_skelHandler.SetFinished();
        OnBreak();
        if (!m_videoAds)
        {
            SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ContentSmash", 3);
        }
        else if (RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.TV_ADS, Object.Position) && Level.I is { } level)
        {
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/TvBreak");
            level.OnVideoShow();
        }
    }

    Entity IVictim.Skel => m_skelHandler;
    bool IVictim.IsFighter => false;
    Bounds IVictim.Reach => m_boxHelper.GetBounds();

    /// <summary>One with a film in it waits for the hero's own hand.</summary>
    bool IVictim.CanBeHit(Hit.Kind by, bool byHero) => !CheckBreak() && by != Hit.Kind.Hole && (!m_videoAds || by is Hit.Kind.Blow or Hit.Kind.Power);

    bool IVictim.IsStruckBy(Player hero) => hero.AttackBox2(this);

    /// <summary>It stops a shot only by breaking.</summary>
    bool IVictim.TakeHit(in Hit hit)
    {
        DecreaseReliability(hit.By switch { Hit.Kind.Power => POWER, Hit.Kind.Blast => BLAST, _ => 1 });
        if (CheckBreak()) Level.I?.OnBoxDestroyed(this);
        return CheckBreak();
    }

    public bool CheckBreak() => m_reliability == 0;
    public Pickup GetPickup() => m_pickup;
    public BoxCollider GetBoxCollider() => m_boxCollider ??= Object.Get<BoxCollider>()!;

    public void InitItem()
    {
        if (!m_videoAds) Init_Item();
    }

    private void Init_Item()
    {
        switch (m_boxType)
        {
            case BoxType.Coin: InitCoin(); break;
            case BoxType.Weapon: InitWeapon(); break;
            case BoxType.Support: InitSupport(); break;
        }
    }

    private void OnBreak()
    {
        CameraFollow.I?.Shake(SHAKE);
        SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupPotionPop");
        m_skelHandler.Object.SetActive(true);
        if (Level.I is not { } level) return;
        bool counts = Object.Position.X > level.CountedUpTo;
        if (counts) level.m_stats.AddSmashedObject(1);
        if (counts && m_videoAds) level.m_stats.SetObjectSmashMax(level.m_stats.GetObjectSmashMax() + 1);    // nobody misses one that didn't stand there
        InitItem();
        if (!m_pickup.m_scecetItem) return;
        TextPopupHandler.I?.ShowText(Object.Position + SECRET_HEIGHT, theLocalizer.GetText("MENU_SECRET"), SECRET_COLOUR);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/SecretItem");
        if (counts) level.m_stats.AddSecretAreas(1);
    }

    private void InitCoin()
    {
        if (Object.Get<CoinInitAmount>() is { } amount) Level.I!.AddPickupCoinsByBox(World.Dice.Int(amount.m_amountMin, amount.m_amountMax), Object.Position);
    }

    private void InitWeapon()
    {
        switch (Object.Get<WeaponControl>()?.m_weaponInitType)
        {
            case WeaponInitType.Once when Object.Get<WeaponInitOnce>() is { } one: InitPickupByType(one.GetWeaponType()); break;
            case WeaponInitType.Random when Object.Get<WeaponInitRandom>() is { } many: InitPickupByType(many.GetPickupByRatio()); break;
        }
    }

    private void InitSupport()
    {
        switch (Object.Get<SupportControl>()?.m_supportInitType)
        {
            case SupportInitType.Once when Object.Get<SupportInitOnce>() is { } one: InitPickupByType(one.GetSupportType()); break;
            case SupportInitType.Random when Object.Get<SupportInitRandom>() is { } many: InitPickupByType(many.GetPickupByRatio()); break;
        }
    }

    private void InitPickupByType(Pickup.TYPE itemType)
    {
        if (Level.I!.AddPickup(itemType, Object.Position) is not { } pickup) return;
        pickup.SetPosition(Object.Position + LOOT_HEIGHT);
        if (m_pickupJumpInfo.Count > 0) pickup.CalVelocity(m_pickupJumpInfo[0].m_velX, m_pickupJumpInfo[0].m_velY);
    }
}
