using System.Linq;
using System.Runtime.InteropServices;
using Halvanes.Desktop;

namespace Halvanes.Tests;

public sealed class SoundManagerTests
{
    // By folder: a name, and how many variants it has. Without a number it is one sound.
    private const string EFFECTS = """
        gameplay/player/: VUZ_FlyUp PlayerAppear PlayerAttackLong*4 PlayerAttackShort*4 PlayerDownJumpKick PlayerFlyingKick PlayerHurt PlayerJump PlayerJumpEffect PlayerMeleeImpact*3 PlayerMeleeImpactStrong*3 PlayerPowerAttackPush PlayerPowerFull PlayerRevival PlayerShout PlayerVoiceGetWeapon PlayerWhooshLong hit_ground
        gameplay/Supporter/: FanRotation SupporterSmash*3
        gameplay/Pickup/: PickupAds PickupClockTick PickupCoin PickupCoin0 PickupCoin1 PickupCoin2 PickupCoin3 PickupCoin4 PickupCoin5 PickupCoin6 PickupCoin7 PickupCoin8 PickupCoinBag PickupHealth PickupPotionPop PickupShield PickupSupporter PickupWeapon
        gameplay/Danger/: DangerElectrical DangerSpikes DangerWater
        gameplay/Effect/: AppearNewLevel AutomateGunShot*4 AxeFire*4 BlackHoleActive BossDeadth BossExplosion VuzLevelUpVoice BulletImpactRock*3 ButtonPressPreview CameraZoomOut ChangeWeaponSkill CheckpointEnabled CheckpointSave ClockTickTock ConsoleCU ContentHit*3 ContentSmash*3 CountCoin DeadByWeapon EffectFinishMission EffectGetBall EffectGoodthing EffectHeartBeep EffectMissionGetUnit EffectMissionRewardGift EffectNoHeartFail EffectNoRevive EffectPlayerLvUp EffectShowRewardMission EffectSlowmotion EffectStarDrop ElectricBlast ElectricFieldOff ExplosionSmall*4 FullLife GemAppearLoop GetCoinBonusBoss GetCoinBonusLastLevel ItemPopup MissleAir*2 MonsterBattleGroan PickupUpgrade PickupUpgradeImpact0 PickupUpgradeImpact1 PickupUpgradeImpact2 PlayerShoutPower PlayerSkillFly ReciveReward Rocket_fall SecretItem SelectCharacterDone SpinGetBadItem SpinGetLuckyItem SpinPayout Spring StopSpin SupriseAppear TapOutTutorial TouchInGameShop TutorialFree TutorialGo TvBreak UINewWave UINodeOutImpact UnlockNewLevel UpgradePickupStart VoiceFight Warning applause coffer_open coffer_pre_open effect_appear
        gameplay/Enemy/: AdWareShot BlackHatShoot*2 BlockDamageWeapon*3 DamageBlock DogDie DogeAttack DogeHoldLoop DogeHurt*4 DogeJump EnemyAttackWhoosh*5 EnemyDeath*5 EnemyFlyDie EnemyFlySee EnemyJump EnemyMeleeWeaponImpact*3 EnemyShoutDie EnemyVoiceFlinch*5 GunPistolShot*5 WormRocketFire
        gameplay/ASHBoss/: ASH_Attack_01 ASH_Attack_01_Hit ASH_Attack_02 ASH_Attack_02_Hit Death HitDamageSound*4 Intro IntroEvent Outro OutroEvent StepSound*4 Summon
        gameplay/BossBlackHat/: BossBlackHatInitTv BossBlackHatJetLoop BossBlackHatTvImpact
        gameplay/BossCat/: BossCatCatch BossCatDuplicate BossCatFallDown BossCatJumpUp BossCatWhoosh*3
        gameplay/BossDoge/: DogeAttack DogeBreathIdle*2 DogeDeath DogeGroanAppear DogeHurt DogeInitDog DogeInitingLoop DogeLaugh DogeShotFire DogeTranform
        gameplay/BossDragon/: DragonGroutIntroBg RockEarthquakeFallDown RockImpactHeavySlam
        gameplay/BossEthereum/: EthereumBlizzardRotate EthereumCock*5 EthereumDie EthereumLazerShot EthereumShot*4
        gameplay/BossStellar/: StellarCock StellarDeath StellarEarthquakeImpact StellarImpactBox StellarIntro StellarOutro StellarRevive StellarTVHandOn StellarWhooshTV
        gameplay/BossXrp/: BossCatWhoosh*3 XrpCock XrpEffort*3 XrpGroundBlast XrpHandHit*3 XrpJump XrpLazerShot XrpShot*4
        ui/: AvatarMove BonusScoreReward BtPopupPreviewCombo ButtonPlay Click CountScore GearEquipment LastCountScore Scroll SelectCharacter SelectLevel UIPause UIPickupMoveIn UIPickupMoveOut UI_BuySuccess UI_beep_time_daily UI_click2 UiButtonGoMap UiButtonPreviewCombo UiButtonSelectSkin UiLoading UiNotification UiSelectNode UiSetTick UiSwitchOnOff UiUserCharacter click ui_button_confirm ui_loading_out ui_slide_in ui_slide_out
        master/: click2
        gameplay/Music/: MusicMainMenu MusicShop MusicLoading MusicGame MainGame/epic-dark-hollywood-trailer MainGame/games-of-war MainGame/rise-of-the-heroes MusicBoss MusicAreaSecret
        gameplay/Music/BattleBoss/: Map2_big_boss_2 Map3_Vorimbast-Battle_RPG_Theme Map4_egyptian_fortress_boss_0 Map5_Marvodelstain-Epic_Boss_Battle_[Seamlessly_Looping] Map6_Orbital_Colossus_0
        gameplay/MusicFinal/: MusicBossBlackHatPhase1 MusicBossBlackHatPhase2 MusicBossBlackHatPhase3 MusicBossBlackHatPhase4 MusicGameFinal
        """;

    private static readonly string[] MACHINES = ["event:/gameplay/Machine/Belt", "event:/gameplay/Machine/Fan", "event:/gameplay/Machine/Lift"];

    [Test]
    public void EverySoundIsInABank()
    {
        using HeadlessGame game = new();
        MusicManager.Initialize();
        List<string> missing = [];
        foreach (string line in EFFECTS.Split('\n'))
        {
            if (line.Split(": ") is not [string folder, string names]) continue;
            foreach (string name in names.Split(' '))
            {
                string[] parts = name.Split('*');
                for (int i = 0; i < (parts.Length == 1 ? 1 : int.Parse(parts[1])); i++)
                {
                    string path = $"event:/{folder}{parts[0]}{(parts.Length == 1 ? "" : $"{i:D2}")}";
                    if (game.World.Sounds.Create(path) == null) missing.Add(path);
                }
            }
        }
        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void TheSwitchesOutliveTheGame()
    {
        using HeadlessGame first = new();
        SoundManager.Initialize();
        first.Step();
        SoundManager.Toggle();
        MusicManager.Toggle();
        using HeadlessGame second = new(dataFolder: first.DataFolder);
        SoundManager.Initialize();
        MusicManager.Initialize();
        second.Step();
        Assert.That((SoundManager.ON, MusicManager.ON), Is.EqualTo((false, false)));
    }

    [Test]
    public void ALoopRunsOnceAndFollowsTheSwitch()
    {
        const string FAN = "event:/gameplay/Supporter/FanRotation";
        using HeadlessGame game = new();
        MusicManager.Initialize();
        SoundManager.TurnOn(false);
        SoundManager.PlaySoundLoop(FAN, 0.5f);
        SoundManager.PlaySoundLoop(FAN);
        SoundManager.PlaySoundLoop("event:/nobody/made/this");
        Assert.That(SoundManager.m_dic.Keys, Is.EqualTo([FAN]));
        Sound loop = SoundManager.m_dic[FAN];
        Assert.That(loop.Volume, Is.Zero);
        SoundManager.TurnOn(true);
        Assert.That(loop.Volume, Is.EqualTo(1f));
        SoundManager.StopSoundLoop(FAN);
        Assert.That(SoundManager.m_dic, Is.Empty);
    }

    /// <summary>Four of a cat's copies land together.</summary>
    [Test]
    public void WhatBurstsAtOnceIsHeardOnce()
    {
        using HeadlessGame game = new();
        MusicManager.Initialize();
        for (int i = 0; i < 4; i++) SoundManager.PlaySoundEvent($"event:/gameplay/Effect/ExplosionSmall0{i}");
        Assert.That(Enumerable.Range(0, 4).Sum(i => game.HeardTimes($"event:/gameplay/Effect/ExplosionSmall0{i}")), Is.EqualTo(1));
    }

    /// <summary>At a wall his running begins anew in every other step.</summary>
    [Test]
    public void FeetThatStumbleDontRattle()
    {
        using HeadlessGame game = new();
        MusicManager.Initialize();
        for (int i = 0; i < 60; i++)
        {
            SkelSoundEvent.Play(new ClipEvent("sound", 0, 0f, "player/hit_ground"), null);
            game.Step();
        }
        Assert.That(game.HeardTimes("event:/gameplay/player/hit_ground"), Is.EqualTo(8));
    }

    /// <summary>A jump from a loop's end to its start would click every few seconds. Each sample should lie about where the two before it lead.</summary>
    [Test]
    public void TheAirGoesRoundWithoutAClick()
    {
        const int NEAR = 480;                  // samples
        const int INAUDIBLE = 40;              // -58 dB
        using HeadlessGame game = new();
        MusicManager.Initialize();
        foreach (string path in Light.All.Select(light => light.Sound).Append("event:/gameplay/Supporter/FanRotation").Concat(MACHINES).Distinct())
        {
            game.World.Sounds.Create(path)!.Start();
            short[] samples = MemoryMarshal.Cast<byte, short>(Speaker.Decode(game.LastHeard!)).ToArray();
            int channels = game.LastHeard!.Channels, count = samples.Length / channels;
            int Bend(int i) => Math.Abs(At(i + 1) - 2 * At(i) + At(i - 1));
            int At(int i) => samples[(i + count) % count * channels];
            int usual = Enumerable.Range(2, NEAR).Max(i => Math.Max(Bend(i), Bend(-i)));
            Assert.That(Enumerable.Range(-1, 3).Max(Bend), Is.LessThanOrEqualTo(2 * usual + INAUDIBLE), path);
        }
    }

    /// <summary>The last keeper has a tune of his own, though his map's begins first.</summary>
    [Test]
    public void ATuneThatIsReplacedAtOnceIsNotHeard()
    {
        using HeadlessGame game = new();
        MusicManager music = MusicManager.Instance;
        music.SwitchMusic("event:/gameplay/Music/MusicBoss");
        Sound first = music.player!;
        music.SwitchMusic("event:/gameplay/Music/MusicShop");
        Assert.That((first.IsValid, music.player!.IsValid), Is.EqualTo((false, true)));
    }

    /// <summary>Drums run along unheard, and come in with a bar. A boss's tune has none.</summary>
    [Test]
    public void AFightLetsItsDrumsInWithABar()
    {
        const string ROAD = "event:/gameplay/Music/MusicGame", DRUMS = ROAD + "/fight";
        const float BAR = 1.6f;    // seconds, at 150 beats a minute
        using HeadlessGame game = new();
        MusicManager music = MusicManager.Instance;
        music.SwitchMusic(ROAD);
        Assert.That(game.HeardTimes(DRUMS), Is.EqualTo(1), "they begin together");
        game.Step(30);
        music.SetMusicParameter(MusicManager.FIGHT, 1f);
        Assert.That(game.StepUntil(() => music.FightVolume > 0f), Is.EqualTo(BAR - 0.5f).Within(0.05f));
        game.Step(10);
        Assert.That(music.FightVolume, Is.EqualTo(music.player!.Volume));
        music.SetMusicParameter(MusicManager.FIGHT, 0f);
        Assert.That(game.StepUntil(() => music.FightVolume == 0f), Is.EqualTo(2f).Within(0.1f));
        music.SwitchMusic("event:/gameplay/Music/MusicBoss");
        music.SetMusicParameter(MusicManager.FIGHT, 1f);
        game.Step(200);
        Assert.That(music.FightVolume, Is.Zero);
    }

    [Test]
    public void OnePieceOfMusicPlaysAtATime()
    {
        using HeadlessGame game = new();
        MusicManager music = MusicManager.Instance;
        music.SwitchMusic("event:/gameplay/Music/MusicShop");
        game.Step();
        Sound shop = music.player!;
        music.SwitchMusic("event:/gameplay/Music/MusicShop");
        game.Step();
        Assert.That(music.player, Is.SameAs(shop));
        MusicManager.Toggle();
        Assert.That(shop.Volume, Is.Zero);
        music.SwitchMusic("event:/gameplay/Music/MusicBoss");
        game.Step(3);
        Assert.That(music.player, Is.Not.SameAs(shop));
        Assert.That(music.player!.Volume, Is.Zero);
        MusicManager.Toggle();
        Assert.That(music.player.Volume, Is.EqualTo(0.75f));
    }
}
