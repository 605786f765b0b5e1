using System.Linq;
using System.Text.RegularExpressions;

namespace Halvanes.Tests;

/// <summary>What a level must keep to, or a run gets stuck, unfair or dull. All files are read, and each fault tells its place.</summary>
public class LevelRuleTests
{
    /// <summary>The level that shows a kind of enemy for the first time.</summary>
    private static readonly Dictionary<string, string> FIRST_SEEN = new()
    {
        ["ShortcutVirus"] = "1-1", ["Bug"] = "1-1", ["BigShortcutVirus"] = "1-3", ["Spyware"] = "1-5",
        ["Adware"] = "2-1", ["Trojan"] = "2-2", ["Warhorse"] = "2-3", ["KeyLogger"] = "2-5", ["TrojanGunner"] = "2-6",
        ["PlugWorm"] = "3-1", ["Watchdog"] = "3-2", ["BigSpyware"] = "3-3", ["HammerWorm"] = "3-5",
        ["ShySpyware"] = "4-1", ["SpaceHacker"] = "4-2", ["FilingCabinet"] = "4-3", ["ShieldTrojan"] = "4-5", ["TrojanTank"] = "4-6",
        ["ClingySpyware"] = "5-1", ["MacroVirus"] = "5-2", ["CableDrum"] = "5-3", ["LooseRocket"] = "5-5",
        ["RocketWorm"] = "6-1", ["TrojanRam"] = "6-2", ["CrownedWorm"] = "6-3", ["RockingHorse"] = "6-6",
        ["BlackHat"] = "7-1", ["BlackHatLens"] = "7-1", ["BlackHatPistol"] = "7-1", ["BlackHatBoxes"] = "7-1",
    };

    /// <summary>They sit on the diamonds.</summary>
    private static readonly string[] GUARDIANS = ["BigShortcutVirus", "Warhorse", "BigSpyware", "FilingCabinet", "CableDrum", "CrownedWorm"];

    /// <summary>Whoever mistypes something is told where.</summary>
    [TestCase("""<Wave who="Bug@x"/>""")]
    [TestCase("""<Room name="Shelff" who="Bug"/>""")]
    [TestCase("""<Floor at="0,0" n="4" height="x"/>""")]
    public void ASlipIsToldWithItsPlace(string beat) =>
        Assert.That(() => LevelFile.Of($"<Level><Segment><Run n=\"30\"/>\n{beat}</Segment></Level>"), Throws.TypeOf<ContentException>().With.Property("Place").EqualTo(new Place("content/levels/test.xml", 2, 2)));

    [Test]
    public void SegmentsFollowEachOther() => LevelFile.All((level, faults) =>
    {
        float end = 0f;
        foreach (LevelFile.Segment segment in level.Segments)
        {
            if (segment.Left != end) faults.Add($"{segment.Place}: it begins at {segment.Left}, but the one before ends at {end}");
            float width = segment.Right - segment.Left;
            if (width is < 24f or > 60f) faults.Add($"{segment.Place}: a segment is 24 to 60 wide, this one {width}");
            end = segment.Right;
        }
        foreach (LevelFile.Thing thing in level.Things.Where(thing => thing.At.Y < -7f && !thing.Segment.Things.Exists(other => other.Kind == "NullcoinTable"))) faults.Add($"{thing.Place}: nothing lies below -7");
    });

    /// <summary>Else the camera's two limits fight, or the way never opens.</summary>
    [Test]
    public void EachGateHasRoomAndAllItsEnemiesBeforeIt() => LevelFile.All((level, faults) =>
    {
        float begin = level.Markers("Begin").First().At.X;
        if (begin != 0.5f) faults.Add($"{level.Written.Place}: the level begins at 0.5, not at {begin}");
        List<LevelFile.Thing> gates = [.. level.Markers("End")];
        if (gates.Count == 0 || gates[^1].Segment != level.Segments[^1]) faults.Add($"{level.Written.Place}: the last segment needs a gate");
        foreach (LevelFile.Thing gate in gates)
        {
            if (gate.At.X - begin < 21f) faults.Add($"{gate.Place}: a gate is at least 21 right of the level's begin");
            if (gate.At.X != gate.Segment.Right - 1f) faults.Add($"{gate.Place}: a gate is 1 before its segment's end");
            foreach (LevelFile.Thing enemy in gate.Segment.Things.Where(thing => thing.IsEnemy && thing.At.X > gate.At.X - 2f)) faults.Add($"{enemy.Place}: {enemy.Kind} stands at the edge where the picture stops, or behind it");
        }
    });

    [Test]
    public void TheWayHomeIsBeforeTheLastGate() => LevelFile.All((level, faults) =>
    {
        LevelFile.Thing home = level.Markers("Outro").Single(), gate = level.Markers("End").Last();
        if (home.Segment != level.Segments[^1] || home.At.X >= gate.At.X) faults.Add($"{home.Place}: the way home is in the last segment, left of its gate");
        if (home.At.Y - level.FloorAt(home.At.X) is < 0f or > 1f) faults.Add($"{home.Place}: the way home is at most 1 above the floor");
    });

    [Test]
    public void SpeechesExistAndDisturbNoFight() => LevelFile.All((level, faults) =>
    {
        const float NEAR = 8f, FAR = 15f;
        using HeadlessGame game = new();
        theLocalizer.Initialize();
        foreach (LevelFile.Thing speech in level.Things.Where(thing => thing.Kind is "Speech" or "Lesson"))
        {
            string name = speech["name"];
            if (name == "MEET_6_4") continue;    // he says nothing
            if (theLocalizer.GetText(name).Length == 0 && theLocalizer.GetText(name + "_0").Length == 0) faults.Add($"{speech.Place}: there is no text \"{name}\"");
            if (speech.Kind == "Speech" && speech.Segment == level.Segments[^1] && !level.HasBoss) faults.Add($"{speech.Place}: in the last segment only a boss speaks");
            foreach (LevelFile.Thing enemy in level.Enemies.Where(enemy => speech.Kind == "Speech" && enemy.Segment.Right > speech.Segment.Left))
            {
                float room = enemy.IsSecret || enemy.Kind is "ShortcutVirus" or "Bug" ? NEAR : FAR;    // others shoot, or run
                if (enemy.At.X > speech.At.X - NEAR && enemy.At.X < speech.At.X + room) faults.Add($"{enemy.Place}: {enemy.Kind} disturbs whoever reads: it stands less than {room} behind a speech");
            }
        }
    });

    /// <summary>A speech names the level where one sees what it speaks of. Nobody speaks in 6-4.</summary>
    [Test]
    public void EverySpeechStandsInItsLevel()
    {
        List<string> said = [];
        LevelFile.All((level, faults) =>
        {
            foreach (LevelFile.Thing speech in level.Things.Where(thing => thing["name"].StartsWith("SAY_", StringComparison.Ordinal) && thing["name"] != "SAY_SECRET"))
            {
                said.Add(speech["name"]);
                if (speech["name"] != $"SAY_{level.Name.Replace('-', '_')}") faults.Add($"{speech.Place}: {speech["name"]} belongs to another level");
                if (level.Name == "6-4") faults.Add($"{speech.Place}: nobody speaks here");
            }
        });
        string texts = File.ReadAllText(Path.Combine(Snapshot.PROJECT, "content", "texts", "Text", "Eng", "TutorialSpeech.txt"));
        Assert.That(said, Is.EquivalentTo(Regex.Matches(texts, @"^\s*(SAY_\d_\d)_0\b", RegexOptions.Multiline).Select(static match => match.Groups[1].Value)));
        Assert.That(texts, Does.Not.Contain("MEET_6_4").And.Not.Contain("WIN_6_4"));
    }

    [Test]
    public void CheckPointsAreQuiet() => LevelFile.All((level, faults) =>
    {
        foreach (LevelFile.Thing post in level.Markers("CheckPoint"))
        {
            if (!post.Segment.Things.Exists(thing => thing["point"] == "PlayerPosition")) faults.Add($"{post.Place}: a check point needs a place for the hero");
            for (float x = post.At.X - 2f; x < post.At.X + 4f; x += 0.5f)
                if (level.FloorAt(x) != level.FloorAt(post.At.X)) faults.Add($"{post.Place}: a check point needs a flat floor");
        }
    });

    /// <summary>The jump is 3.8 high and 4.7 far, and nobody climbs more than a pit.</summary>
    [Test]
    public void TheRoadCanBeWalked() => LevelFile.All(CheckRoad);

    /// <summary>The beats of all maps, and what no jump could pass.</summary>
    [TestCase("", false)]
    [TestCase("<Gap n=\"6\"/>", true)]
    [TestCase("<Step n=\"5\"/>", true)]
    [TestCase("<Ghost n=\"1\"/><Gap n=\"4\"/><Gap n=\"4\"/>", false)]
    [TestCase("<Ghost n=\"1\"/><Gap n=\"6\"/>", true)]
    public void MachinesHelpOnlyWhereTheyAre(string more, bool isFault)
    {
        List<string> faults = [];
        CheckRoad(more.Length == 0 ? LevelFile.Read("Traps") : LevelFile.Of($"<Level><Segment><Run n=\"8\"/>{more}<Run n=\"8\"/></Segment></Level>"), faults);
        Assert.That(faults, isFault ? Is.Not.Empty : Is.Empty);
    }

    private static void CheckRoad(LevelFile level, List<string> faults)
    {
        const float GRID = 0.25f, FLOOR = 3f, FRONT = 8f, KERB = 0.5f;    // units; of a machine that carries him, of a shop window, and of a low belt
        float end = level.Segments[^1].Right, line = level.FloorAt(GRID / 2f), pit = 0f;
        LevelFile.Thing[] lifts = [.. level.Things.Where(thing => thing.Kind is "Lift" or "GoodsLift" or "Ferry" or "Boat" or "Tray" or "Wagon" or "Present" or "Suitcase" or "Train" or "Cloud" or "GhostTrain" or "Carriage" or "Parcel" or "Ride" or "TeaTrolley")];
        LevelFile.Thing[] signs = [.. level.Things.Where(thing => thing.Kind is "ShopSign" or "SignLetter" or "ShopFront" or "Digit" or "HiddenFloor" or "CastleFloor")];
        float[] floors = [.. signs.Concat(level.Things.Where(thing => thing.Kind is "Scale" or "Umbrella" or "GoodsScale" or "SpringPad" or "Bed" or "Chimney")).Select(thing => thing.At.X)];
        float[] fronts = [.. level.Things.Where(thing => thing.Kind is "ShopFront" or "Belt").Select(thing => thing.At.X)];
        float[] springs = [.. level.Things.Where(thing => thing.Kind == "SpringPad").Select(thing => thing.At.X)];
        float[] presses = [.. level.Things.Where(thing => thing.Kind == "Press").Select(thing => thing.At.X)];    // one rides on their backs
        LevelFile.Thing[] branches = [.. level.Things.Where(thing => thing.Kind is "Branch" or "Beam")];    // also a floor of a house
        float[] boxes = [.. level.Things.Where(thing => thing.Kind == "BlackHatBoxes").Select(thing => thing.At.X)];    // what he throws are steps
        if (line != 0f) faults.Add($"{level.Written.Place}: the road begins at height 0");
        for (float x = GRID / 2f; x < end; x += GRID)
        {
            float floor = level.FloorAt(x);
            bool isPit = level.Things.Exists(thing => thing.Kind == "Thorns" && thing.Left <= x && thing.Right > x && thing.At.Y < line - 1f && thing.At.Y == floor);
            pit = isPit && !floors.Any(middle => MathF.Abs(middle - x) < FLOOR / 2f) && !fronts.Any(middle => MathF.Abs(middle - x) < FRONT / 2f) ? pit + GRID : 0f;
            Place place = level.Segments.First(segment => segment.Right > x).Things.Where(thing => thing.Kind is not ("Block" or "Ground" or "Branch")).MinBy(thing => MathF.Abs(thing.At.X - x))!.Place;
            if (isPit && line - floor is < Road.PIT_DEPTH - KERB or > Road.PIT_DEPTH) faults.Add($"{place}: a pit is 3 deep, this one {line - floor}");
            if (pit == 5f && !lifts.Any(lift => MathF.Abs(lift.At.X - x) < 12f)) faults.Add($"{place}: a pit of 5 can't be jumped");
            if (isPit) continue;
            float step = floor - line;
            bool helped = lifts.Any(lift => MathF.Abs(lift.At.X - x) < (lift.Kind is "GoodsLift" or "Ride" ? 8f : 6f)) || branches.Any(branch => branch.Right >= x - 1f && branch.Left < x && floor - branch.At.Y is >= 0f and <= 3.5f) || (step <= 5f && (springs.Any(pad => x - pad is > 0f and < 3f) || presses.Any(press => x - press is > 0f and < 1.5f)))
                || (step <= 6.5f && boxes.Any(hat => x - hat is > 0f and < 90f));
            bool stairs = signs.Any(sign => MathF.Abs(sign.At.X - x) < 6f && MathF.Abs(MathF.Max(floor, line) - sign.At.Y) <= 6f);
            if (step > 3.5f && !helped && !stairs) faults.Add($"{place}: a step of {step} is too high");
            if (step < -4.5f && !stairs && !level.Things.Exists(thing => thing.Kind == "GoodsScale" && MathF.Abs(thing.At.X - x) < 8f)) faults.Add($"{place}: a drop of {-step} is too deep");
            if (floor < -3f && step != 0f && !branches.Any(branch => branch.Left <= x && branch.Right > x)) faults.Add($"{place}: the road never goes below -3");
            line = floor;
        }
    }

    /// <summary>Who has run past somebody and dropped can get back to him: the gate waits for all of them.</summary>
    [Test]
    public void NobodyIsLeftBehindUpstairs() => LevelFile.All((level, faults) =>
    {
        const float JUMP = 3.6f, SIDE = 0.1f;
        List<LevelFile.Thing> gates = [.. level.Markers("End")];
        float begin = 0f;
        foreach (LevelFile.Thing gate in gates)
        {
            LevelFile.Thing[] foes = [.. level.Enemies.Where(enemy => enemy.At.X > begin && enemy.At.X < gate.At.X && !enemy.MayStay)];
            for (float x = begin + 1f; x < gate.At.X; x += 0.5f)
            {
                float drop = level.FloorAt(x - SIDE) - level.FloorAt(x + SIDE);
                if (drop <= JUMP || level.Things.Exists(thing => thing.Kind is "Lift" or "GoodsLift" or "GoodsScale" or "SpringPad" or "Branch" or "Beam" && MathF.Abs(thing.At.X - x) < 8f)) continue;
                if (foes.FirstOrDefault(enemy => enemy.At.X < x && !enemy.Kind.StartsWith("BlackHat", StringComparison.Ordinal)) is { } left) faults.Add($"{left.Place}: {left.Kind} can be left behind over a drop of {drop}");
            }
            begin = gate.At.X;
        }
    });

    [Test]
    public void BranchesCarryAndLetGo() => LevelFile.All((level, faults) =>
    {
        LevelFile.Thing[] branches = [.. level.Things.Where(thing => thing.Kind == "Branch")];
        foreach (LevelFile.Thing branch in branches)
        {
            if (branch.Size.X < 3f) faults.Add($"{branch.Place}: a branch is at least 3 long");
            foreach (LevelFile.Thing other in branches.Where(other => other != branch && other.Left < branch.Right && branch.Left < other.Right && MathF.Abs(other.At.Y - branch.At.Y) < 3f))
                faults.Add($"{branch.Place}: branches are 3 apart in height");
            bool closedLeft = level.FloorAt(branch.Left - 0.1f) >= branch.At.Y, closedRight = level.FloorAt(branch.Right + 0.1f) >= branch.At.Y;
            if (closedLeft && closedRight) faults.Add($"{branch.Place}: nobody can drop through a branch, so it needs an open end");
        }
        foreach (LevelFile.Thing thing in level.Things.Where(thing => thing.Kind != "Lip" && thing["size"].Length > 0 && MathF.Min(thing.Size.X, thing.Size.Y) < 0.4f)) faults.Add($"{thing.Place}: {thing.Kind} is too thin for rays");
    });

    /// <summary>Whoever plays at a good pace waits 70 seconds for the next heart at most.</summary>
    [Test]
    public void AHeartIsNeverFar() => LevelFile.All((level, faults) =>
    {
        const float LONGEST = 70f;    // seconds
        float end = level.Segments[^1].Right, last = 0f;
        float[] hearts = [.. level.Things.Where(thing => thing.Kind == "HeartCrate").Select(thing => thing.At.X).Order()];
        foreach (float x in hearts.Append(end))
        {
            float seconds = (x - last) / end * level.RoadPar;
            if (seconds > LONGEST) faults.Add($"{level.Written.Place}: from {last:0} to {x:0} there is no heart for {seconds:0} seconds");
            last = x;
        }
    });

    /// <summary>Who changes a floor sees what hangs in the air then.</summary>
    [Test]
    public void WhatStandsHasAFloor() => LevelFile.All((level, faults) =>
    {
        const float LIFT = 3f;    // units: one may also ride
        foreach (LevelFile.Thing thing in level.Things.Where(thing => thing.Kind is "Turret" or "CoinCrate" or "CoinBox" or "HeartCrate" or "GiftCrate"))
            if (!level.Things.Exists(floor => floor != thing && floor.Left <= thing.At.X && (floor.Kind == "Lift" ? floor.At.X + LIFT : floor.Right) >= thing.At.X && MathF.Abs(floor.Top - thing.At.Y) < 0.06f)) faults.Add($"{thing.Place}: {thing.Kind} hangs in the air, at {thing.At}");
    });

    [Test]
    public void CoinsCanBeTaken() => LevelFile.All((level, faults) =>
    {
        float home = level.Markers("Outro").Single().At.X;
        foreach (LevelFile.Thing coin in level.Things.Where(thing => thing.Kind is "PCoin" or "PSilverCoin" or "PGoldCoin"))
        {
            if (level.Solids.Exists(solid => solid.Left < coin.At.X && solid.Right > coin.At.X && solid.Top > coin.At.Y && solid.Top - solid.Size.Y < coin.At.Y)) faults.Add($"{coin.Place}: a coin lies inside the earth");
            if (coin.At.X > home) faults.Add($"{coin.Place}: a coin hangs behind the gate, which takes the hero before he gets it");
        }
    });

    /// <summary>Who finds a weapon wants to use it.</summary>
    [Test]
    public void NoWeaponComesTooLate() => LevelFile.All((level, faults) =>
    {
        foreach (LevelFile.Thing crate in level.Segments[^1].Things.Where(thing => thing.Kind is "WeaponCrate" or "GiftCrate")) faults.Add($"{crate.Place}: a weapon on the way home comes too late");
    });

    [Test]
    public void SecretsAreSecret() => LevelFile.All((level, faults) =>
    {
        LevelFile.Thing[] guards = [.. level.Enemies.Where(enemy => enemy.IsSecret)];
        foreach (LevelFile.Thing guard in guards.Where(guard => !guard.MayStay)) faults.Add($"{guard.Place}: the road must open without {guard.Kind}");
        if (guards.Select(guard => guard.Segment).Distinct().Count() > 1) faults.Add($"{level.Written.Place}: one secret area a level");
        foreach (LevelFile.Thing guard in guards)
            if (!guard.Segment.Things.Exists(thing => thing.Kind == "SecretDoor") || !guard.Segment.Things.Exists(thing => thing.Kind == "SecretExit")) faults.Add($"{guard.Place}: its room needs a way in and out");
        foreach (LevelFile.Thing big in level.Enemies.Where(enemy => GUARDIANS.Contains(enemy.Kind)))
            if (!level.Name.EndsWith("-3", StringComparison.Ordinal) || !big.IsSecret || level.Markers("End").Count(gate => gate.At.X < big.At.X) > 2) faults.Add($"{big.Place}: {big.Kind} only guards the vault of a third level, before its third gate");
    });

    [Test]
    public void EnemiesAreIntroduced() => LevelFile.All((level, faults) =>
    {
        foreach (LevelFile.Thing enemy in level.Enemies)
        {
            if (!FIRST_SEEN.TryGetValue(enemy.Kind, out string? first)) faults.Add($"{enemy.Place}: nobody says in which level {enemy.Kind} is first seen");
            else if (level.Name != "0-0" && string.CompareOrdinal(level.Name, first) < 0) faults.Add($"{enemy.Place}: {enemy.Kind} is first seen in {first}");
        }
        foreach ((string kind, string _) in FIRST_SEEN.Where(pair => pair.Value == level.Name && !GUARDIANS.Contains(pair.Key)))
            if (level.Enemies.FirstOrDefault(enemy => enemy.Kind == kind) is { } newcomer && !level.Written.Children.SelectMany(segment => segment.Children).SelectMany(beat => beat.Children.Prepend(beat)).Any(beat => beat.Name is "Meet" or "Chase" && LevelBuilder.Read(beat)!.Who is [var who] && who == newcomer.Kind))
                faults.Add($"{newcomer.Place}: the first {kind} stands alone in a <Meet>");
    });

    [Test]
    public void FilesAreCalledByTheirLevels() => LevelFile.All((level, faults) =>
    {
        string Number(string name) => level.Written.Attributes.Find(attribute => attribute.Name == name).Value;
        if ($"{int.Parse(Number("mapIndex")) + 1}-{int.Parse(Number("levelIndex")) + 1}" is var name && name != level.Name) faults.Add($"{level.Written.Place}: the file of level {name} is called by it");
    });

    /// <summary>Who has seen one level has not seen the next.</summary>
    [Test]
    public void EachLevelHasALightOfItsOwn()
    {
        Dictionary<string, Place> seen = [];
        LevelFile.All((level, faults) =>
        {
            string Number(string name) => level.Written.Attributes.Find(attribute => attribute.Name == name).Value;
            Element.Attribute light = level.Written.Attributes.Find(attribute => attribute.Name == "light");
            if (light.Value is null) faults.Add($"{level.Written.Place}: the level has no light");
            else if (Light.Of(int.Parse(Number("mapIndex")), int.Parse(Number("levelIndex"))).Name != light.Value) faults.Add($"{light.Place}: pages before and after this level stand in another light");
            else if (!seen.TryAdd(light.Value, light.Place)) faults.Add($"{light.Place}: the light \"{light.Value}\" shines at {seen[light.Value]}");
        });
    }

    /// <summary>The first moments belong to the player; so does a rest.</summary>
    [Test]
    public void NobodyWaitsAtQuietPlaces() => LevelFile.All((level, faults) =>
    {
        foreach (LevelFile.Thing quiet in level.Markers("PlayerPosition"))
            foreach (LevelFile.Thing enemy in level.Enemies.Where(enemy => !enemy.IsSecret && MathF.Abs(enemy.At.X - quiet.At.X) < 8f)) faults.Add($"{enemy.Place}: {enemy.Kind} stands within 8 of a place where a run begins");
    });

    [Test]
    public void AfterAHardBeatComesABreath() => LevelFile.All((level, faults) =>
    {
        int before = 0;
        foreach (Element segment in level.Written.Children)
        {
            foreach ((Element element, Beat? beat) in LevelFile.Beats(segment))
            {
                if (beat is null or SayBeat or LessonBeat) continue;
                if (before >= 4 && beat.Difficulty > 1) faults.Add($"{element.Place}: <{element.Name}> follows a hard beat: first a breath");
                before = beat.Difficulty;
            }
        }
    });
}
