using System.Linq;

namespace Halvanes.Tests;

public sealed class TagTextTests
{
    [TestCase("MENU_PLAY \"Play now\" # a button", "MENU_PLAY|Play now")]
    [TestCase("A \"# is no // comment here\" 'nor \" here'", "A|# is no // comment here|nor \" here")]
    [TestCase("A b//c", "A|b")]
    [TestCase("A [1 2 3] (4, 5)", "A|[1 2 3]|(4, 5)")]
    [TestCase("A \"one\"two", "A|one|two")]
    [TestCase("A \"never closed", "A|never closed")]
    [TestCase("A", "A")]
    public void ALineIsANameAndItsArguments(string line, string parts)
    {
        KVO.TagFile file = new();
        Assert.That(file.LoadFromData($"Table\n{{\n{line}\n}}\nignored"), Is.Zero);
        KVO.TagLine read = file.m_root.m_lines.Single();
        Assert.That(string.Join('|', [read.m_name, .. read.m_tags]), Is.EqualTo(parts));
    }

    [Test]
    public void BlocksNestAndTheEndClosesThemAll()
    {
        KVO.TagFile file = new();
        Assert.That(file.LoadFromData("Root attribute\n# note\n\n{\n One 1\n Inner\n {\n  Two 2\n }\n One 3\n Last\n {\n Four 4"), Is.Zero);
        Assert.That(file.m_root.m_attribute, Is.EqualTo("attribute"));
        Assert.That(file.m_root.m_nodes.Select(node => node.m_name), Is.EqualTo(["One", "Inner", "One", "Last"]));
        Assert.That(file.m_root.m_dirs.Select(block => block.m_lines.Single().ToString()), Is.EqualTo(["Two 2", "Four 4"]));
    }

    [TestCase("", TestName = "Empty")]
    [TestCase("\nRoot\n{", TestName = "Blank line first")]
    [TestCase("Root\nnothing", TestName = "No block")]
    [TestCase("Root\n{\n One two three\n {\n }\n}", TestName = "Three words before a block")]
    public void AFaultyTextIsRefused(string text) => Assert.That(new KVO.TagFile().LoadFromData(text), Is.EqualTo(1));

    /// <summary>Lists may come from outside: ten thousand open blocks once ended the process.</summary>
    [Test]
    public void DepthHasALimit()
    {
        Assert.That(new KVO.TagFile().LoadFromData(Nested(64)), Is.Zero);
        Assert.That(new KVO.TagFile().LoadFromData(Nested(10000)), Is.EqualTo(1));
    }

    private static string Nested(int blocks) => string.Concat(Enumerable.Repeat("a\n{\n", blocks));
}
