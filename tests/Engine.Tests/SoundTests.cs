using System.Linq;

namespace Halvanes.Tests;

public sealed class SoundTests
{
    private const string CLICK = "event:/ui/Click", ALARM = "event:/ui/Alarm", HUM = "event:/gameplay/Hum", SONG = "event:/gameplay/Music/Short";

    private string m_folder = null!;
    private HeadlessGame m_game = null!;

    /// <summary>A bank with half a second, a loop, and a piece of music of two seconds.</summary>
    [SetUp]
    public void OpenBank()
    {
        m_folder = Directory.CreateTempSubdirectory("bank").FullName;
        Directory.CreateDirectory(Path.Combine(m_folder, "sounds"));
        (string Path, bool Loops, bool IsMusic, int Samples)[] sounds = [("ui/Click", false, false, 24000), ("ui/Alarm", false, false, 24000), ("gameplay/Hum", true, false, 4800), ("gameplay/Music/Short", false, true, 96000)];
        using (BinaryWriter bank = new(File.Create(Path.Combine(m_folder, "sounds", "all.bank"))))
        {
            bank.Write(Recording.BANK);
            bank.Write(0);     // they have nothing in common
            bank.Write(sounds.Length);
            foreach ((string path, bool loops, bool isMusic, int samples) in sounds)
            {
                bank.Write(path);
                bank.Write((byte)1);
                bank.Write(loops);
                bank.Write(isMusic);
                bank.Write(0f);
                bank.Write(0f);
                bank.Write(path == "ui/Alarm");
                bank.Write(samples);
                bank.Write(0L);    // nobody plays it here: no data
                bank.Write(0L);
            }
        }
        m_game = new HeadlessGame(GameSetup.Create() with { ContentFolder = m_folder });
        Assert.That(m_game.World.Sounds.LoadBank("all.bank"), Is.True);
    }

    [TearDown]
    public void CloseGame()
    {
        m_game.Dispose();
        Directory.Delete(m_folder, true);
    }

    [TestCase(CLICK, 0.5f)]
    [TestCase(SONG, 2f)]
    public void ASoundTakesItsTimeAlsoWhereNobodyHearsIt(string path, float seconds)
    {
        Sound sound = m_game.World.Sounds.Create(path.ToUpperInvariant())!;
        Assert.That(m_game.Heard(path), Is.False);
        sound.Start();
        Assert.That((m_game.Heard(path), m_game.Heard(path)), Is.EqualTo((true, false)));
        m_game.Step(10);
        sound.Paused = true;
        m_game.Step(600);
        sound.Paused = false;
        Assert.That(m_game.StepUntil(() => !sound.IsValid), Is.EqualTo(seconds - 10f / 60f).Within(0.02f));

        sound.Start();    // whoever keeps it can use it again
        Assert.That((sound.IsValid, m_game.Heard(path)), Is.EqualTo((true, true)));
    }

    [Test]
    public void ALoopRunsUntilItIsStoppedOrHasFadedOut()
    {
        Sound loop = m_game.World.Sounds.Create(HUM)!;
        loop.Start();
        m_game.Step(1200);
        Assert.That(loop.IsValid, Is.True);
        loop.Stop(fade: true);
        Assert.That(m_game.StepUntil(() => !loop.IsValid), Is.EqualTo(0.8f).Within(0.02f));
        loop.Start();
        loop.Stop();
        Assert.That(loop.IsValid, Is.False);
    }

    // The camera shows 20.7 units; whatever is as far again and a quarter beyond an edge is out of earshot.
    [TestCase(0f, true)]
    [TestCase(14f, true)]
    [TestCase(40f, false)]
    public void OnlyWhatIsNearIsHeard(float x, bool heard)
    {
        m_game.World.Create("camera").Add<Camera>().Object.Position = new System.Numerics.Vector3(0f, 0f, -10f);
        m_game.World.Sounds.Create(CLICK, new System.Numerics.Vector3(x, 0f, 0f))!.Start();
        Assert.That(m_game.Heard(CLICK), Is.EqualTo(heard));
    }

    [Test]
    public void TwoOfTheSameInOneStepAreOne()
    {
        Sounds sounds = m_game.World.Sounds;
        for (int i = 0; i < 2; i++)
        {
            sounds.PlayOnce(CLICK);
            sounds.PlayOnce(CLICK);
            Assert.That(m_game.HeardTimes(CLICK), Is.EqualTo(1));
            m_game.Step();
        }
    }

    [Test]
    public void AllElseStepsAsideForAWarning()
    {
        m_game.World.Sounds.PlayOnce(ALARM);
        Assert.That(m_game.LastVolume, Is.EqualTo(1f));
        m_game.Step(6);
        m_game.World.Sounds.PlayOnce(CLICK);
        Assert.That(m_game.LastVolume, Is.InRange(0.5f, 0.7f));
        m_game.Step(90);
        m_game.World.Sounds.PlayOnce(CLICK);
        Assert.That(m_game.LastVolume, Is.EqualTo(1f));
    }

    [Test]
    public void TenInARowAreHardlyLouderThanOne()
    {
        float power = 0f;
        for (int i = 0; i < 10; i++)
        {
            m_game.World.Sounds.PlayOnce(CLICK);
            power += m_game.LastVolume * m_game.LastVolume;
            m_game.Step();
        }
        Assert.That(power, Is.InRange(1f, 2.5f));
    }

    [TestCase(3)]
    [TestCase(60)]
    public void ADamagedBankIsReportedAndSilent(int bytes)
    {
        string good = Path.Combine(m_folder, "sounds", "all.bank");
        File.WriteAllBytes(Path.Combine(m_folder, "sounds", "cut.bank"), File.ReadAllBytes(good)[..bytes]);
        m_game.ExpectsProblems = true;
        Assert.That((m_game.World.Sounds.LoadBank("cut.bank"), m_game.Problems.Count), Is.EqualTo((false, 1)));
    }

    [Test]
    public void WhatNoBankHasIsNull()
    {
        Assert.That(m_game.World.Sounds.Create("event:/ui/Clack"), Is.Null);
        Assert.That(m_game.World.Sounds.LoadBank("none.bank"), Is.False);
    }
}
