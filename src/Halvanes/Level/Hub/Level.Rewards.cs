namespace Halvanes;

/// <summary>What lies about, falls out and is found.</summary>
public partial class Level
{
    private static readonly Colour BRASS = new(0xFF, 0x92, 0x2D), SILVER = new(0xE8, 0xE8, 0xE8), GOLD = new(0xFF, 0xDD, 0x44);
    private static readonly Vector3 SPAWN_HEIGHT = new(0f, 0.75f, 0f), DIAMOND_HEIGHT = new(0f, 2.6f, 0f), TEXT_HEIGHT = new(0f, 0.1f, 0f);

    private Pickup? m_pickupTutorial;    // collected, and hidden until it is needed again
    private Vector3 m_pickupPos;
    private bool m_oldSecretAreaFinished, m_isEnterSecretArea;

    public bool IsEnterSecretArea() => m_isEnterSecretArea;

    public void OnEnterSecretArea()
    {
        m_isEnterSecretArea = true;
        RootPlatform segment = m_LevelPlatform.m_rootPlatforms[m_currentPlatform];
        if (segment.IsEnterSecret()) return;
        segment.SetEnterSecret();
        m_stats.AddSecretAreas(1);
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (SecretAreaTutorial is { } speech && !player.m_shownSecretTUT)
        {
            player.m_shownSecretTUT = true;
            StartRoutine(TutorialManager.Instance.TutorialSpeech(speech.GetTutorial().m_listSpeeches, 0f));
        }
        StartRoutine(ShowTextAreaSecret());
        if (segment.HasBigEnemyInSecretArea()) MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicAreaSecret");
    }

    public void OnExitSecretArea()
    {
        m_isEnterSecretArea = false;
        MusicManager.Instance.SwitchMusic(m_musicCurrent);
    }

    /// <summary>Not while something else is said.</summary>
    private IEnumerator<Wait> ShowTextAreaSecret()
    {
        yield return Wait.Seconds(1f);
        while (!m_hud.Object.IsActive) yield return Wait.Frame;
        yield return Wait.Seconds(1f);
        while (m_paused || TutorialManager.Instance.IsShowing()) yield return Wait.Frame;
        ShowBanner("MENU_AREASECRET");
        yield return Wait.Seconds(1f);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/MonsterBattleGroan");
    }

    private IEnumerator<Wait> ShowTextArena()
    {
        yield return Wait.Seconds(2f);
        while (!m_hud.Object.IsActive) yield return Wait.Frame;
        yield return Wait.Seconds(0.5f);
        ShowBanner("MENU_ARENA");
    }

    /// <summary>A segment shows what lies in it.</summary>
    public void OnPickupSpawn(Pickup p)
    {
        if (p.Object.Get<Box>() is { } box)
        {
            if (!m_activeListBox.Contains(box)) m_activeListBox.Add(box);
        }
        else if (!m_activeListItem.Contains(p))
        {
            m_activeListItem.Add(p);
        }
    }

    public void OnPickupHide(Pickup p)
    {
        if (p.Object.Get<Box>() is { } box) m_activeListBox.Remove(box);
        else m_activeListItem.Remove(p);
    }

    /// <summary>Something jumps out of nowhere.</summary>
    public Pickup? AddPickup(Pickup.TYPE type, Vector3 spawnPos)
    {
        if (m_pickupPools.Get(Pickup.GetPPoolName(type)) is not { } made) return null;
        made.SetActive(true);
        Pickup pickup = made.Get<Pickup>()!;
        pickup.SpawnIngame();
        bool shows = type == Pickup.TYPE.Diamond;    // it can't be touched
        pickup.SetPosition(shows ? spawnPos : spawnPos + SPAWN_HEIGHT);
        Dice dice = World.Dice;
        Vector2 way = Vector2.Normalize(new Vector2(dice.Int(-10, 10), dice.Int(20, 30)));
        way.Y *= dice.Int(30, 50);
        way.X *= dice.Int(20, 30);
        pickup.CalVelocity(way.X, way.Y);
        if (!shows && !m_activeListItem.Contains(pickup)) m_activeListItem.Add(pickup);
        return pickup;
    }

    /// <summary>Spills a sum in as few coins as possible.</summary>
    public void AddPickupCoins(int coins, Vector3 spawnPos, bool noCoinPack = false)
    {
        while (coins > 0)
        {
            (Pickup.TYPE type, int value) = coins switch
            {
                >= 5 when !noCoinPack => (Pickup.TYPE.CoinBag, 5),
                >= 3 => (Pickup.TYPE.GoldCoin, 3),
                2 => (Pickup.TYPE.SilverCoin, 2),
                _ => (Pickup.TYPE.Coin, 1),
            };
            AddPickup(type, spawnPos);
            coins -= value;
        }
    }

    public void AddPickupCoinsByBox(int coins, Vector3 spawnPos)
    {
        for (int i = 0; i < coins; i++) AddPickup(Pickup.TYPE.Coin, spawnPos);
    }

    public void EatPickup(Pickup p)
    {
        m_pickupPos = p.Object.Position;
        m_player.EatPickup(p);
        if (m_player.m_helper is { } drone && drone.Exists()) drone.Object.Position = m_pickupPos;
        EatPickup(p.m_type);
        if (p.m_isTutorial)
        {
            m_pickupTutorial = p;
            p.HidePickup();
            return;
        }
        OnBoxBreak(p);
        p.Object.SetActive(false);    // free again, if it came from a pool
    }

    /// <summary>What a pickup of a kind does, also when nothing lies there.</summary>
    public void EatPickup(Pickup.TYPE type)
    {
        switch (type)
        {
            case Pickup.TYPE.Live:
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupHealth");
                m_player.AddHealth(GameCfg.I?.HEALTH ?? 0);
                break;
            case Pickup.TYPE.Coin: GetCoins(1, "event:/gameplay/Pickup/PickupCoin6", BRASS); break;
            case Pickup.TYPE.SilverCoin: GetCoins(2, "event:/gameplay/Pickup/PickupCoin7", SILVER); break;
            case Pickup.TYPE.GoldCoin: GetCoins(3, "event:/gameplay/Pickup/PickupCoin8", GOLD); break;
            case Pickup.TYPE.CoinBag: GetCoins(5, "event:/gameplay/Pickup/PickupCoinBag", GOLD); break;
            case Pickup.TYPE.StopTimer:
                ActiveSkill(PlayerManager.Skill.StopTimer);
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupClockTick");
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectSlowmotion");
                break;
            case Pickup.TYPE.Shield:
                ActiveSkill(PlayerManager.Skill.Shield);
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupShield");
                break;
            case Pickup.TYPE.MachineGun or Pickup.TYPE.Rocket or Pickup.TYPE.Disc or Pickup.TYPE.Pickaxe or Pickup.TYPE.MatrixBomb:
                ActiveWeapon(Pickup.GetWeaponFromPType(type), true);
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupWeapon");
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerVoiceGetWeapon");
                break;
            case Pickup.TYPE.VideoAdsBox:
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupAds");
                break;
            case Pickup.TYPE.MinerHelper:
                ActiveSkill(PlayerManager.Skill.MinerHunter);
                if (m_player.m_helper is { } drone && drone.Exists()) drone.Activate();
                SoundManager.PlaySoundEvent("event:/gameplay/Pickup/PickupSupporter");
                SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerVoiceGetWeapon");
                break;
            case Pickup.TYPE.Diamond:
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectGetBall");
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectGoodthing");
                break;
        }
        if (Info.IsNormalLevel && MissionHandler.I.OnCollectPickup(type)) m_effectHandler.MissionCountEffect(m_pickupPos);
        UpdateHud(true);
    }

    private void GetCoins(int value, string sound, Colour colour)
    {
        m_stats.IncreaseCoin(value);
        UserStorageHandler.Instance.AddCoins((uint)value, false);
        SoundManager.PlaySoundEvent(sound);
        TextPopupHandler.I?.ShowText(m_pickupPos + TEXT_HEIGHT, COIN_TEXTS[value], colour);
        if (Info.IsNormalLevel) MissionHandler.I.OnCollectCoins(value, m_isEnterSecretArea);
    }

    private static readonly string[] COIN_TEXTS = ["$0", "$1", "$2", "$3", "$4", "$5"];

    /// <summary>Are all guardians of the secret area down?</summary>
    private void HandleSecretReward(Vector3 place)
    {
        if (m_LevelPlatform.m_secretAreaPlatform is not { } secret) return;
        bool finished = secret.AreAllSecretEnemiesDeath();
        if (finished == m_oldSecretAreaFinished) return;
        m_oldSecretAreaFinished = finished;
        UserStorageHandler store = UserStorageHandler.Instance;
        bool big = secret.HasBigEnemyInSecretArea();
        if (big)
        {
            LevelSaveInfo saved = store.GetLevelOrCreateNew(Info);
            saved.m_finishedSecret = true;
            saved.m_finishedSecretCount++;
            if (MissionHandler.I.OnWinSecretArea(1)) m_effectHandler.MissionCountEffect(place);
            store.Save();
        }
        SecretAreaReward(place, store.WasGot7Diamonds() || store.WasDiamondGet(Info) || !big);
    }

    private void SecretAreaReward(Vector3 pos, bool noDiamond)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        int times = store.GetLevelOrCreateNew(Info).m_finishedSecretCount;
        float chance = MathF.Max(0.2f * (times - 1), 0f) + 0.05f;
        bool sure = times > 2;
        if (!sure)
        {
            int owned = store.GetDiamondCount();
            sure = owned == 0;
            if (owned == 1) chance += 0.15f;
        }
        float luck = World.Dice.Float(0f, 1f);
        AddPickupCoins(World.Dice.Int(35, 55), pos, false);
        luck *= chance + 0.9f;
        if (!noDiamond && (sure || luck <= chance)) DropDiamond(pos);
        else if (luck <= chance + 0.2f) AddPickup(Pickup.GetRandomWeapon(), pos);
    }

    private void DropDiamond(Vector3 pos)
    {
        if (AddPickup(Pickup.TYPE.Diamond, pos + DIAMOND_HEIGHT) is not { } pickup) return;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/GemAppearLoop");
        pickup.Object.Get<DiamondPickup>()?.SetNumber(UserStorageHandler.Instance.GetDiamondIndex(Info.m_mapID) + 1);
        UserStorageHandler.Instance.SetDiamondGot(Info);
        StartRoutine(ShowDiamondUI());
    }

    private IEnumerator<Wait> ShowDiamondUI()
    {
        yield return Wait.Seconds(2f);
        m_hud.m_diamondMoveHelper?.SetParentStatus(false);
        yield return Wait.Seconds(3f);
        m_hud.m_diamondMoveHelper?.SetParentStatus(true);
    }
}
