using System.Diagnostics;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Halvanes.Tests;

public sealed class SaveFileTests
{
    private const string SAVER = "HALVANES_SAVER";
    private const string NUMBER = @"(?<=[:[,])-?\d+(?=[],}])", TEXT = "(?<=:)\"[^\"]*\"", LIST = @"\[[^[\]]*\]";

    [Test]
    public void ProgressOutlivesTheGame()
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path))
        {
            UserStorageHandler store = UserStorageHandler.Instance;
            Assert.That(store.GetRunAppNumber(), Is.EqualTo(1));
            store.AddCoins(70, true);
            store.SetLevelFinised(new LevelInfo(0, 2, 4));
            store.GetPlayerData().m_tutsShown.Add("Käfer + \"Bug\"");
            store.Save();
        }
        using HeadlessGame second = new(dataFolder: folder.Path);
        UserStorageHandler again = UserStorageHandler.Instance;
        Assert.That(again.GetRunAppNumber(), Is.EqualTo(2));
        Assert.That(again.GetCoins(), Is.EqualTo(70));
        Assert.That(again.IsLevelFinished(new LevelInfo(0, 2, 4)), Is.True);
        Assert.That(again.GetPlayerData().m_tutsShown, Is.EqualTo(["Käfer + \"Bug\""]));
    }

    /// <summary>The file's rules, worked out with the runtime's own functions.</summary>
    [Test]
    public void AnybodyWhoKnowsTheRulesCanReadAndWriteTheFile()
    {
        if (!RuntimeHasCipher()) Assert.Ignore("This machine's own library lacks the old cipher.");
        using Folder folder = new();
        using HeadlessGame game = new(dataFolder: folder.Path);
        UserStorageHandler.Instance.SetLevelFinised(new LevelInfo(0, 0, 0));
        UserStorageHandler.Instance.AddCoins(12, true);

        byte[] file = Convert.FromBase64String(File.ReadAllText(folder.File));
        using DES des = Cipher(file[..8]);
        string json = Encoding.UTF8.GetString(des.DecryptCbc(file.AsSpan(8), file.AsSpan(0, 8)));
        Assert.That(json, Does.StartWith("{\"m_playerData\":{\"m_nRunApp\":1,\"m_uCoins\":12,\"m_hatCards\":0,\"m_skillLevels\":[0,"));
        Assert.That(json, Does.Contain("\"m_keyData\":{\"m_uKeys\":5,\"m_nextKeyTimeS\":\""));
        Assert.That(json, Does.Contain("\"m_videoAdsCount\":0,\"m_usedServerTime\":false},\"m_dailyRewardData\":{\"m_nextKeyTimeS\":\""));
        Assert.That(json, Does.Contain("\"m_missionSaveData\":{\"m_level\":1,\"m_currStar\":0,\"m_desc\":[{\"TYPE\":-1,\"ONE_GAME\":true,\"VALUE\":1,"));

        Assert.That(json, Does.Contain("\"m_freeReiveCount\":0,\"m_spinCount\":0,\"m_myCheckPoint\":{\"m_state\":-1,\"m_map\":-1,\"m_level\":-1,\"m_segment\":-1},\"m_diamonds\":[false,"));
        Assert.That(json, Does.Contain("\"m_finishedSecretCount\":0,\"m_bestTimePlay\":0,\"m_bestEnemiesKill\":0,\"m_bestObjectsSmash\":0,\"m_bestAreaSecret\":0}"));

        byte[] start = [1, 2, 3, 4, 5, 6, 7, 8];
        using DES other = Cipher(start);
        byte[] theirs = other.EncryptCbc(Encoding.UTF8.GetBytes("{\"m_playerData\":{\"m_uCoins\":99,\"isNews\":true}}"), start);
        File.WriteAllText(folder.File, Convert.ToBase64String([.. start, .. theirs]));
        UserStorageHandler.Instance.Load();
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(99));
        Assert.That(UserStorageHandler.Instance.GetKeyData().m_uKeys, Is.EqualTo(5), "what the file lacks is as in a new one");
    }

    [TestCase("")]
    [TestCase("AQIDBAUGBwg=")]
    [TestCase("no Base64 at all")]
    [TestCase("cut")]
    [TestCase("noise")]
    [TestCase("null")]
    [TestCase("{\"m_playerData\":17}")]
    public void ADamagedFileIsPutAsideAndTheGameStartsAnew(string damage)
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path)) UserStorageHandler.Instance.AddCoins(5, true);
        string whole = File.ReadAllText(folder.File);
        string damaged = damage switch
        {
            "cut" => whole[..(whole.Length / 2)],
            "noise" => Convert.ToBase64String(SHA256.HashData([7])),
            "null" or ['{', ..] => UserStorage.Encrypt(damage, UserStorage.PASSWORD),
            _ => damage,
        };
        File.WriteAllText(folder.File, damaged);
        File.Delete(folder.File + ".old");

        using HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true };
        Assert.That(UserStorageHandler.Instance.GetRunAppNumber(), Is.EqualTo(1));
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero);
        Assert.That(game.Problems, Is.Not.Empty);
        Assert.That(File.ReadAllText(folder.File + ".bad"), Is.EqualTo(damaged));
        Assert.That(UserStorage.TryDecrypt(File.ReadAllText(folder.File), UserStorage.PASSWORD, out _), Is.True, "the new progress is saved");
    }

    [TestCase("damaged"), TestCase(null)]
    public void OneThatIsLostCostsOnlyTheLastSave(string? damage)
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path))
        {
            UserStorageHandler.Instance.AddCoins(5, true);
            UserStorageHandler.Instance.AddCoins(1, true);
        }
        if (damage == null) File.Delete(folder.File);    // cleaned away by another program
        else File.WriteAllText(folder.File, damage);
        using HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true };
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(5));
    }

    /// <summary>A virus scanner holds it. The next start may read it.</summary>
    [Test]
    public void ACopyThatCantBeOpenedIsNotWrittenOver()
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path))
        {
            UserStorageHandler.Instance.AddCoins(5, true);
            UserStorageHandler.Instance.AddCoins(1, true);
        }
        File.Delete(folder.File);
        using (FileStream held = new(folder.File + ".old", FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true })
        {
            UserStorageHandler.Instance.AddCoins(1, true);
            UserStorageHandler.Instance.AddCoins(1, true);
        }
        using HeadlessGame next = new(dataFolder: folder.Path);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(5));
    }

    /// <summary>Values that no array has a place for once stopped every start.</summary>
    [Test]
    public void WrongValuesAreMended()
    {
        using Folder folder = new();
        using HeadlessGame game = new(dataFolder: folder.Path);
        string json = """
            {"m_playerData":{"m_currCharacter":9,"m_skillLevels":[3],"m_myCheckPoint":null,"m_stages":[null,{"m_id":0,"m_maps":null}],
            "m_characters":[{"m_hatSkin":77,"m_comboLvl":[2]},null,{"m_hatSkin":3,"m_hatSkins":[]}]},
            "m_keyData":{"m_uKeys":7,"m_nextKeyTimeS":"3/4/2025 1:02:03 AM"},"m_missionSaveData":{"m_desc":[{}]}}
            """;
        File.WriteAllText(folder.File, UserStorage.Encrypt(json, UserStorage.PASSWORD));
        UserStorageHandler store = UserStorageHandler.Instance;

        Assert.That(store.GetPlayerData().m_currCharacter, Is.Zero);
        Assert.That((store.GetSkillLevel(0), store.GetSkillLevel(19)), Is.EqualTo((3, 0)));
        Assert.That((store.GetCurrentHat(), store.IsHatOwned(0)), Is.EqualTo((0, true)));
        Assert.That((store.GetComboLevel(0), store.GetComboLevel(1), store.GetComboLevel(4)), Is.EqualTo((2, 0, -1)), "what is new is as in a new file");
        Assert.That(store.GetPlayerData().GetCharacterData(2).m_hatSkins[3], Is.True);
        Assert.That(store.GetPlayerData().GetCharacterData(9).m_hatSkins, Has.Length.EqualTo(50));
        Assert.That(store.GetLastLevel(), Is.Null);
        Assert.That(store.GetMissionData().m_desc.Select(slot => slot.TYPE), Is.EqualTo([Mission.TYPE.INVALID, Mission.TYPE.INVALID, Mission.TYPE.INVALID]));
        Assert.That(store.GetKeyData().m_uKeys, Is.EqualTo(5));
        Assert.That(store.GetKeyData().m_nextKeyTime, Is.EqualTo(TimerHandler.GetCurrTime()), "a date in another form isn't guessed");
    }

    /// <summary>An older version has written it, or a newer one. Whatever it is, the levels and coins that can be read stay.</summary>
    [TestCase("\"m_uCoins\":70", "\"m_uCoins\":1.5", 0, true)]
    [TestCase("\"m_uKeys\":5", "\"m_uKeys\":\"five\"", 70, true)]
    [TestCase("\"m_diamonds\":[false,", "\"m_diamonds\":[7,", 70, true)]
    [TestCase("\"m_loseCount\":0,\"m_amountTimePlay\":0", "\"m_loseCount\":null,\"m_amountTimePlay\":{}", 70, true)]
    [TestCase("\"m_missionSaveData\":{", "\"m_missionSaveData\":3,\"news\":{", 70, true)]
    [TestCase("\"CurrentValue\":0", "\"CurrentValue\":1e999", 70, true)]
    [TestCase("\"m_stages\":[{\"m_id\":0", "\"m_stages\":[{\"m_id\":-1", 70, false)]
    public void AWrongValueCostsOnlyItself(string right, string wrong, int coins, bool hasLevel)
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path))
        {
            UserStorageHandler.Instance.SetLevelFinised(new LevelInfo(0, 0, 0));
            UserStorageHandler.Instance.AddCoins(70, true);
        }
        Assert.That(UserStorage.TryDecrypt(File.ReadAllText(folder.File), UserStorage.PASSWORD, out string json) && json.Contains(right, StringComparison.Ordinal), Is.True);
        File.WriteAllText(folder.File, UserStorage.Encrypt(json.Replace(right, wrong, StringComparison.Ordinal), UserStorage.PASSWORD));
        File.Delete(folder.File + ".old");

        using HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true };
        UserStorageHandler store = UserStorageHandler.Instance;
        Assert.That((store.GetCoins(), store.IsLevelFinished(new LevelInfo(0, 0, 0)), store.GetKeyData().m_uKeys), Is.EqualTo((coins, hasLevel, 5u)));
        store.Save();
        game.World.Scenes.Load(nameof(SceneEnum.Stage001Scene));
        game.Step(60);
    }

    /// <summary>One value in the place of all numbers, texts or lists that a whole file has.</summary>
    [TestCase(NUMBER, "-1"), TestCase(NUMBER, "0"), TestCase(NUMBER, "7"), TestCase(NUMBER, "51"), TestCase(NUMBER, "2147483647"), TestCase(NUMBER, "-2147483648")]
    [TestCase(TEXT, "null"), TestCase(TEXT, "\"\""), TestCase(TEXT, "\"01/01/0001 00:00:00\""), TestCase(TEXT, "\"12/31/9999 23:59:59\"")]
    [TestCase(LIST, "null"), TestCase(LIST, "[]"), TestCase(LIST, "[null]")]
    public void ThePagesAndTheNextSaveSurviveWhateverAHandHasWritten(string all, string value)
    {
        using Folder folder = new();
        using (HeadlessGame first = new(dataFolder: folder.Path))
        {
            for (int level = 0; level < 8; level++) UserStorageHandler.Instance.SetLevelFinised(new LevelInfo(0, 0, level));
            UserStorageHandler.Instance.NoteVictory(new LevelInfo(0, 1, 0));
        }
        Assert.That(UserStorage.TryDecrypt(File.ReadAllText(folder.File), UserStorage.PASSWORD, out string json) && Regex.IsMatch(json, all), Is.True);
        File.WriteAllText(folder.File, UserStorage.Encrypt(Regex.Replace(json, all, value), UserStorage.PASSWORD));

        using (HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true })
        {
            foreach (SceneEnum scene in (SceneEnum[])[SceneEnum.Stage001Scene, SceneEnum.HomeScene])
            {
                game.World.Scenes.Load(scene.ToString());
                game.Step(40);
            }
            foreach (Type page in (Type[])[typeof(UIUpgradePage), typeof(UISkinPage), typeof(UIShopPage), typeof(UIDailyRewardPage)])
            {
                UIHandler.I!.GotoMenu(page);
                game.Step(8);
            }
            for (int level = 0; level < 8; level++) UserStorageHandler.Instance.SetLevelFinised(new LevelInfo(0, 0, level));
        }
        using HeadlessGame next = new(dataFolder: folder.Path);
        Assert.That(UserStorageHandler.Instance.IsLevelUnlock(new LevelInfo(0, 1, 0)), Is.True);
    }

    [Test]
    public void AFolderThatTakesNothingDoesNotStopTheGame()
    {
        using Folder folder = new();
        Directory.CreateDirectory(folder.File + ".new");    // nobody can write there, not even root
        using HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true };
        UserStorageHandler.Instance.AddCoins(5, true);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(5));
        Assert.That(game.Problems, Is.Not.Empty);
    }

    /// <summary>Coins from the road wait for the next save; a full disk makes them wait longer.</summary>
    [Test]
    public void WhoeverLeavesKeepsWhatHeHas([Values] bool closes)
    {
        using Folder folder = new();
        using HeadlessGame game = new(dataFolder: folder.Path) { ExpectsProblems = true };
        UserStorageHandler.Instance.AddCoins(5, false);
        Directory.CreateDirectory(folder.File + ".new");    // in the way
        UserStorageHandler.Instance.Save();
        Directory.Delete(folder.File + ".new");
        if (closes) game.World.Dispose();
        else game.PutAway();
        using HeadlessGame next = new(dataFolder: folder.Path);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(5));
    }

    /// <summary>A second process saves without a pause and is killed in the middle of it, again and again.</summary>
    [Test]
    public void NothingThatWasSavedIsLostWhenTheGameIsKilled()
    {
        using Folder folder = new();
        int saves = 0;
        for (int kill = 0; kill < 12; kill++)
        {
            using Process saver = Process.Start(new ProcessStartInfo(Environment.ProcessPath!)
            {
                RedirectStandardOutput = true,
                Environment = { [SAVER] = folder.Path },
            })!;
            for (int i = 0; i < 90 + kill; i++) saves = int.Parse(saver.StandardOutput.ReadLine()!);
            if (OperatingSystem.IsLinux()) Assert.That(File.ReadAllText($"/proc/{saver.Id}/maps"), Does.Not.Contain("libssl"), "not every machine has it");
            saver.Kill();
            while (saver.StandardOutput.ReadLine() is { } line && int.TryParse(line, out int last)) saves = Math.Max(saves, last);
            saver.WaitForExit();

            using HeadlessGame game = new(dataFolder: folder.Path);
            Assert.That(UserStorageHandler.Instance.GetCoins(), Is.InRange(saves, saves + 1));
        }
        Assert.That(saves, Is.GreaterThan(1000));
    }

    /// <summary>The second process: it never comes to the tests.</summary>
    [ModuleInitializer]
    internal static void SaveForEver()
    {
        if (Environment.GetEnvironmentVariable(SAVER) is not { } folder) return;
        using HeadlessGame game = new(dataFolder: folder);
        while (true)
        {
            UserStorageHandler.Instance.AddCoins(1, true);
            Console.WriteLine(UserStorageHandler.Instance.GetCoins());
        }
    }

    private static bool RuntimeHasCipher()
    {
        try
        {
            using DES des = Cipher(new byte[8]);
            return des.EncryptCbc(new byte[1], new byte[8]).Length == 8;
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    private static DES Cipher(byte[] start)
    {
        DES des = DES.Create();
        des.Key = Rfc2898DeriveBytes.Pbkdf2(UserStorage.PASSWORD, start, 5, HashAlgorithmName.SHA1, 8);
        return des;
    }

    private sealed class Folder : IDisposable
    {
        private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("halvanes");

        public string Path => m_folder.FullName;
        public string File => System.IO.Path.Combine(Path, UserStorage.SAVE_FILE_NAME);

        public void Dispose() => m_folder.Delete(true);
    }
}
