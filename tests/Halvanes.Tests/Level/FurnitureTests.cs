using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>What stands in a level, as the hero meets it.</summary>
public class FurnitureTests
{
    private HeadlessGame m_game = null!;
    private Level m_level = null!;

    private Player Hero => m_level.m_player;
    private Vector3 Place => Hero.Object.Position;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase("CoinCrate", Pickup.TYPE.Coin)]
    [TestCase("HeartCrate", Pickup.TYPE.Live)]
    [TestCase("GiftCrate weaponType=\"Axe\"", Pickup.TYPE.Pickaxe)]
    public void ThreeBlowsOpenABox(string box, Pickup.TYPE inside)
    {
        Open($"<{box} at=\"7.2,0\"/>");
        int blows = 0;
        while (m_level.m_activeListBox.Count > 0 && blows < 10)
        {
            m_game.Press(Key.Space);
            m_game.Step(30);
            blows++;
        }
        Assert.Multiple(() =>
        {
            Assert.That(blows, Is.EqualTo(3));
            Assert.That(m_level.m_stats.m_amountObjSmash, Is.EqualTo(1));
            Assert.That(m_level.m_activeListItem.Exists(item => item.m_type == inside) || m_level.m_stats.GetCoins() > 0, Is.True, "it lies there, or he has it already");
        });
    }

    /// <summary>Long after a blow one still sees how far it is broken.</summary>
    [Test]
    public void ABoxStaysCracked()
    {
        Open("<CoinCrate at=\"7.2,0\"/>");
        Slot crack = m_level.m_activeListBox[0].m_skelHandler.m_skel.GetSkel().FindSlot("crack")!;
        List<string> seen = [crack.Part];
        for (int blows = 0; blows < 2; blows++)
        {
            m_game.Press(Key.Space);
            m_game.Step(90);
            seen.Add(crack.Part);
        }
        Assert.That(seen, Is.EqualTo((string[])["none", "box-crack1", "box-crack2"]));
    }

    [Test]
    public void AShutVaultSaysWhoHasTheKey()
    {
        Open("<Vault at=\"7.2,0\"/>");
        TextPopupHandler texts = TextPopupHandler.I!;
        bool IsSaid() => Enumerable.Range(0, texts.Count).Any(i => texts[i].Object.IsActive && texts[i].Object.GetBelow<Label>()?.Text == theLocalizer.GetText("VAULT_SHUT"));
        Assert.That(IsSaid(), Is.False);
        m_game.Press(Key.Space);
        m_game.StepUntil(IsSaid);
    }

    /// <summary>The belt ends, the parcel falls, and whoever stood on it stands on it.</summary>
    [Test]
    public void AParcelTakesTheHeroAlong()
    {
        Open("<Belt at=\"7,1\" size=\"14,0.4\" passengerSpeed=\"0.05,0,0\"/> <Parcel at=\"3,1.02\"/>", 5f);
        m_game.StepUntil(() => Hero.IsRealOnGround());
        float aside = Place.X - m_game.Find<Parcel>()!.Object.Position.X;
        m_game.Step(360);
        Vector3 parcel = m_game.Find<Parcel>()!.Object.Position;
        Assert.That((parcel.X, parcel.Y, Place.X, Place.Y), Is.EqualTo((15.5f, 0f, 15.5f + aside, 3f)).Within(0.2f));
    }

    /// <summary>One can't tell that it is there, but a blow finds it.</summary>
    [Test]
    public void ASecretBoxIsSeenWhenItBreaks()
    {
        Open("<SecretCrate name=\"Lost\" at=\"7.2,0\"/>");
        Assert.That(m_game.Shows("Lost"), Is.False);
        for (int blows = 0; blows < 3; blows++)
        {
            m_game.Press(Key.Space);
            m_game.Step(30);
        }
        Assert.That((m_level.m_stats.m_amountAreaSecret, m_level.m_stats.m_amountObjSmash), Is.EqualTo((1, 1)));
    }

    /// <summary>What hides a box shakes when he comes, and then lets him look for it in peace.</summary>
    [Test]
    public void AHidingPlaceKnocksOnce()
    {
        Open("<Object at=\"10,0\"><HeardNearby distance=\"3\"/></Object>");
        SceneObject door = m_game.Find<HeardNearby>()!.Object;
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => door.LocalAngle != 0f, limit: 3f);
        m_game.Release(Key.Right);
        Assert.That(Place.X, Is.InRange(7f, 8f));
        m_game.StepUntil(() => door.LocalAngle == 0f, limit: 1f);
        for (int steps = 0; steps < 180; steps++)
        {
            m_game.Step();
            Assert.That(door.LocalAngle, Is.Zero);
        }
    }

    /// <summary>It flies aside a little, and then it lies on the floor.</summary>
    [Test]
    public void AnItemComesToRest()
    {
        Open("<Object name=\"Thing\" at=\"12,1\" layer=\"Item\"><BoxCollider size=\"0.5,0.5\" offset=\"0,0.25\"/><Controller2D collisionMask=\"Ground\"/><Item/></Object>");
        m_game.Step(120);
        Vector3 rest = m_game.Find<Item>()!.Object.Position;
        m_game.Step(30);
        Assert.That(m_game.Find<Item>()!.Object.Position, Is.EqualTo(rest));
        Assert.That(rest.Y, Is.EqualTo(0f).Within(0.05f));
    }

    [Test]
    public void ABoomerangHurtsWhoeverIsInItsWay()
    {
        Open("<Object name=\"Blade\" at=\"14,1\"><BoomerangWeapon collisionMasks=\"Player\"/></Object>");
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 3f);
    }

    [Test]
    public void ASpringThrowsHimHigherThanAnyJump()
    {
        Open("<SpringPad at=\"9,0\"/>");
        m_game.Hold(Key.Right);
        m_game.Press(Key.Up);
        float top = 0f;
        m_game.StepUntil(() =>
        {
            if (Place.X > 9f) m_game.Release(Key.Right);
            top = MathF.Max(top, Place.Y);
            return top > 5.3f;
        });
        Assert.That(m_game.Heard("event:/gameplay/Effect/Spring"), Is.True);
    }

    [Test]
    public void AReceiverPlaysItsTuneEachTimeHeComesBy()
    {
        const string WALTZ = "event:/gameplay/Effect/HoldWaltz";
        Open("<Receiver at=\"16,0\"/>");
        m_game.Step(30);
        Assert.That(m_game.Heard(WALTZ), Is.False, "from afar");
        foreach (Key way in new[] { Key.Right, Key.Left })
        {
            m_game.Hold(way);
            m_game.StepUntil(() => way == Key.Right ? Place.X > 22f : Place.X < 10f);
            m_game.Release(way);
            Assert.That(m_game.HeardTimes(WALTZ), Is.EqualTo(1), $"{way}");
        }
    }

    [TestCase("0,0 0,4", 0f, 4f)]
    [TestCase("0,0 4,0", 4f, 0f)]
    public void APlatformTakesHimAlong(string way, float right, float up)
    {
        Open($"<Lift at=\"5,1\" waitStartTime=\"2\" localWaypoints=\"{way}\"/>", 3f);
        m_game.StepUntil(() => Hero.IsRealOnGround() && Place.Y > 0.5f);
        SceneObject lift = m_game.Find<PlatformController>()!.Object;
        Vector3 onIt = Place - lift.Position;
        m_game.StepUntil(() => Vector3.Distance(lift.Position, new Vector3(5f + right, 1f + up, 0f)) < 0.01f);
        Assert.That(Vector3.Distance(Place - lift.Position, onIt), Is.LessThan(0.05f));
        m_game.StepUntil(() => Vector3.Distance(lift.Position, new Vector3(5f, 1f, 0f)) < 0.01f);
        Assert.That(Vector3.Distance(Place - lift.Position, onIt), Is.LessThan(0.1f), "and back");
    }

    /// <summary>Whoever shares a round keeps his distance, and nobody on it is left behind.</summary>
    [Test]
    public void ARoundNeverStops()
    {
        const string ROUND = "at=\"5,1\" localWaypoints=\"0,0 8,0 8,2 0,2\"";
        Open($"<Tray {ROUND}/><Tray {ROUND} start=\"10\"/>");
        List<PlatformController> trays = [];
        m_game.World.FindAll(trays);
        Vector3 opposite = new(18f, 4f, 0f);    // each is where the other will be half a round later
        SceneObject his = trays[0].Object;
        Hero.Object.Position = his.Position + new Vector3(2f, 0.1f, 0f);
        m_game.Step(20);
        Vector3 onIt = Place - his.Position;
        for (int steps = 0; steps < 800; steps++)
        {
            m_game.Step();
            Assert.That(Vector3.Distance(trays[0].Object.Position + trays[1].Object.Position, opposite), Is.LessThan(0.2f));
        }
        Assert.That(Vector3.Distance(Place - his.Position, onIt), Is.LessThan(0.2f));
    }

    [TestCase("Wagon")]
    [TestCase("Trolley")]
    public void ASolidBlockPushesHim(string block)
    {
        Open($"<{block} at=\"0.5,2.2\" localWaypoints=\"0,0 12,0\"/>");
        m_game.StepUntil(() => Place.X > 10f);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(100f));
    }

    [Test]
    public void ABeltCarriesHimUntilHeLeavesIt()
    {
        Open("<Object layer=\"Ground\" tag=\"Conveyor\" at=\"6,0.5\"><BoxCollider size=\"6,0.5\" offset=\"0,-0.25\"/><ConveyorPlatform passengerSpeed=\"0.05,0\"/></Object>", 2f);
        m_game.StepUntil(() => Hero.IsRealOnGround() && Place.Y > 0.4f);
        float start = Place.X;
        m_game.Step(20);
        Assert.That(Place.X - start, Is.EqualTo(1f).Within(0.06f));
        m_game.StepUntil(() => Place.Y < 0.1f);
        start = Place.X;
        m_game.Step(20);
        Assert.That(Place.X, Is.EqualTo(start));
    }

    [TestCase("15.8", 3f)]
    [TestCase("16.2", 0f)]
    public void WhoIsBeatenAtAnEdgeHangsNowhere(string x, float height)
    {
        Open($"<Branch at=\"10,3\" size=\"6,0.4\" offset=\"3,-0.2\"/><ShortcutVirus name=\"Beaten\" at=\"{x},3.1\"><EnemyOverrideSettings DONT_MOVE=\"true\"/></ShortcutVirus>");
        Enemy beaten = m_level.m_activeList.Find(static enemy => enemy.Object.Name == "Beaten")!;
        m_game.StepUntil(beaten.IsRealOnGround);
        Assert.That(beaten.Object.Position.Y, Is.EqualTo(3f).Within(0.1f));
        beaten.SetDead();
        m_game.Step(50);
        Assert.That(beaten.Object.Position.Y, Is.EqualTo(height).Within(0.1f));
    }

    /// <summary>It takes whoever stays too long to the nails.</summary>
    [Test]
    public void ADeepScaleCosts()
    {
        Open("<Scale at=\"6,3\" limitLocalBottom=\"0,-3,0\" velocityY=\"0.035\"/><Thorns at=\"4,0\" size=\"4,0.5\" offset=\"2,0.25\"/>", 3.5f);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f);
        m_game.StepUntil(() => Place.Y > 2f);
    }

    /// <summary>Else whoever turns back is locked in: they fly on, and the gate waits for them.</summary>
    [Test]
    public void ABeltLeavesThemWhereHeIsFarAway()
    {
        Open("<Object layer=\"Ground\" tag=\"Conveyor\" at=\"28,0.5\"><BoxCollider size=\"16,0.5\" offset=\"0,-0.25\"/><ConveyorPlatform passengerSpeed=\"0.05,0\"/></Object><ShortcutVirus name=\"Rider\" at=\"24,1\"><EnemyOverrideSettings DONT_MOVE=\"true\"/></ShortcutVirus>");
        SceneObject rider = m_game.World.Find("Rider")!;
        m_game.StepUntil(() => rider.Position.X > 30f);
        m_game.Step(600);
        Assert.That(rider.Position.X, Is.LessThan(36f));
    }

    /// <summary>Else he runs to and fro between that one and the closed gate.</summary>
    [Test]
    public void TheArrowLeadsPastWhoNeedNotBeBeaten()
    {
        Open("<ShortcutVirus name=\"Guardian\" at=\"24,0\"><EnemyOverrideSettings DONT_MOVE=\"true\" DONT_NEED_TO_KILL=\"true\"/></ShortcutVirus>");
        m_game.StepUntil(() => m_level.m_indicator!.HaveTarget(), 12f);
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Place.X > 15f);
        Assert.That(m_game.Shows("Guardian"), Is.True);
        Assert.That(m_level.m_indicator!.HaveTarget(), Is.True);
    }

    [Test]
    public void ABlockSinksUnderHimAndRisesAgain()
    {
        Open("<Object name=\"Block\" layer=\"Trap\" tag=\"Trap\" at=\"6,3\"><BoxCollider size=\"3,0.5\" offset=\"0,-0.25\"/><PlatformTrap limitLocalBottom=\"0,-2\"/></Object>", 4f);
        SceneObject block = m_game.World.Find("Block")!;
        m_game.StepUntil(() => block.Position.Y == 1f);
        Assert.That(Place.Y, Is.EqualTo(1f).Within(0.15f), "he stands on it");
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => block.Position.Y == 3f);
    }

    [Test]
    public void ThornsHurtAndThrowHimUp()
    {
        Open("<Thorns at=\"5,0\" size=\"3,0.5\" offset=\"1.5,0.25\"/>", 2f);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(90f));
        m_game.StepUntil(() => Place.Y > 3.5f);
    }

    [Test]
    public void AHiddenBranchAppearsWhenHeJumpsAtIt()
    {
        Open("<Branch name=\"Hidden\" at=\"10,3\" size=\"3,0.4\" offset=\"0,-0.2\" isHidden=\"true\"/>");
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Place.X > 10f);
        m_game.Release(Key.Right);
        BoxCollider branch = m_level.m_LevelPlatform.Object.GetBelow<BoxCollider>("Hidden")!;
        Assert.That(branch.Object.IsActive, Is.False);
        m_game.Press(Key.Up);
        m_game.StepUntil(() => branch.Object.IsActive);
        m_game.Step(60);
        m_game.Press(Key.Up);
        m_game.StepUntil(() => Place.Y > 2.9f && Hero.IsRealOnGround());
    }

    /// <summary>Else the way would never open: nobody gets at them there.</summary>
    [Test]
    public void WhoFallsIntoThornsDies()
    {
        Open("<Thorns at=\"14,0\" size=\"4,0.5\" offset=\"2,0.25\"/><ShortcutVirus name=\"Fallen\" at=\"16,2\"/>");
        m_game.StepUntil(() => !m_level.m_activeList.Exists(enemy => enemy.Object.Name == "Fallen"), 20f);
        Assert.That(m_level.m_stats.m_amountEnemiesKill, Is.EqualTo(1));
    }

    [Test]
    public void ASecretRoomCountsOnce()
    {
        Open("<SecretExit at=\"8,0\"/><SecretDoor at=\"9,0\"/>");
        for (int times = 0; times < 2; times++)
        {
            m_game.Hold(Key.Right);
            m_game.StepUntil(() => Place.X > 11f);
            m_game.Release(Key.Right);
            Assert.That(m_level.IsEnterSecretArea(), Is.True);
            m_game.Hold(Key.Left);
            m_game.StepUntil(() => Place.X < 6f);
            m_game.Release(Key.Left);
            Assert.That(m_level.IsEnterSecretArea(), Is.False);
        }
        Assert.That(m_level.m_stats.m_amountAreaSecret, Is.EqualTo(1));
    }

    /// <summary>Else its music would never end: he has a look and turns round, or he jumps out.</summary>
    /// <param name="inside">Units from the door.</param>
    [TestCase(0f, false)]
    [TestCase(1f, true)]
    [TestCase(2f, true)]
    [TestCase(3f, true)]
    public void HeAlwaysLeavesASecretRoom(float inside, bool jumps)
    {
        m_game = HeadlessGame.OpenLevel("<Level><Segment><Run n=\"8\"/><Attic/><Meet who=\"ShortcutVirus\"/><Out/></Segment></Level>");
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Hero.Object.Position = new Vector3(12.5f, 6f, Hero.Object.Position.Z);    // just inside
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => m_level.IsEnterSecretArea());
        float door = Place.X;
        m_game.StepUntil(() => Place.X >= door + inside);
        m_game.Release(Key.Right);
        m_game.Hold(Key.Left);
        if (jumps) m_game.Hold(Key.Up);
        m_game.StepUntil(() => Place.X < 11f);
        Assert.That(m_level.IsEnterSecretArea(), Is.False);
    }

    /// <summary>A flat floor with these things; he stands at 6 and looks to the right.</summary>
    /// <param name="height">Where he comes in.</param>
    private void Open(string things, float height = 0f)
    {
        m_game = HeadlessGame.OpenLevel($"""
            <Object>
              <LevelPlatform rootPlatforms="A"/>
              <Object name="A">
                <RootPlatform normalTiled="Ground"/>
                <Ground limitLeft="0" limitRight="40" size="40,4" offset="20,-2"/>
                <Marker at="0.5,0" point="Begin"/> <Marker at="6,{height}" point="PlayerPosition"/> <Marker at="39,0" point="End"/>
                <ShortcutVirus at="30,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>
                {things}
              </Object>
            </Object>
            """);
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive);
        if (height == 0f) m_game.StepUntil(() => Hero.IsRealOnGround() && Hero.m_skelHanlder.IsState(PlayerSkel.State.Idle));
    }
}
