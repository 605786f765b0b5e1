namespace Halvanes.Tests;

/// <summary>Whatever is pressed, the game goes on, and there is a way back.</summary>
public sealed class ChildTests
{
    private const int VISIT = 120;            // seconds until it is called home

    [TestCase(1, 10)]
    [TestCase(2, 60, Explicit = true)]
    public void AChildBreaksNothing(int seed, int minutes)
    {
        using HeadlessGame game = new();
        game.World.Scenes.Load("LoadingScene");
        Child child = new(game, seed);
        for (int visit = 0; visit < minutes * 60 / VISIT; visit++)
        {
            child.Play(VISIT);
            string before = $"{game.World.Scenes.Active}, {string.Join(" ", UIHandler.I?.ActivedMenus.ConvertAll(page => page.Object.Name) ?? [])}";
            game.Picture().Save($"/tmp/bot/child-{seed}-{visit:000}.png");
            Assert.That(child.GoHome(), Is.True, () => { game.Picture().Save("/tmp/bot/child-stuck.png"); return $"no way home from {before}"; });
            List<Component> all = [];
            game.World.FindAll(all);
            File.AppendAllText("/tmp/bot/child", $"{seed} {visit} {before} objects {all.Count} memory {GC.GetTotalMemory(true) >> 10} K\n");
        }
    }
}
