using System.Linq;

namespace Halvanes.Tests;

public sealed class SoundTests
{
    private const string CLICK = "event:/ui/Click", HUM = "event:/gameplay/Hum", SONG = "event:/gameplay/Music/Short";

    private string m_folder = null!;
    private HeadlessGame m_game = null!;

    /// <summary>A bank with half a second, a loop, and a piece of music of two seconds.</summary>
    [SetUp]
    public void OpenBank()
    {
        m_folder = Directory.CreateTempSubdirectory("bank").FullName;
        Directory.CreateDirectory(Path.Combine(m_folder, "sounds"));
        byte[] lastPage = [.. "OggS"u8, 0, 4, .. BitConverter.GetBytes(96000L), 0, 0, 0, 0];
        (string Path, bool Loops, bool IsOgg, byte[] Data)[] sounds =
            [("ui/Click", false, false, new byte[48000]), ("gameplay/Hum", true, false, new byte[9600]), ("gameplay/Music/Short", false, true, lastPage)];
        using (BinaryWriter bank = new(File.Create(Path.Combine(m_folder, "sounds", "all.bank"))))
        {
            bank.Write(sounds.Length);
            long place = 4 + sounds.Sum(sound => 1L + sound.Path.Length + 3 + 16);
            foreach ((string path, bool loops, bool isOgg, byte[] data) in sounds)
            {
                bank.Write(path);
                bank.Write((byte)1);
                bank.Write(loops);
                bank.Write(isOgg);
                bank.Write(place);
                bank.Write((long)data.Length);
                place += data.Length;
            }
            foreach ((_, _, _, byte[] data) in sounds) bank.Write(data);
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
    public void WhatNoBankHasIsNull()
    {
        Assert.That(m_game.World.Sounds.Create("event:/ui/Clack"), Is.Null);
        Assert.That(m_game.World.Sounds.LoadBank("none.bank"), Is.False);
    }
}
