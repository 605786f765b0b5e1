namespace Halvanes.Tests;

/// <summary>The place to look at enemies.</summary>
public class ZooTests
{
    [Test]
    public void ItsButtonOpensTheNextRoom()
    {
        using HeadlessGame game = HeadlessGame.Open("ZooScene");
        game.StepUntil(() => game.Find<Player>() is { } hero && hero.IsRealOnGround());
        Assert.That(game.Find<Enemy>()!.Desc.Name, Is.EqualTo("ShortcutVirus"));
        game.Click("Next");
        game.StepUntil(() => game.Find<Enemy>()?.Desc.Name == "BigShortcutVirus");
    }
}
