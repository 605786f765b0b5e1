using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

public sealed class EffectTests
{
    private const int COLUMNS = 8;

    /// <summary>All side by side: each shows something at once, and ends when it is told to.</summary>
    [TestCase(3)]
    [TestCase(8)]
    public void EffectsAreBigAtOnceAndGoAway(int step)
    {
        using HeadlessGame game = new();
        Camera camera = game.World.Create("camera").Add<Camera>();
        camera.ViewAngle = 0f;
        camera.FlatHeight = 24f;
        camera.Object.Position = new Vector3(0f, 0f, -10f);
        Picture back = game.World.Create("back", camera.Object).Add<Picture>();
        back.Sprite = game.World.Content.Sprite("ui/white");
        back.Size = new Vector2(44f);
        back.Colour = new Colour(0x86, 0xC4, 0xB2);

        List<EntityEffect> effects = [];
        string[] files = Directory.GetFiles(Path.Combine(Snapshot.PROJECT, "content", "objects", "effects"));
        foreach (string name in files.Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal))
        {
            EntityEffect effect = game.World.Content.Template(name)!.Create(active: false).Get<EntityEffect>()!;
            Vector2 place = new(effects.Count % COLUMNS - (COLUMNS - 1) / 2f, 2.5f - effects.Count / COLUMNS);
            effect.Play(new Vector3(place * new Vector2(5f, 4f), 0f));
            effects.Add(effect);
        }
        game.Step(step);
        Assert.That(game.Picture().DifferenceTo("effects-" + step), Is.Null);

        game.Step(30);
        effects.ForEach(effect => effect.Stop(false));
        game.StepUntil(() => effects.TrueForAll(effect => !effect.Object.IsActive), limit: 1.1f);
    }
}
