using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The machines of the road, each in a level of its own, played with keys alone.</summary>
public class TrapTests
{
    private const float BEGIN = 8f;     // where the beat begins
    private const float ALL = 100f;     // his health
    private const string NOTHING = "", LIFE = "all";

    private static Player Hero => Player.I!;
    private static float Health => Hero.m_skelHanlder.m_health.m_fCurrValue;

    /// <summary>Somebody who sets off at the right moment gets through without a scratch.</summary>
    /// <param name="jumps">Where he jumps, counted from the beat's beginning.</param>
    [TestCase("<Belt n=\"10\"/><Belt n=\"-10\"/>", "")]
    [TestCase("<Press n=\"3\"/>", "")]
    [TestCase("<Sink n=\"3\"/>", "-0.6 4.2 9.2 14.2")]
    [TestCase("<Spring/>", "-2.2")]
    [TestCase("<Lift n=\"6\"/>", "")]
    [TestCase("<Rain n=\"16\"/>", "")]
    [TestCase("<Crust/>", "3 4.2")]
    [TestCase("<Eye n=\"2\"/>", "0.9 6.9")]
    [TestCase("<Beam n=\"3\"/>", "")]
    [TestCase("<Fan n=\"3\"/>", "")]
    [TestCase("<Blink n=\"3\"/>", "-0.8 4.2 10.2 16.2")]
    [TestCase("<Ghost n=\"3\"/>", "-0.8 4.2 10.2 16.2")]
    [TestCase("<Swing n=\"2\"/>", "0.4 7.4")]
    [TestCase("<Tide n=\"3\"/>", "1.2")]
    [TestCase("<Pool n=\"3\"/>", "-0.8")]
    [TestCase("<Turret n=\"1\"/>", "2.2 4.8")]
    [TestCase("<CagedFan at=\"4,0.95\"/><Run n=\"8\"/>", "1.6")]
    [TestCase("<BigFan at=\"4,4\"/><Run n=\"8\"/>", "")]
    [TestCase("<LightWall at=\"4,4.5\"/><Run n=\"8\"/>", "")]
    [TestCase("<FollowingLight at=\"4,6\"/><Run n=\"16\"/>", "")]
    [TestCase("<FlowerPot at=\"4,0\"/><Run n=\"8\"/>", "")]
    [TestCase("<GreatPendulum at=\"12,14\"/><Run n=\"24\"/>", "10")]
    [TestCase("<Chase n=\"30\"/><Run n=\"10\"/><Gap n=\"3\"/>", "11.2")]
    public void OneGetsThroughUnhurt(string beat, string jumps)
    {
        List<string> tries = [];
        for (float wait = 0f; wait < 4f; wait += 0.25f)
        {
            using HeadlessGame game = Open(beat, out float end);
            game.Step((int)(wait * 60f));
            float[] places = [.. jumps.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(place => BEGIN + float.Parse(place, CultureInfo.InvariantCulture))];
            int jumped = 0;
            game.Hold(Key.Right);
            for (int steps = 0; steps < 900 && Health == ALL && Hero.Object.Position.X < end; steps++)
            {
                game.Release(Key.Up);
                if (jumped < places.Length && Hero.Object.Position.X >= places[jumped] && Hero.IsRealOnGround())
                {
                    game.Hold(Key.Up);
                    jumped++;
                }
                game.Step();
            }
            if (Health == ALL && Hero.Object.Position.X >= end) return;
            tries.Add($"after {wait} s: {Health} health at {Hero.Object.Position.X - BEGIN:0.0},{Hero.Object.Position.Y:0.0}");
        }
        Assert.Fail(string.Join('\n', tries));
    }

    /// <summary>Without a key held a dash ends where the floor does, also on what travels, whichever way that goes.</summary>
    [Test]
    public void ADashStaysOnWhatTravels([Values("Cloud", "Ferry", "Branch")] string floor, [Values(0.2f, 1f, 2.6f, 3.2f, 4.4f)] float seconds)
    {
        using HeadlessGame game = Open($"<Pit n=\"24\"/><{floor} at=\"-20,0\" {(floor == "Branch" ? "n=\"8\"" : "localWaypoints=\"0,0 7,0\"")}/>", out _);
        Bounds top = default;
        foreach (TiledInfo tile in Level.I!.m_LevelPlatform.m_rootPlatforms[0].m_movedTileds)
            if (tile.m_boxCollider is { } box && MathF.Abs(tile.GetLimitLeftPos().X - BEGIN - 4f) < 4f) top = box.Bounds;
        Hero.Object.Position = new Vector3(top.Max.X - 2f, top.Max.Y + 0.05f, 0f);
        game.Step((int)(seconds * 60f));
        Assert.That(Hero.IsRealOnGround(), "he stands on it");
        for (int tap = 0; tap < 3; tap++) game.Press(Key.Right);
        game.Press(Key.Space);
        Assert.That(Hero.m_skelHanlder.IsRangeAttacking());
        game.Step(60);
        Assert.That(Hero.IsRealOnGround() && Health == ALL, $"he is at {Hero.Object.Position}");
    }

    /// <summary>Whoever can't dash, or no longer, pays once for each of them, if he runs on.</summary>
    [Test]
    public void SteadyLightCostsOnce()
    {
        using HeadlessGame game = Open("<Grid/><Run n=\"6\"/>", out float end);
        float cost = GameCfg.I!.m_trapCfg.m_lazerDamage;
        game.Hold(Key.Right);
        game.StepUntil(() => Hero.Object.Position.X > BEGIN + 7f, 6f);
        game.Release(Key.Right);
        Assert.That(Health, Is.EqualTo(ALL - cost));
        Assert.That(game.Find<LazerTrap>()!.IsActive(), Is.True);
        game.Hold(Key.Left);
        game.StepUntil(() => Health == ALL - 2f * cost, 3f);
    }

    /// <summary>Whoever waits in the wrong place pays, but a mistake never costs a life. Only the storm forgives nothing.</summary>
    /// <param name="place">Where he stops, counted from the beat's beginning.</param>
    /// <param name="cost">Where content/tuning says what it costs: a number of traps.xml, or a gun.</param>
    [TestCase("<Press n=\"1\"/>", 3f, nameof(TrapCfg.m_massDamage))]
    [TestCase("<Rain n=\"8\"/>", 5.6f, "Scrap")]
    [TestCase("<Rain n=\"8\"/><Umbrella at=\"-2.4,3\"/>", 5.6f, NOTHING)]
    [TestCase("<Beam n=\"1\"/>", 3f, nameof(TrapCfg.m_lazerDamage))]
    [TestCase("<Grid/>", 4f, nameof(TrapCfg.m_lazerDamage))]
    [TestCase("<Swing n=\"1\"/>", 1.4f, nameof(TrapCfg.m_pendulumDamage))]
    [TestCase("<FlowerPot at=\"4,0\"/><Run n=\"8\"/>", 4f, "Pot")]
    [TestCase("<GreatPendulum at=\"12,14\"/><Run n=\"24\"/>", 12f, nameof(TrapCfg.m_pendulumDamage))]
    [TestCase("<Tide n=\"4\"/>", 3f, nameof(TrapCfg.m_waveDamage))]
    [TestCase("<Run n=\"8\"/><Heat n=\"8\" at=\"-8,0.25\"/>", 4f, NOTHING)]
    [TestCase("<Run n=\"8\"/><Heat n=\"8\" at=\"-8,-1\"><MoveFollowWaypoints localWaypoints=\"0,0,0 0,2,0\" speed=\"5\" timeStartWait=\"4\" timeWait=\"1\"/></Heat>", 4f, nameof(TrapCfg.m_waveDamage))]
    [TestCase("<Turret n=\"1\"/>", 2f, nameof(TrapCfg.m_automationGunDamage))]
    [TestCase("<Chase n=\"30\"/>", 2f, LIFE)]
    [TestCase("<Fan n=\"1\"/>", 3f, NOTHING)]
    [TestCase("<CagedFan at=\"4,0.95\"/><Run n=\"8\"/>", 8f, nameof(TrapCfg.m_spikeDamage))]
    [TestCase("<BigFan at=\"4,4\"/><Run n=\"8\"/>", 4f, nameof(TrapCfg.m_bigfanDamage))]
    [TestCase("<LightWall at=\"4,4.5\"/><Run n=\"8\"/>", 3.9f, nameof(TrapCfg.m_lazerDamage))]
    public void WhoStandsStillPays(string beat, float place, string cost)
    {
        using HeadlessGame game = Open(beat, out _);
        game.Hold(Key.Right);
        for (int steps = 0; steps < 300 && Health == ALL && Hero.Object.Position.X < BEGIN + place; steps++) game.Step();
        game.Release(Key.Right);
        for (int steps = 0; steps < 600 && Health == ALL; steps++) game.Step();
        Assert.That(ALL - Health, Is.EqualTo(cost switch
        {
            NOTHING => 0f,
            LIFE => ALL,
            _ => game.World.Content.Records<GunDesc>().FirstOrDefault(gun => gun.Name == cost)?.GetDamage(0, false) ?? (int)typeof(TrapCfg).GetField(cost)!.GetValue(GameCfg.I!.m_trapCfg)!,
        }));
    }

    /// <summary>Beside a wall nobody is thrown out from under it: whoever jumps there is hit, then has time to leave.</summary>
    [Test]
    public void APressHitsNobodyTwiceAtOnce()
    {
        List<int> hits = [];    // steps
        for (int wait = 0; wait < 180; wait += 15)
        {
            using HeadlessGame game = Open("<Run n=\"8\"/><Press at=\"0,0\"/><Step n=\"5\"/><Run n=\"4\"/>", out _);
            game.Step(wait);
            game.Hold(Key.Right);
            for (int steps = 0; steps < 400 && Health > 0f; steps++)
            {
                float before = Health;
                if (Hero.IsRealOnGround()) game.Hold(Key.Up);
                else game.Release(Key.Up);
                game.Step();
                if (Health < before) hits.Add(1000 * wait + steps);
            }
        }
        Assert.That(hits, Is.Not.Empty);
        for (int i = 1; i < hits.Count; i++) Assert.That(hits[i] - hits[i - 1], Is.GreaterThan(50));
    }

    /// <summary>A gate may wait for him.</summary>
    [Test]
    public void NobodyStaysOnABoxBetweenBelts()
    {
        using HeadlessGame game = Open("<Belt n=\"6\"/><Run n=\"1\"/><GymBox at=\"-0.5,0\"/><ShortcutVirus at=\"-0.5,1.05\"/><Belt n=\"6\"/>", out _);
        List<Enemy> enemies = [];
        game.World.FindAll(enemies);
        Enemy virus = enemies.MinBy(static enemy => enemy.Object.Position.X)!;
        Assert.That(virus.Object.Position.Y, Is.GreaterThan(0.9f));
        game.StepUntil(() => virus.Object.Position.Y < 0.1f, 12f);
    }

    /// <summary>Whoever walks from one on to the next goes where the second one's arrows point.</summary>
    [Test]
    public void WhereTwoBeltsMeetTheSecondOneTakesOver()
    {
        using HeadlessGame game = Open("<Belt n=\"10\"/><Belt n=\"-10\"/>", out _);
        Player hero = Player.I!;
        game.Hold(Key.Right);
        game.StepUntil(() => hero.Object.Position.X > BEGIN + 13f, 8f);
        game.Release(Key.Right);
        game.Step(20);
        float x = hero.Object.Position.X;
        game.Step(30);
        Assert.That(hero.Object.Position.X, Is.LessThan(x - 1f));
    }

    /// <summary>Also the shot of somebody whose muzzle is in the press.</summary>
    [Test]
    public void APressStopsWhatIsShotInsideIt()
    {
        using HeadlessGame game = Open("<Run n=\"8\"/><Press at=\"0,0\"/>", out _);
        MassTrap press = null!;
        game.StepUntil(() => (press = game.World.Find<MassTrap>()!) is not null && press.Object.Position.Y < 0.1f, 4f);
        Bullet shot = Level.I!.m_shootHandler.Shot(press.Object.Position + Vector3.UnitY, Entity.FaceDir.Left, game.World.Content.Record<GunDesc>("GunnerGun")!, false)!;
        game.Step(2);
        Assert.That(Level.I!.m_shootHandler.m_activedList, Has.No.Member(shot));
    }

    /// <summary>One sees it coming: half a second at least, in the worst place.</summary>
    /// <param name="clip">What it shows first.</param>
    [TestCase("<Press n=\"1\"/>", 3f, "Warn")]
    [TestCase("<Beam n=\"1\"/>", 3f, "Warn")]
    [TestCase("<LightWall at=\"4,4.5\"/><Run n=\"8\"/>", 4f, "Warn")]
    [TestCase("<Rain n=\"8\"/>", 5.6f, "Open")]
    [TestCase("<Turret n=\"1\"/>", 4.4f, "Reload")]
    [TestCase("<Chase n=\"30\"/>", 1f, "Start")]
    public void EachWarnsBeforeItHurts(string beat, float place, string clip)
    {
        using HeadlessGame game = Open(beat, out _);
        List<Puppet> puppets = [];
        game.World.FindAll(puppets);
        Playing? warning = puppets.Find(puppet => puppet.Current?.Clip == clip)?.Current;    // has begun before he came
        bool isWarned = false;
        int since = 0;    // steps
        Hero.Object.Position = new Vector3(BEGIN + place, 0f, Hero.Object.Position.Z);
        Hero.m_skelHanlder.m_health.m_fCurrValue = ALL;
        for (int steps = 0; steps < 900; steps++, since++)
        {
            float before = Health;
            game.Step();
            if (Health < before && isWarned) break;    // before the first warning it was he who had jumped into it
            puppets.Clear();
            game.World.FindAll(puppets);
            if (puppets.Find(puppet => puppet.Current?.Clip == clip && puppet.Current != warning) is { Current: { } begun }) (warning, since, isWarned) = (begun, 0, true);
        }
        Assert.That(isWarned, Is.True);
        Assert.That(Health, Is.LessThan(ALL));
        Assert.That(since, Is.GreaterThanOrEqualTo(30));
    }

    /// <summary>Whoever runs after him runs into it, shield and all, and he needn't lift a hand.</summary>
    [TestCase("<FloorFan at=\"6,0\"/>")]
    [TestCase("<LightWall at=\"6,4.5\" timeActive=\"30\"/>")]
    public void EnemiesRunIntoIt(string trap)
    {
        using HeadlessGame game = Open($"<Fight n=\"1\" name=\"All\" who=\"ShieldTrojan@12\"/>{trap}<Run n=\"16\"/>", out _);
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > BEGIN + 2f);
        game.Release(Key.Right);
        Enemy? shield = null;
        game.StepUntil(() => (shield = Level.I!.m_activeList.Find(static foe => foe is EnemyBlock)) is not null);
        game.StepUntil(() => shield!.IsDeath(), 15f);
        Assert.That(Health, Is.EqualTo(ALL));
    }

    /// <summary>It lets him by, stays 5 behind him, and hurts whoever turns back.</summary>
    [Test]
    public void AFollowingLightClosesTheWayBack()
    {
        using HeadlessGame game = Open("<FollowingLight at=\"4,6\"/><Run n=\"20\"/>", out _);
        SceneObject light = game.Find<LazerNoThroughFollow>()!.Object;
        game.Hold(Key.Right);
        game.StepUntil(() => Hero.Object.Position.X > BEGIN + 14f);
        game.Release(Key.Right);
        Assert.That(light.Position.X, Is.EqualTo(Hero.Object.Position.X - 5f).Within(0.2f));
        float closed = light.Position.X;
        game.Hold(Key.Left);
        game.StepUntil(() => Health < ALL, limit: 2f);
        game.Step(30);
        Assert.Multiple(() =>
        {
            Assert.That(Health, Is.EqualTo(ALL - 10f));
            Assert.That(light.Position.X, Is.EqualTo(closed).Within(0.2f));
        });
    }

    /// <summary>Whoever has outrun it can go back for a heart.</summary>
    [Test]
    public void AStormWaitsForNobody()
    {
        const float BACK = 30f;
        using HeadlessGame game = HeadlessGame.OpenLevel("<Level><Segment><Run n=\"8\"/><Chase n=\"80\"/><Run n=\"24\"/></Segment><Segment><Run n=\"30\"/></Segment><Segment><Run n=\"30\"/></Segment><Segment gate=\"true\"><Run n=\"30\"/><Out/></Segment></Level>");
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > 95f, 20f);
        game.Release(Key.Right);
        game.Hold(Key.Left);
        game.StepUntil(static () => Hero.Object.Position.X < BACK || Health < ALL, 20f);
        Assert.That(Health, Is.EqualTo(ALL));
    }

    /// <summary>Three blows that land, and the way is quiet. One sees what each has done.</summary>
    [Test]
    public void AGunCanBeBroken()
    {
        using HeadlessGame game = Open("<Turret n=\"1\"/>", out _);
        AutomateGun gun = game.Find<AutomateGun>()!;
        int blows = 0;
        HashSet<int> dents = [];
        for (; gun.Object.IsActive && blows < 10; blows++)
        {
            dents.Add(Array.FindIndex(gun.m_dents, static dent => dent.IsOn));
            Hero.Object.Position = new Vector3(BEGIN + 5f, 0f, Hero.Object.Position.Z);    // its shots push him
            game.Press(Key.Space);
            game.Step(40);
        }
        Assert.That(blows, Is.InRange(3, 6));
        Assert.That(dents, Is.EqualTo((int[])[-1, 0, 1]));
        gun.Object.SetActive(true);    // as its segment does when he comes back
        Assert.That(gun.Object.IsActive, Is.False);
        Assert.That(gun.m_wreck!.IsOn, Is.True, "its pieces stay");
    }

    /// <summary>The light comes with him who steps out of it, not before.</summary>
    [Test]
    public void ASpotlightWaitsForSomebody()
    {
        using HeadlessGame game = Open("<Fight n=\"1\" name=\"Announced\" who=\"ShortcutVirus@8\"/><Spotlight at=\"8,0\"/><Run n=\"16\"/>", out _);
        LazerTrap light = game.Find<Doorway>()!.m_open.GetBelow<LazerTrap>()!;
        game.Step(240);
        Assert.That(light.Object.IsActive, Is.False);
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > BEGIN + 2f);
        game.Release(Key.Right);
        game.StepUntil(static () => Level.I!.m_activeList.Count > 0);
        game.StepUntil(() => light.Object.IsActive, limit: 2f);
    }

    [Test]
    public void APincerClosesFromBothSides()
    {
        using HeadlessGame game = Open("<Pincer who=\"ShortcutVirus Spyware\"/>", out _);
        game.Hold(Key.Right);
        game.StepUntil(() => Hero.Object.Position.X > BEGIN + 7f);
        game.Release(Key.Right);
        game.StepUntil(() => Foes().Count == 2, limit: 2f);
        float hero = Hero.Object.Position.X, left = Foes().Min(), right = Foes().Max();
        Assert.That((hero - left, right - hero), Is.EqualTo((5.5f, 5.5f)).Within(1.5f));
        game.StepUntil(() => Health < ALL);

        static List<float> Foes() => [.. Level.I!.m_activeList.Where(foe => foe.Object.IsActive && foe.Object.Position.X < BEGIN + 14f).Select(foe => foe.Object.Position.X)];
    }

    /// <summary>He hops over the block, then over the shield, and its back is open.</summary>
    [Test]
    public void BehindAWallOneGetsBehindTheShield()
    {
        using HeadlessGame game = Open("<Wall who=\"ShieldTrojan\"/>", out _);
        Enemy foe = game.Find<EnemyBlock>()!;
        game.Hold(Key.Right);
        game.StepUntil(() =>
        {
            float way = foe.Object.Position.X - Hero.Object.Position.X;
            if (Hero.IsRealOnGround() && (way is > 0f and < 2.2f || Hero.GetController().collisions.right)) game.Press(Key.Up);
            return way < -0.8f;
        });
        Assert.That((Health, foe.GetDirection()), Is.EqualTo((ALL, -1f)));
    }

    /// <summary>It rings for half a second at least, then he steps out exactly there, and the door stays open.</summary>
    [Test]
    public void ACallerIsAnnounced()
    {
        using HeadlessGame game = Open("<Fight n=\"2\" name=\"Announced\" who=\"ShortcutVirus@6\"/><PhoneBox at=\"6,0\"/><Run n=\"12\"/>", out _);
        Doorway box = game.Find<Doorway>()!;
        game.Hold(Key.Right);
        game.StepUntil(() => box.m_bell!.IsActive);
        float rings = game.StepUntil(() =>
        {
            if (Hero.Object.Position.X > BEGIN + 5f) game.Release(Key.Right);
            return !box.m_bell!.IsActive;
        }, limit: 3f);
        Enemy caller = Level.I!.m_activeList.Find(foe => foe.Object.IsActive && foe.Object.Position.X < BEGIN + 12f)!;
        Assert.Multiple(() =>
        {
            Assert.That(rings, Is.GreaterThan(0.5f));
            Assert.That(caller.Object.Position.X, Is.EqualTo(BEGIN + 6f).Within(0.5f));
            Assert.That(box.m_open.IsActive, Is.True);
        });
    }

    /// <summary>A lit window is a ceiling, a dark one is none.</summary>
    [Test]
    public void OneJumpsUpThroughADarkWindow()
    {
        using HeadlessGame game = Open("<ShopWindow at=\"4,3\"/><Run n=\"8\"/>", out _);
        HidenPlatformSkel window = game.Find<HidenPlatformSkel>()!;
        Hero.Object.Position = new Vector3(BEGIN + 4f, 0f, Hero.Object.Position.Z);
        game.StepUntil(() => window.TimeLeft > 1f);
        Assert.That(Jump(), Is.LessThan(1.5f));
        game.StepUntil(() => !window.IsShown);
        Assert.That(Jump(), Is.GreaterThan(3f));

        float Jump()
        {
            float top = 0f;
            game.Press(Key.Up);
            for (int i = 0; i < 30; i++, top = MathF.Max(top, Hero.Object.Position.Y)) game.Step();
            return top;
        }
    }

    /// <summary>Its lamp lights up a second before, and whoever stays on the track goes along.</summary>
    [Test]
    public void ATrainWarnsAndDoesNotStop()
    {
        using HeadlessGame game = Open("<GhostTrain at=\"0,2.2\" localWaypoints=\"0,0 20,0\" signals=\"Lamp\"/><SignalLight name=\"Lamp\" at=\"1,0\"/><Run n=\"30\"/>", out _);
        PlatformController train = game.Find<PlatformController>()!;
        game.StepUntil(() => train.Object.Position.X == BEGIN + 20f, limit: 12f);    // its first way
        Hero.Object.Position = new Vector3(BEGIN + 12f, 0f, Hero.Object.Position.Z);
        SceneObject lamp = train.Object.Get<Departure>()!.m_signals[0];
        game.StepUntil(() => lamp.IsActive, limit: 6f);
        float warned = game.StepUntil(() => train.Object.Position.X < BEGIN + 19.9f, limit: 3f);
        game.StepUntil(() => train.Object.Position.X < BEGIN + 4f, limit: 6f);
        Assert.That((warned, Hero.Object.Position.X), Is.EqualTo((1f, train.Object.Position.X - 0.4f)).Within(0.3f));
    }

    [Test]
    public void BetweenTwoPendulumsOneCanWait()
    {
        using HeadlessGame game = Open("<Swing n=\"2\"/>", out _);
        Hero.Object.Position = new Vector3(BEGIN + 6.5f, 0f, Hero.Object.Position.Z);
        game.Step(600);
        Assert.That(Health, Is.EqualTo(ALL));
    }

    /// <summary>He runs there from the floor that it lies in, and stands there again when it comes back.</summary>
    [TestCase(0f)]
    [TestCase(0.06f)]
    [TestCase(0.08f)]
    public void ALiftLeavesNobodyBehind(float proud)
    {
        using HeadlessGame game = Open(string.Create(CultureInfo.InvariantCulture, $"<Run n=\"12\"/><GoodsLift at=\"-6,{proud}\" localWaypoints=\"0,0 0,4\" waitsForHero=\"true\"/><Step n=\"4\"/><Run n=\"8\"/>"), out _);
        PlatformController lift = game.Find<PlatformController>()!;
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > BEGIN + 3f);
        game.Release(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.Y > 3.9f, limit: 4f);
        Hero.Object.Position = new Vector3(BEGIN + 3f, 0f, Hero.Object.Position.Z);    // he has fallen off
        game.StepUntil(() => lift.Object.Position.Y < 1f, limit: 4f);
        game.StepUntil(static () => Hero.Object.Position.Y > 3.9f, limit: 6f);
    }

    /// <summary>Who belongs upstairs comes in when the floor is there, and the floor comes for the hero.</summary>
    [Test]
    public void AFightGoesUpWithItsLift()
    {
        const float UPSTAIRS = 4f, MIDDLE = 10f, WIDTH = 16f;
        using HeadlessGame game = Open("<Run n=\"4\"/><Fight n=\"0\" who=\"ShortcutVirus@10 / ShortcutVirus@10,4.1\"/><GoodsLift at=\"6,0\"><FightLift passengerMask=\"Player Enemy Item\"/></GoodsLift><Run n=\"12\"/><Step n=\"4\"/><Run n=\"8\"/>", out _);
        FightLift lift = game.Find<FightLift>()!;
        game.Hold(Key.Right);
        game.StepUntil(static () => Foes().Count > 0);
        game.Release(Key.Right);
        Level.I!.OnEnemyDeath(Foes()[0], true);
        Hero.Object.Position = new Vector3(BEGIN, 0f, Hero.Object.Position.Z);    // he has stepped off
        game.Step(120);
        Assert.That((lift.Object.Position.Y, Foes().Count), Is.EqualTo((0f, 0)));

        Hero.Object.Position = new Vector3(BEGIN + MIDDLE, 0f, Hero.Object.Position.Z);
        game.StepUntil(static () => Foes().Count > 0, limit: 3f);
        Assert.That((Hero.Object.Position.Y, Foes()[0].Object.Position.Y), Is.EqualTo((UPSTAIRS, UPSTAIRS)).Within(0.2f));

        Hero.Object.Position = new Vector3(BEGIN, 0f, Hero.Object.Position.Z);    // he has fallen off
        game.StepUntil(() => lift.Object.Position.Y < 0.01f, limit: 3f);

        static List<Enemy> Foes() => Level.I!.m_activeList.FindAll(static enemy => enemy.Object.Position.X < BEGIN + WIDTH);
    }

    /// <summary>Also where it stands on the end of his floor.</summary>
    [Test]
    public void ADashStopsAtAWall()
    {
        const float FLOOR = 6f, WALL = 11f;
        using HeadlessGame game = Open("<Run n=\"12\"/><Floor n=\"12\" at=\"-12,6\"/><Floor n=\"1\" height=\"4\" at=\"-1,10\"/>", out _);
        Hero.Object.Position = new Vector3(BEGIN + WALL - 2f, FLOOR, Hero.Object.Position.Z);
        game.Step(30);
        for (int tap = 0; tap < 3; tap++) game.Press(Key.Right);
        game.Press(Key.Space);
        float farthest = 0f;
        for (int steps = 0; steps < 40; steps++)
        {
            game.Step();
            farthest = MathF.Max(farthest, Hero.Object.Position.X - BEGIN);
        }
        Assert.That(farthest, Is.InRange(WALL - 1f, WALL));
    }

    /// <summary>His middle stands beside it, on the floor.</summary>
    [Test]
    public void OneFootOnALiftIsEnough()
    {
        using HeadlessGame game = Open("<Lift n=\"3\"/>", out _);
        Hero.Object.Position = new Vector3(BEGIN + 1.2f, 0.05f, Hero.Object.Position.Z);
        game.StepUntil(static () => Hero.Object.Position.Y > 2.9f, limit: 4f);
    }

    /// <summary>Whoever looks round up there still gets off.</summary>
    [Test]
    public void ALiftLetsItsGuestGetOff()
    {
        using HeadlessGame game = Open("<Run n=\"12\"/><Lift at=\"-2,0\" localWaypoints=\"0,0 0,4\" waitsForHero=\"true\"/><Step n=\"4\"/><Run n=\"8\"/>", out _);
        PlatformController lift = game.Find<PlatformController>()!;
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > BEGIN + 11f);
        game.Release(Key.Right);
        game.StepUntil(() => lift.Object.Position.Y > 3.9f, limit: 4f);
        game.Step(180);
        Assert.That(Hero.Object.Position.Y, Is.EqualTo(4f).Within(0.1f));
        game.Hold(Key.Right);
        game.StepUntil(static () => Hero.Object.Position.X > BEGIN + 13f);
        game.StepUntil(() => lift.Object.Position.Y < 1f, limit: 4f);
    }

    /// <summary>It stands until he gets on, and doesn't stop where its track bends.</summary>
    [Test]
    public void ACarriageTakesItsGuestOverTheHill()
    {
        using HeadlessGame game = Open("<Pit n=\"18\"/><Carriage at=\"-18,0\" localWaypoints=\"0,0 2,0 6,2.4 8,2.4 12,0 14,0\"/><Run n=\"2\"/>", out _);
        game.Step(120);
        Hero.Object.Position = new Vector3(BEGIN + 2f, 0.1f, Hero.Object.Position.Z);
        float highest = 0f;
        float seconds = game.StepUntil(() =>
        {
            highest = MathF.Max(highest, Hero.Object.Position.Y);
            return Hero.Object.Position.X > BEGIN + 15.9f;
        }, limit: 8f);
        Assert.That((seconds, highest, Health), Is.EqualTo((3.1f, 2.4f, ALL)).Within(0.3f));
    }

    /// <summary>The wider one lays the floor.</summary>
    [Test]
    public void ABeatWithinAnotherStandsInItsMiddle()
    {
        using HeadlessGame game = Open("<Wave who=\"ShortcutVirus\"><Beam n=\"1\"/></Wave>", out _);
        Assert.That(game.Find<LazerTrap>()!.Object.Position.X, Is.EqualTo(BEGIN + WaveBeat.WIDTH / 2f).Within(0.01f));
    }

    /// <summary>All furniture stands in a pause, also the hand that holds the trigger.</summary>
    [TestCase("<Press n=\"1\"/>", 3f)]
    [TestCase("<Beam n=\"1\"/>", 3f)]
    [TestCase("<Turret n=\"1\"/>", 1f)]
    [TestCase("<Chase n=\"30\"/>", 2f)]
    public void NobodyIsHurtInAPause(string beat, float place)
    {
        using HeadlessGame game = Open(beat, out _);
        Hero.Object.Position = new Vector3(BEGIN + place, 0f, Hero.Object.Position.Z);
        game.Step(2);
        float before = Health;
        Level.I!.Pause();
        game.Step(600);
        Assert.That(Health, Is.EqualTo(before));
    }

    /// <summary>Half as fast for twice as long ends at the same.</summary>
    [TestCase("<Belt n=\"10\"/>", 3f)]
    [TestCase("<Press n=\"2\"/>", 0f)]
    [TestCase("<Sink n=\"1\"/>", 2f)]
    [TestCase("<Rain n=\"8\"/>", 2f)]
    [TestCase("<Eye n=\"2\"/>", 0f)]
    [TestCase("<Beam n=\"2\"/>", 0f)]
    [TestCase("<Fan n=\"1\"/>", 0f)]
    [TestCase("<BigFan at=\"4,4\"/><Run n=\"8\"/>", 0f)]
    [TestCase("<Blink n=\"2\"/>", 0f)]
    [TestCase("<Swing n=\"2\"/>", 0f)]
    [TestCase("<Turret n=\"1\"/>", 0f)]
    [TestCase("<Chase n=\"30\"/>", 2f)]
    public void SlowMotionSlowsThemAll(string beat, float place)
    {
        List<Vector3> fast = PlacesAfter(1f), slow = PlacesAfter(0.5f);
        Assert.That(slow, Is.EqualTo(fast).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 0.25f));

        List<Vector3> PlacesAfter(float speed)
        {
            using HeadlessGame game = Open(beat, out _);
            Hero.Object.Position = new Vector3(BEGIN + place, 0.1f, 0f);
            for (int i = 0; i < 90f / speed; i++)
            {
                game.World.Clock.Scale = speed;
                game.Step();
            }
            List<Puppet> puppets = [];
            List<Rotation> turning = [];
            game.World.FindAll(puppets);
            game.World.FindAll(turning);
            return [Hero.Object.Position, .. puppets.Where(one => one.Object.Position.X < BEGIN + 40f).Select(one => one.Object.Position + new Vector3(0f, 0f, (one.Current?.Time ?? 0f) * 0.1f)), .. turning.Select(one => new Vector3(one.Object.LocalAngle % 360f * 0.01f))];
        }
    }

    /// <param name="end">Where the beat ends.</param>
    private static HeadlessGame Open(string beat, out float end)
    {
        Element level = Element.Read(new MemoryStream(System.Text.Encoding.UTF8.GetBytes($"<Level>{beat}</Level>")), "test");
        Road road = new(1);
        foreach (Element element in level.Children)
        {
            road.Begin(element.Place);
            LevelBuilder.Read(element)?.Build(road);
        }
        end = BEGIN + road.End.X + 0.5f;
        HeadlessGame game = HeadlessGame.OpenLevel($"<Level mapIndex=\"1\"><Segment><Run n=\"{BEGIN}\"/>{beat}<Run n=\"20\"/><Meet who=\"ShortcutVirus\"/><Out/></Segment></Level>");
        game.StepUntil(() => Player.I is { Object.IsActive: true } hero && hero.IsRealOnGround());
        return game;
    }
}
