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
        Lazy<Order[]> orders = new(() => [.. Read(folder, texts)]);    // all texts are read before anything is made
        return BANKS.Select(bank => new Product("sounds/" + bank, folder, Product.MakeKey(RECIPE, [bank, .. texts]), file => Write(file, [.. orders.Value.Where(order => order.Bank == bank)], Path.Combine(target, "sounds", bank))));
    }

    /// <summary>Takes over what has not changed since the bank was written last.</summary>
    private static void Write(Stream file, Order[] orders, string last)
    {
        Dictionary<string, Bank.Entry> known = Bank.Read(last);
        ConcurrentBag<Bank.Entry> entries = [];
        Parallel.ForEach(Partitioner.Create(orders, EnumerablePartitionerOptions.NoBuffering), order => entries.Add(known.GetValueOrDefault(order.Key) ?? order.Make()));
        Bank.Write(file, [.. entries.OrderBy(entry => entry.Path, StringComparer.Ordinal)]);
    }

    private static IEnumerable<Order> Read(string folder, string[] texts)
    {
        Dictionary<string, Patch> patches = Patch.ReadAll(folder);
        foreach (string file in texts.Where(file => file.EndsWith(".song", StringComparison.Ordinal)).OrderByDescending(file => new FileInfo(file).Length))    // no core waits for a long one at the end
        {
            Song song = new(file, patches);
            string key = Product.MakeKey(RECIPE, [file, .. song.Parts.Select(part => part.Patch.Text)]);
            yield return Perform(song, key, false);
            if (song.Parts.Exists(part => part.Fight)) yield return Perform(song, key + Song.FIGHT, true);
        }
        foreach (Patch patch in patches.Values.Where(patch => patch.Kind != ""))
        {
            for (int i = 0; i < patch.Names.Length; i++)
            {
                int variant = i;
                string name = patch.Names[variant], key = Product.MakeKey(RECIPE, name, patch.Text);
                (_, bool stereo, bool warns) = SoundKind.ALL[patch.Kind];
                yield return new Order(BankOf(name), key, () =>
                {
                    Samples sound = patch.Finished(variant);
                    byte[] data = patch.Loop ? SoundFile.ToOgg(sound.GoOn(Recording.MARGIN), 0, 0, stereo) : SoundFile.ToOgg(sound, 0, 0, stereo);
                    return new Bank.Entry(name, (byte)(stereo ? 2 : 1), patch.Loop, false, patch.Loop ? 0f : patch.Vary, 0f, warns, sound.Length, key, data);
                });
            }
        }
    }

    /// <summary>Both have the same length and loop, so that they can play side by side. Drums need no width: that halves their data.</summary>
    private static Order Perform(Song song, string key, bool fight) => new(MUSIC, key, () =>
    {
        (Samples sound, int from, int to) = new Stage(song, fight).Perform();
        bool loops = song.LoopFrom >= 0;
        return new Bank.Entry(fight ? $"{song.Name}/{Song.FIGHT}" : song.Name, 2, loops, true, 0f, song.BarTime, false, sound.Length, key, SoundFile.ToOgg(sound, loops ? from : 0, loops ? to : 0, stereo: !fight));
    });

    private static string BankOf(string path) => path.Split('/') switch
    {
        ["ui", ..] => "ui.bank",
        ["master", ..] => "Master Bank.bank",
        _ => "gameplay.bank",
    };
}
