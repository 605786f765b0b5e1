using System.Linq;
using System.Text.RegularExpressions;
using Facebook;

namespace Halvanes.Tests;

public sealed partial class TextTests
{
    [Test]
    public void TheTablesAreThereAndLaterTextsWin()
    {
        using HeadlessGame game = new();
        Assert.That(theLocalizer.GetText("MB_YES"), Is.Not.Empty);
        Assert.That(theLocalizer.GetText("TIP_001"), Is.Not.Empty);
        Assert.That(theLocalizer.GetText("NOBODY_WROTE_THIS"), Is.Empty);

        theLocalizer.Instance.AddText("MB_YES", "one\\ntwo");
        Assert.That(theLocalizer.GetText("MB_YES"), Is.EqualTo("one\ntwo"));
    }

    [Test]
    public void AWrongPlaceInATextStopsNothing()
    {
        using HeadlessGame game = new() { ExpectsProblems = true };
        theLocalizer.Instance.AddText("PRICE", "{0} of {1} coins");
        Assert.That(theLocalizer.Format("PRICE", 3, 4.5f), Is.EqualTo("3 of 4.5 coins"));
        Assert.That(theLocalizer.Format("PRICE", 3), Is.EqualTo("{0} of {1} coins"));
        Assert.That(game.Problems, Has.Count.EqualTo(1));
    }

    /// <summary>Nobody is sent to a key that he doesn't have: whatever names one has a second text, ID_TOUCH.</summary>
    [Test]
    public void FingersReadOfNoKeys()
    {
        using HeadlessGame game = new();
        foreach (string table in Directory.GetFiles(Path.Combine(Snapshot.PROJECT, "content", "texts", "Text", "Eng")))
        {
            string text = File.ReadAllText(table);
            foreach (Match line in KeyName().Matches(text))
            {
                string id = line.Groups[1].Value;
                Assert.That(text, Does.Contain($"\n{id}_TOUCH \""), id);
                Assert.That(id, Does.Not.EndWith("_TOUCH"));
            }
        }
        Assert.That(theLocalizer.GetText("TIP_011"), Does.Contain("Press B"));
        game.World.Create("cap").Add<KeyCap>();    // it looks who plays
        game.Touch(default);
        Assert.That(theLocalizer.GetText("TIP_011"), Does.Not.Contain("Press B"));
    }

    [GeneratedRegex("^(\\w+) \"[^\"]*(?:[Pp]ress [A-Z]\\b|[Kk]ey [A-Z]\\b|keyboard|\\b(?:SPACE|ESC|ENTER|Escape|Space)\\b)", RegexOptions.Multiline)]
    private static partial Regex KeyName();

    /// <summary>Beside it is a button.</summary>
    [TestCase("Vuz", "Vuz sent you a key")]
    [TestCase("Maximilian Schneider", null)]
    [TestCase("WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW", null)]
    public void ALettersTitleKeepsToItsRoom(string name, string? title)
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object fill=\"Both\"><Canvas/> <LetterRow/></Object>");
        UIFBMessageButton letter = game.Find<UIFBMessageButton>()!;
        letter.SetMessageType(new RequestMessage { fromName = name, message = "FB_SEND_LIFE" });
        Assert.That(letter.m_titleText.Measured.X, Is.LessThanOrEqualTo(letter.m_titleText.Object.Get<Area>()!.Size.X));
        Assert.That(letter.m_titleText.Text, title == null ? Does.EndWith("... sent you a key") : Is.EqualTo(title));
    }

    [Test]
    public void EveryLevelAndKeeperHasAName()
    {
        using HeadlessGame game = new();
        string[] names = [.. MapCfg.ALL.SelectMany((_, map) => Enumerable.Range(0, map < 6 ? 8 : 1).Select(level => new LevelInfo(0, map, level).GetName()))];
        Assert.That(names, Has.Length.EqualTo(49).And.Unique.And.None.Empty.And.Contain("Clocking Off"));
        Assert.That(LevelInfo.Arena.GetName(), Is.Empty);
        Assert.That(Enumerable.Range(0, (int)BossType.Count).Select(static keeper => theLocalizer.GetText($"KEEPER_{keeper}")), Is.Unique.And.None.Empty);
    }

    [Test]
    public void LabelsHoldIdsAndShowTexts()
    {
        using HeadlessGame game = new();
        SceneObject yes = game.World.Create("yes");
        yes.SetActive(false);
        Label label = yes.Add<Label>();
        label.Text = "MB_YES";
        yes.Add<RichTextLocalize>();
        yes.SetActive(true);
        string shown = theLocalizer.GetText("MB_YES");
        Assert.That(label.Text, Is.EqualTo(shown));
        label.Text = "changed";
        yes.SetActive(false);
        yes.SetActive(true);
        Assert.That(label.Text, Is.EqualTo(shown));
    }
}
