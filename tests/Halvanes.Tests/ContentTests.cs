namespace Halvanes.Tests;

public class ContentTests
{
    /// <summary>Every template, record and puppet is read. All that is wrong stands in the message, as a compiler would say it.</summary>
    [Test]
    public void AllFilesAreSound()
    {
        using HeadlessGame game = new();
        Assert.That(string.Join("\n", game.World.Content.Check()), Is.Empty);
    }
}
