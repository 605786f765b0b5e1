using System.Globalization;
using System.Linq;
using System.Xml.Linq;

// Films or plays the game without a window: it waits until somebody has looked at the picture and says what to press next.
//   dotnet run -c Release --project tests/Film -- OUT WHERE EVERY [ACTION...]
//     OUT       folder for the pictures, named after their step; "map.png" joins them to contact sheets of twelve: map-1.png, map-2.png
//     WHERE     a level's file ("1-1"), its road from the fourth segment on ("1-1:4", "Arena:4"), a keeper ("Doge:3-8"), a scene ("HomeScene"), or "start" for the first start of all
//     EVERY     steps (1/60 s) between two pictures; 0: only where an action "shot" asks
//     Right:60        holds a key for 60 steps        Right+Space:10   two at once
//     hold:Right      holds it until "let:Right"
//     click:Name      clicks the object of that name  at:640,360       clicks there (pixels of 1136 x 640, y from the top)
//     thumb:1:180,564 finger 1 goes down there, or slides there     lift:1    it goes up
//     wait:60         waits                           shot             one picture
//     bot:600         the bot plays for 600 steps     skip:600         the same, unseen
//     person:600      somebody plays who sees late and errs (Person.cs)
//     until:120       the bot plays until the hero is 120 from the start
//     attack:Bite     the keeper does that now: one of his OrderState, also as Bite:3 from 3 units away
//     left:50         the keeper has half of his health left
//     fell:3          he is beaten, with the hero 3 units to his left; -3: to his right
//     film:5          from now on a picture every 5 steps
//     safe            from now on nothing kills the hero
//     coins:500       gives coins                     say              prints place, health, coins, foes
// Without any action it reads them from standard input, a line at a time, and answers each line with its step.
string folder = args[0], where = args[1];
int every = int.Parse(args[2], CultureInfo.InvariantCulture), step = 0;
bool isSafe = false;
bool joins = folder.EndsWith(".png", StringComparison.Ordinal);
List<Snapshot> sheet = [];
int sheets = 0;
Dictionary<int, System.Numerics.Vector2> thumbs = [];
Directory.CreateDirectory(joins ? Path.GetDirectoryName(Path.GetFullPath(folder))! : folder);
using HeadlessGame game = char.IsLetter(where[0]) && where.Split(':') is [string keeper, string home] && home.Contains('-', StringComparison.Ordinal) ? Arena.Fight(keeper, home, store => Purchases.Make(store, home[0] - '1', home[2] == '4')) : where == "start" ? new HeadlessGame() : where.Contains('-', StringComparison.Ordinal) || where.StartsWith("Arena", StringComparison.Ordinal) ? HeadlessGame.OpenLevel(Road(where), Equip) : HeadlessGame.Open(where, store =>
{
    store.GetPlayerData().m_choiceCharacter = false;
    store.SetLevelFinised(new LevelInfo(0, 0, 0));
    store.AddCoins(500, true);
});
game.ExpectsProblems = true;
if (where == "start") game.World.Scenes.Load("LoadingScene");
Bot bot = new(game);
Person person = new(game, Person.ALL[1], 1);
if (args.Length > 3) foreach (string action in args[3..]) Do(action);
else
{
    while (Console.ReadLine() is { } line)
    {
        try
        {
            foreach (string action in line.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Do(action);
        }
        catch (Exception problem) when (problem is InvalidOperationException or ArgumentException)
        {
            Console.WriteLine(problem.Message);
        }
        Shoot();
        Console.WriteLine($"step {step}: {step:00000}.png");
    }
}
Join();
foreach (string problem in game.Problems.Distinct()) Console.WriteLine($"problem: {problem}");

void Do(string action)
{
    string[] parts = action.Split(':');
    int steps = parts.Length > 1 && int.TryParse(parts[1], out int number) ? number : 1;
    switch (parts[0])
    {
        case "bot": Run(steps, bot.Step); bot.Release(); break;
        case "person": Run(steps, person.Step); bot.Release(); break;
        case "skip": for (int i = 0; i < steps; i++) { bot.Step(); step++; } bot.Release(); break;
        case "until": for (int i = 0; i < 36000 && !(Player.I?.Object.Position.X > steps); i++) Run(1, bot.Step); bot.Release(); break;
        case "wait": Run(steps, () => game.Step()); break;
        case "click": game.Click(parts[1]); step += 2; break;
        case "at":
            float[] place = [.. parts[1].Split(',').Select(text => float.Parse(text, CultureInfo.InvariantCulture))];
            System.Numerics.Vector2 pixel = new(place[0], 640f - place[1]);
            game.Point(pixel, false); Run(2, () => game.Step());
            game.Point(pixel, true); Run(3, () => game.Step());
            game.Point(pixel, false); Run(1, () => game.Step());
            break;
        case "thumb": Touch(steps, parts[2], true); break;
        case "lift": Touch(steps, "", false); break;
        case "shot": Shoot(); break;
        case "film": every = steps; break;
        case "hold": game.Hold(Enum.Parse<Key>(parts[1])); break;
        case "let": game.Release(Enum.Parse<Key>(parts[1])); break;
        case "safe": isSafe = true; break;
        case "attack":
            BossEntity boss = game.Boss();
            if (parts.Length > 2) Player.I!.Object.Position = Player.I.Object.Position with { X = boss.Object.Position.X - float.Parse(parts[2], CultureInfo.InvariantCulture) };
            System.Reflection.MethodInfo begin = boss.GetType().GetMethod("Attack")!;
            begin.Invoke(boss, [Enum.Parse(begin.GetParameters()[0].ParameterType, parts[1])]);
            break;
        case "left":
            EntityStat health = game.Boss().m_health;
            health.Init(0f, game.Boss().m_bossHealth, game.Boss().m_bossHealth * steps / 100f);
            Level.I!.m_bossHealthUI!.UpdateHealtBar(health);
            break;
        case "fell":
            Player.I!.Object.Position = Player.I.Object.Position with { X = game.Boss().Object.Position.X - steps };
            game.Boss().TakeDamage(game.Boss().m_bossHealth);
            break;
        case "coins": UserStorageHandler.Instance.AddCoins((uint)steps, true); break;
        case "say":
            if (Player.I is { } hero) Console.WriteLine($"{step}: hero at {hero.Object.Position.X:0.0},{hero.Object.Position.Y:0.0}, health {hero.m_skelHanlder.m_health.m_fCurrValue:0}, coins {UserStorageHandler.Instance.GetCoins()}, down {Level.I?.m_stats.m_amountEnemiesKill}");
            else Console.WriteLine($"{step}: {game.World.Scenes.Active}");
            break;
        default:
            Key[] keys = [.. parts[0].Split('+').Select(Enum.Parse<Key>)];
            foreach (Key key in keys) game.Hold(key);
            Run(steps, () => game.Step());
            foreach (Key key in keys) game.Release(key);
            break;
    }
}

void Touch(int finger, string at, bool down)
{
    if (down)
    {
        float[] place = [.. at.Split(',').Select(text => float.Parse(text, CultureInfo.InvariantCulture))];
        thumbs[finger] = new System.Numerics.Vector2(place[0], 640f - place[1]);
    }
    game.Point(thumbs.GetValueOrDefault(finger), down, finger);
    Run(1, () => game.Step());
}

// What most players have bought by then.
void Equip(UserStorageHandler store)
{
    store.GetPlayerData().m_choiceCharacter = false;
    if (where[0] is >= '1' and <= '9') Purchases.Make(store, where[0] - '1', string.CompareOrdinal(where, 2, "5", 0, 1) < 0);
}

// A level's text without the segments before the wanted one.
string Road(string level)
{
    if (level.Split(':') is not [string name, string first]) return level;
    XElement road = XElement.Load(Path.Combine(Snapshot.PROJECT, "content", "levels", name + ".xml"));
    road.Elements("Segment").Take(int.Parse(first, CultureInfo.InvariantCulture) - 1).Remove();
    return road.ToString();
}

void Run(int steps, Action act)
{
    for (int i = 0; i < steps; i++)
    {
        act();
        if (isSafe && Player.I is { } hero && !hero.IsDeath() && hero.m_skelHanlder.m_health.m_fCurrValue < 50f) hero.AddHealth(50f);
        step++;
        if (every > 0 && step % every == 0) Shoot();
    }
}

void Shoot()
{
    if (!joins)
    {
        game.Picture().Save(Path.Combine(folder, $"{step:00000}.png"));
        return;
    }
    sheet.Add(game.Picture());
    if (sheet.Count == 12) Join();
}

void Join()
{
    if (sheet.Count > 0) Snapshot.SaveSheet(sheet, $"{folder[..^4]}-{++sheets}.png");
    sheet.Clear();
}
