using System.Collections.Concurrent;
using System.Linq;

namespace Halvanes.Baker;

/// <summary>Makes the banks of the recipes and scores in one folder.</summary>
internal static class SoundBaker
{
    public const string RECIPE = "Sounds";    // folder of the baker's code

    private const string MUSIC = "music.bank";

    private static readonly string[] BANKS = [MUSIC, "gameplay.bank", "ui.bank", "Master Bank.bank", "Master Bank.bank.strings"];    // the longest work first

    private readonly record struct Order(string Bank, string Key, Func<Bank.Entry> Make);

    public static IEnumerable<Product> BanksOf(string folder, string target)
    {
        if (!Directory.Exists(folder)) return [];

        string[] texts = [.. Directory.GetFiles(folder).Where(file => Path.GetExtension(file) is ".sound" or ".patch" or ".song").Order(StringComparer.Ordinal)];
        Lazy<Order[]> orders = new(() => Read(folder, texts));    // all texts are read before anything is made
        return BANKS.Select(bank => new Product($"sounds/{bank}", folder, Product.MakeKey(RECIPE, [bank, .. texts]), file =>
            Write(file, [.. orders.Value.Where(order => order.Bank == bank)], Path.Combine(target, "sounds", bank))));
    }

    private static Order[] Read(string folder, string[] texts)
    {
        Dictionary<string, Patch> patches = Patch.ReadAll(folder);
        return [.. SongsOf(texts, patches), .. EffectsOf(patches.Values)];
    }

    /// <summary>Takes over what has not changed since the bank was written last.</summary>
    private static void Write(Stream file, Order[] orders, string last)
    {
        Dictionary<string, Bank.Entry> known = Bank.Read(last);
        ConcurrentBag<Bank.Entry> entries = [];
        Parallel.ForEach(Partitioner.Create(orders, EnumerablePartitionerOptions.NoBuffering), order => entries.Add(known.GetValueOrDefault(order.Key) ?? order.Make()));
        Bank.Write(file, [.. entries.OrderBy(entry => entry.Path, StringComparer.Ordinal)]);
    }

    /// <summary>The longest first: no core waits for one at the end.</summary>
    private static IEnumerable<Order> SongsOf(string[] texts, Dictionary<string, Patch> patches)
    {
        foreach (string file in texts.Where(file => file.EndsWith(".song", StringComparison.Ordinal)).OrderByDescending(file => new FileInfo(file).Length))
        {
            Song song = new(file, patches);
            string key = Product.MakeKey(RECIPE, [file, .. song.Parts.Select(part => part.Patch.Text)]);
            yield return new Order(MUSIC, key, () => Perform(song, key, fight: false));
            if (song.Parts.Exists(part => part.Fight)) yield return new Order(MUSIC, key + Song.FIGHT, () => Perform(song, key + Song.FIGHT, fight: true));
        }
    }

    private static IEnumerable<Order> EffectsOf(IEnumerable<Patch> patches)
    {
        foreach (Patch patch in patches.Where(patch => patch.Kind != ""))
        {
            for (int i = 0; i < patch.Names.Length; i++)
            {
                int variant = i;
                string key = Product.MakeKey(RECIPE, patch.Names[variant], patch.Text);
                yield return new Order(BankOf(patch.Names[variant]), key, () => Make(patch, variant, key));
            }
        }
    }

    /// <summary>Both have the same length and loop, so that they can play side by side. Drums need no width: that halves their data.</summary>
    private static Bank.Entry Perform(Song song, string key, bool fight)
    {
        (Samples sound, int from, int to) = new Stage(song, fight).Perform();
        bool loops = song.LoopFrom >= 0;
        return new Bank.Entry(
            Path: fight ? $"{song.Name}/{Song.FIGHT}" : song.Name,
            Channels: 2,
            Loops: loops,
            IsMusic: true,
            Vary: 0f,
            Bar: song.BarLength / (float)Samples.RATE,
            Warns: false,
            Samples: sound.Length,
            Key: key,
            Data: SoundFile.ToOgg(sound, loops ? from : 0, loops ? to : 0, stereo: !fight));
    }

    private static Bank.Entry Make(Patch patch, int variant, string key)
    {
        SoundKind kind = SoundKind.ALL[patch.Kind];
        Samples sound = patch.Finished(variant);
        return new Bank.Entry(
            Path: patch.Names[variant],
            Channels: (byte)(kind.Stereo ? 2 : 1),
            Loops: patch.Loop,
            IsMusic: false,
            Vary: patch.Loop ? 0f : patch.Vary,
            Bar: 0f,
            Warns: kind.Warns,
            Samples: sound.Length,
            Key: key,
            Data: SoundFile.ToOgg(patch.Loop ? sound.GoOn(Recording.MARGIN) : sound, 0, 0, kind.Stereo));
    }

    private static string BankOf(string path) => path.Split('/') switch
    {
        ["ui", ..] => "ui.bank",
        ["master", ..] => "Master Bank.bank",
        _ => "gameplay.bank",
    };
}
