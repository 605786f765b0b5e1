using System.Linq;

namespace Halvanes.Baker;

/// <summary>A score read from text.</summary>
internal sealed class Song
{
    public const string FIGHT = "fight";

    public string Name { get; } = "";
    public float Loud { get; } = -18f;
    public int Step { get; } = 5000;       // samples of a sixteenth
    public int Bar { get; } = 16;          // steps
    public float Swing { get; }            // how late every other sixteenth comes, in steps
    public int LoopFrom { get; } = -1;     // place in the order

    /// <summary>Seconds.</summary>
    public float BarTime => (float)Bar * Step / Samples.RATE;

    public List<Part> Parts { get; } = [];
    public Dictionary<string, Section> Sections { get; } = [];
    public List<Section> Order { get; } = [];
    private readonly Dictionary<string, List<Chord>> m_chords = [];

    public Song(string file, Dictionary<string, Patch> patches)
    {
        Line? order = null;
        Section? open = null;
        foreach (Line line in Line.Read(file))
        {
            if (line.Text[0] == ' ') { Play(open ?? throw line.Error("a part plays inside a section"), line); continue; }
            string Word(int i) => i < line.Words.Length ? line.Words[i] : throw line.Error($"'{line.Words[0]}' needs a value");
            switch (line.Words[0])
            {
                case "song": Name = Word(1); break;
                case "mood": break;
                case "tempo": Step = (int)MathF.Round(Samples.RATE * 15 / line.Real(Word(1))); break;   // whole samples: loops stay exact
                case "bar": Bar = (int)line.Real(Word(1)); break;
                case "swing": Swing = line.Real(Word(1)); break;
                case "loud": Loud = line.Real(Word(1)); break;
                case "play": order = line; break;
                case "part": Parts.Add(new(line, patches)); break;
                case "chords": m_chords[Word(1)] = [.. line.Words[2..].Where(c => c != "|").Select(c => Chord.Read(line, c, Bar))]; break;
                case "rhythm" or "section": Sections[Word(1)] = open = Open(line); break;
                default: throw line.Error($"a score has no '{line.Words[0]}'");
            }
        }
        foreach (string name in order?.Words[1..] ?? throw new TextError($"{file}: no 'play' line"))
        {
            if (name == "[") LoopFrom = Order.Count;
            else if (name != "]") Order.Add(Find(order, Sections, name));
        }

        foreach (Section section in Order)
            if (section.Bars == 0) throw order.Error("a section without chords can't be played");
    }

    private static T Find<T>(Line line, Dictionary<string, T> all, string name) => all.TryGetValue(name, out T? found) ? found : throw line.Error($"no '{name}' before this line");

    /// <summary>"section B2 like B rhythm run up 2": what is named first counts most; own lines count more than all.</summary>
    private Section Open(Line line)
    {
        Section section = new();
        for (int i = 2; i + 1 < line.Words.Length; i += 2)
        {
            string value = line.Words[i + 1];
            switch (line.Words[i])
            {
                case "chords": section.Chords = Find(line, m_chords, value); break;
                case "up": section.Up = (int)line.Real(value); break;
                case "like" or "rhythm":
                    Section other = Find(line, Sections, value);
                    if (section.Chords.Count == 0) section.Chords = other.Chords;
                    foreach ((string part, (Line Line, string Text) play) in other.Plays) section.Plays.TryAdd(part, play);
                    break;
                default: throw line.Error($"a section has no '{line.Words[i]}'");
            }
        }
        int steps = section.Chords.Sum(c => c.Steps);
        if (steps % Bar != 0) throw line.Error("the chords don't fill whole bars");
        section.Bars = steps / Bar;
        return section;
    }

    private void Play(Section section, Line line)
    {
        string part = line.Words[0], text = string.Join(' ', line.Words[1..]);
        if (part == "sweep" && line.Words.Length == 3) { section.Sweeps.Add((line.Words[1], new(line, line.Words[2]))); return; }
        if (Parts.All(p => p.Name != part)) throw line.Error($"no part '{part}'");
        // a second line of the same part goes on where the first ended
        bool more = section.Plays.TryGetValue(part, out (Line Line, string Text) known) && known.Line.Number == line.Number - 1;
        section.Plays[part] = (line, more ? known.Text + " | " + text : text);
    }

    /// <summary>What a part plays in a section. Those of fights play theirs in all, over its chords. Bars are parted by |, % repeats a bar, and all starts again until the section is full.</summary>
    public List<Event> Events(Section section, Part part)
    {
        List<Event> events = new();
        if (!section.Plays.TryGetValue(part.Name, out (Line Line, string Text) play) && part.Fight && Sections.TryGetValue(FIGHT, out Section? fight)) fight.Plays.TryGetValue(part.Name, out play);
        if (play.Text is null or "off") return events;
        List<string> bars = new();
        foreach (string bar in play.Text.Split('|', StringSplitOptions.TrimEntries)) bars.Add(bar == "%" && bars.Count > 0 ? bars[^1] : bar);
        for (int b = 0; b < section.Bars; b++)
        {
            string bar = bars[b % bars.Count];
            int end = play.Text.Contains(':') ? Melody(play.Line, bar, b * Bar, events) : Grid(play.Line, bar, b * Bar, events, section, part);
            if (end != (b + 1) * Bar) throw play.Line.Error($"bar {b + 1} of '{part.Name}' has {end - b * Bar} steps in place of {Bar}: {bar}");
        }
        return section.Up == 0 ? events : [.. events.Select(e => e.Key == 0 ? e : e with { Key = e.Key + section.Up, From = e.From == 0 ? 0 : e.From + section.Up })];
    }

    /// <summary>"c5:3 ~d5:3 e5:2! f5:2? .:6": notes with their steps; ~ slides, ! is struck hard, ? softly, . rests, - holds on.</summary>
    private static int Melody(Line line, string bar, int at, List<Event> events)
    {
        foreach (string word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] halves = word.TrimEnd('!', '?').Split(':');
            if (halves.Length != 2) throw line.Error($"'{word}': write note:steps");
            int steps = (int)line.Real(halves[1]);
            if (halves[0] == "-" && events.Count > 0) events[^1] = events[^1] with { Steps = events[^1].Steps + steps };
            else if (halves[0] != ".")
                events.Add(new(at, steps, Tuning.Key(line, halves[0].TrimStart('~')), word[^1] switch { '!' => 1, '?' => 0.6f, _ => 0.78f + Beat(at) }, word[0] == '~' && events.Count > 0 ? events[^1].Key : 0));
            at += steps;
        }
        return at;
    }

    /// <summary>One character a step: x X o hit a drum, 0 to 9 play a tone of the chord, * plays all of it, - holds, . rests.</summary>
    private static int Grid(Line line, string bar, int at, List<Event> events, Section section, Part part)
    {
        foreach (char c in bar)
        {
            if (c == ' ') continue;
            Chord chord = section.ChordAt(at);
            float force = 0.72f + Beat(at);
            switch (c)
            {
                case 'x' or 'X' or 'o': events.Add(new(at, 1, 0, c == 'X' ? 1 : c == 'x' ? 0.8f : 0.5f)); break;
                case >= '0' and <= '9': events.Add(new(at, 1, part.Bass ? chord.Low(c - '0', part.From) : chord.Tone(c - '0', part.From), force)); break;
                case '*':
                    int[]? last = events.Count == 0 ? null : [.. events.Where(e => e.Step == events[^1].Step).Select(e => e.Key)];
                    foreach (int key in chord.Voices(part.From, last)) events.Add(new(at, 1, key, force));
                    break;
                case '-':
                    for (int i = events.Count - 1; i >= 0 && events[i].Step == events[^1].Step; i--) events[i] = events[i] with { Steps = at + 1 - events[i].Step };
                    break;
                case '.': break;
                default: throw line.Error($"'{c}' is no step: x X o hit, 0 to 9 and * play the chord, - holds, . rests");
            }
            at++;
        }
        return at;
    }

    /// <summary>Beats are played harder than what lies between them.</summary>
    private static float Beat(int step) => step % 8 == 0 ? 0.18f : step % 4 == 0 ? 0.12f : step % 2 == 0 ? 0.05f : 0;
}
