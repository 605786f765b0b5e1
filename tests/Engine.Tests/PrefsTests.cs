namespace Halvanes.Tests;

public sealed class PrefsTests
{
    private HeadlessGame m_game = null!;

    private string File => Path.Combine(m_game.World.Devices.DataFolder, "settings.txt");

    [SetUp]
    public void OpenGame() => m_game = new HeadlessGame();

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    [Test]
    public void WhatIsSavedIsThereAtTheNextStart()
    {
        Prefs prefs = m_game.World.Prefs;
        prefs.Set("music", 0);
        prefs.Set("volume", -0.1f);
        prefs.Set("a=b\n", "50 % = \u00e9\r\n");
        prefs.Save();
        prefs.Set("unsaved", 1);

        using World next = new(GameSetup.Create(), m_game);
        Assert.That(next.Prefs.Int("music", 1), Is.Zero);
        Assert.That(next.Prefs.Float("volume"), Is.EqualTo(-0.1f));
        Assert.That(next.Prefs.Text("a=b\n"), Is.EqualTo("50 % = \u00e9\r\n"));
        Assert.That(next.Prefs.Int("unsaved", 7), Is.EqualTo(7));
        Assert.That(next.Prefs.Int("volume", 7), Is.EqualTo(7));
    }

    [Test]
    public void ADamagedFileIsKeptAsideAndTold()
    {
        System.IO.File.WriteAllText(File, "music=0\n\0\0\0\0");
        Assert.That(m_game.World.Prefs.Int("music", 1), Is.EqualTo(1));
        Assert.That(m_game.Problems, Has.One.Contains("settings.txt.bad"));
        m_game.World.Prefs.Save();
        Assert.That(System.IO.File.ReadAllText(File + ".bad"), Does.StartWith("music=0"));
    }

    [TestCase(null), TestCase(""), TestCase("musi")]
    public void OneThatIsLostCostsOnlyTheLastChange(string? damage)
    {
        Prefs prefs = m_game.World.Prefs;
        prefs.Set("name", "Ada");
        prefs.Save();
        prefs.Set("music", 0);
        prefs.Save();
        if (damage == null) System.IO.File.Delete(File);
        else System.IO.File.WriteAllText(File, damage);

        using World next = new(GameSetup.Create(), m_game);
        Assert.That(next.Prefs.Text("name"), Is.EqualTo("Ada"));
    }

    [Test]
    public void WhereNothingCanBeWrittenTheGameGoesOnAndSaysSoOnce()
    {
        Directory.CreateDirectory(File + ".new");    // in the way
        m_game.World.Prefs.Set("music", 0);
        m_game.World.Prefs.Save();
        m_game.World.Prefs.Save();
        Assert.That(m_game.World.Prefs.Int("music", 1), Is.Zero);
        Assert.That(m_game.Problems, Has.One.Contains("not saved"));

        Directory.Delete(File + ".new");
        m_game.World.Prefs.Save();
        Assert.That(System.IO.File.ReadAllText(File), Does.Contain("music=0"), "it is still to be saved");
    }

    /// <summary>A disk can be busy for seconds.</summary>
    [Test]
    public void NobodyWaitsForTheDiskUntilTheGameEnds()
    {
        using ManualResetEventSlim disk = new();
        using World world = new(GameSetup.Create(), m_game);
        PlayerFile file = new(world, "slow.txt");
        string path = Path.Combine(m_game.DataFolder, "slow.txt");
        file.Write(() =>
        {
            disk.Wait();
            return "first";
        });
        for (int i = 0; i < 100; i++) file.Write(() => "last");
        Assert.That(System.IO.File.Exists(path), Is.False);
        disk.Set();
        world.Dispose();
        Assert.That(System.IO.File.ReadAllText(path), Is.EqualTo("last"));
    }

    /// <summary>Every start sets the switches as they are.</summary>
    [Test]
    public void WhatHasNotChangedIsNotWrittenAgain()
    {
        Prefs prefs = m_game.World.Prefs;
        prefs.Set("music", 0);
        prefs.Save();
        System.IO.File.Delete(File);
        prefs.Set("music", 0);
        prefs.Save();
        Assert.That(System.IO.File.Exists(File), Is.False);
        prefs.Set("music", 1);
        prefs.Save();
        Assert.That(System.IO.File.Exists(File), Is.True);
    }
}
