using System.Linq;
using System.Numerics;
using Halvanes.Desktop;
using Halvanes.Tests;

// Paints clips step by step into artifacts/clips/ and tells when their events come. docs/motion.md says what to look for.
if (args.Length < 2)
{
    Console.WriteLine("Clips PUPPET CLIP... [skin=girl] [every=2] [pace=1.5]    The clips follow each other; \"every\" shows each second step.");
    return 1;
}
string puppet = args[0];
string[] clips = [.. args[1..].Where(word => !word.Contains('='))];
string Setting(string name, string or) => args.FirstOrDefault(word => word.StartsWith(name + '=', StringComparison.Ordinal))?[(name.Length + 1)..] ?? or;

using HeadlessGame game = new();
SceneObject camera = game.World.Create("Camera");
Camera view = camera.Add<Camera>();
view.ViewAngle = 0f;

// Once through: how long it is, and how much room it needs.
int steps = 0;
Bounds room = new(Vector2.Zero, Vector2.Zero);
Puppet first = Start(Vector2.Zero);
first.Event += (playing, due) => Console.WriteLine($"{playing.Clip} {playing.Time * 60f:0}: {due.Name} {due.Int} {due.Text}");
for (; first.Current is not { IsDone: true } last || last.Clip != clips[^1]; steps++)
{
    DrawList list = game.World.Step();
    foreach (Corner corner in list.Corners.AsSpan(0, list.Quads * 4))
    {
        Vector2 place = new(corner.Place.X, corner.Place.Y);
        room = new Bounds(Vector2.Min(room.Min, place), Vector2.Max(room.Max, place));
    }
}
game.World.Destroy(first.Object);

// A figure for each picture. The first to start has come farthest, so it stands at the end.
int every = int.Parse(Setting("every", "2"));
int count = (steps + every - 1) / every;
Vector2 cell = room.Max - room.Min, screen = game.World.Screen.Size;
int columns = Enumerable.Range(1, count).MaxBy(wide => MathF.Min(screen.X / (wide * cell.X), screen.Y / ((count + wide - 1) / wide * cell.Y)));
Vector2 whole = cell * new Vector2(columns, (count + columns - 1) / columns);
view.FlatHeight = MathF.Max(whole.Y, whole.X * screen.Y / screen.X);
camera.Position = new Vector3(room.Min.X + whole.X / 2f, room.Max.Y - whole.Y / 2f, -10f);
Picture sky = game.World.Create("Sky", camera).Add<Picture>();
sky.Sprite = game.World.Content.Sprite("scenery-1/sky");
sky.Size = new Vector2(view.FlatHeight * 3f);
sky.Order = -1;
for (int i = count - 1; i >= 0; i--)
{
    Start(new Vector2(i % columns, -(i / columns)) * cell);
    if (i > 0) game.Step(every);
}
string file = Path.Combine(Directory.CreateDirectory("artifacts/clips").FullName, $"{puppet}-{clips[0]}.png");
Studio.Save(Studio.Paint(game.World.Step(), game.World.Content), file);
Console.WriteLine($"{steps} steps, each {every}. of them from left to right: {file}");
return 0;

Puppet Start(Vector2 place)
{
    Puppet figure = game.World.Create(puppet).Add<Puppet>();
    figure.Object.Position = new Vector3(place, 0f);
    figure.Data = game.World.Content.Puppet(puppet) ?? throw new FileNotFoundException($"There is no puppet \"{puppet}\". Is it baked?");
    figure.Skin = Setting("skin", "");
    figure.TimeScale = float.Parse(Setting("pace", "1"));
    figure.Play(clips[0]);
    foreach (string clip in clips.AsSpan(1)) figure.Queue(clip);
    return figure;
}
