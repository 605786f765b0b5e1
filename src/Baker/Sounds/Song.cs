using System.Linq;

namespace Halvanes.Baker;

/// <summary>A score read from text.</summary>
internal sealed class Song
{
    public const string FIGHT = "fight";

    private const float CHORD_FORCE = 0.72f, MELODY_FORCE = 0.78f;    // how hard a note between two beats is struck

    private readonly Dictionary<string, List<Chord>> m_chords = [];

    public string Name { get; } = "";
    public float Loud { get; } = -18f;       // LUFS
    public int StepLength { get; } = 5000;   // samples of a sixteenth
    public int BarSteps { get; } = 16;
    public float Swing { get; }              // how late every other sixteenth comes, in sixteenths
    public int LoopFrom { get; } = -1;       // place in the order; -1: it ends

    public int BarLength => BarSteps * StepLength;    // samples

    public List<Part> Parts { get; } = [];
    public Dictionary<string, Section> Sections { get; } = [];
    public List<Section> Order { get; } = [];

    public Song(string file, Dictionary<string, Patch> patches)
    {
        Line? order = null;
        Section? open = null;
        foreach (Line line in Line.Read(file))
        {
            if (line.Text[0] == ' ')
            {
                Play(open ?? throw line.Error("a part plays inside a section"), line);
                continue;
            }
            switch (line.Words[0])
            {
                case "song": Name = Word(1); break;
                case "mood": break;    // for people
                case "tempo": StepLength = (int)MathF.Round(Samples.RATE * 15 / line.Real(Word(1))); break;    // whole samples: loops stay exact
                case "bar": BarSteps = (int)line.Real(Word(1)); break;
                case "swing": Swing = line.Real(Word(1)); break;
                case "loud": Loud = line.Real(Word(1)); break;
                case "play": order = line; break;
                case "part": Parts.Add(new Part(line, patches)); break;
                case "chords": m_chords[Word(1)] = [.. line.Words[2..].Where(chord => chord != "|").Select(chord => Chord.Read(line, chord, BarSteps))]; break;
                case "rhythm" or "section": Sections[Word(1)] = open = Open(line); break;
                default: throw line.Error($"a score has no '{line.Words[0]}'");
            }

            string Word(int place) => place < line.Words.Length ? line.Words[place] : throw line.Error($"'{line.Words[0]}' needs a value");
        }

        foreach (string name in order?.Words[1..] ?? throw new TextError($"{file}: no 'play' line"))
        {
            if (name == "[") LoopFrom = Order.Count;
            else if (name != "]") Order.Add(Find(order, Sections, name));
        }
        if (Order.Exists(section => section.Bars == 0)) throw order.Error("a section without chords can't be played");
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
                case "chords":
                    section.Chords = Find(line, m_chords, value);
                    break;
                case "up":
                    section.Up = (int)line.Real(value);
                    break;
                case "like" or "rhythm":
                    Section other = Find(line, Sections, value);
                    if (section.Chords.Count == 0) section.Chords = other.Chords;
                    foreach ((string part, (Line Line, string Text) play) in other.Plays) section.Plays.TryAdd(part, play);
                    break;
                default:
                    throw line.Error($"a section has no '{line.Words[i]}'");
            }
        }
        int steps = section.Chords.Sum(chord => chord.Steps);
        if (steps % BarSteps != 0) throw line.Error("the chords don't fill whole bars");
        section.Bars = steps / BarSteps;
        return section;
    }

    private void Play(Section section, Line line)
    {
        string name = line.Words[0], text = string.Join(' ', line.Words[1..]);
        if (name == "sweep" && line.Words.Length == 3)
        {
            section.Sweeps.Add((line.Words[1], new Curve(line, line.Words[2])));
            return;
        }
        if (!Parts.Exists(part => part.Name == name)) throw line.Error($"no part '{name}'");

        // a second line of the same part goes on where the first ended
        bool goesOn = section.Plays.TryGetValue(name, out (Line Line, string Text) before) && before.Line.Number == line.Number - 1;
        section.Plays[name] = (line, goesOn ? before.Text + " | " + text : text);
    }

    /// <summary>What a part plays in a section. Bars are parted by |, % repeats a bar, and all starts again until the section is full.</summary>
    public List<Event> Events(Section section, Part part)
    {
        (Line line, string text) = TextOf(section, part);
        List<Event> events = [];
        if (text is null or "off") return events;

        List<string> bars = [];
        foreach (string bar in text.Split('|', StringSplitOptions.TrimEntries)) bars.Add(bar == "%" && bars.Count > 0 ? bars[^1] : bar);
        for (int i = 0; i < section.Bars; i++)
        {
            string bar = bars[i % bars.Count];
            int start = i * BarSteps;
            int end = text.Contains(':') ? ReadMelody(line, bar, start, events) : ReadGrid(line, bar, start, events, section, part);
            if (end != start + BarSteps) throw line.Error($"bar {i + 1} of '{part.Name}' has {end - start} steps in place of {BarSteps}: {bar}");
        }
        return section.Up == 0 ? events : [.. events.Select(note => Moved(note, section.Up))];
    }

    /// <summary>Parts of fights play theirs in all sections, over the chords of each.</summary>
    private (Line Line, string Text) TextOf(Section section, Part part)
    {
        if (section.Plays.TryGetValue(part.Name, out (Line, string) play)) return play;
        return part.Fight && Sections.TryGetValue(FIGHT, out Section? fight) ? fight.Plays.GetValueOrDefault(part.Name) : default;
    }

    /// <summary>Drums stay where they are.</summary>
    private static Event Moved(Event note, int semitones) =>
        note.Key == 0 ? note : note with { Key = note.Key + semitones, From = note.From == 0 ? 0 : note.From + semitones };

    /// <summary>"c5:3 ~d5:3 e5:2! f5:2? .:6": notes with their steps; ~ slides, ! is struck hard, ? softly, . rests, - holds on.</summary>
    /// <returns>The step at which the bar ends.</returns>
    private static int ReadMelody(Line line, string bar, int step, List<Event> events)
    {
        foreach (string word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] halves = word.TrimEnd('!', '?').Split(':');
            if (halves.Length != 2) throw line.Error($"'{word}': write note:steps");

            string name = halves[0];
            int steps = (int)line.Real(halves[1]);
            if (name == "-" && events.Count > 0)
            {
                events[^1] = events[^1] with { Steps = events[^1].Steps + steps };
            }
            else if (name != ".")
            {
                float force = word[^1] switch { '!' => 1, '?' => 0.6f, _ => MELODY_FORCE + Accent(step) };
                int from = name[0] == '~' && events.Count > 0 ? events[^1].Key : 0;
                events.Add(new Event(step, steps, Tuning.Key(line, name.TrimStart('~')), force, from));
            }
            step += steps;
        }
        return step;
    }

    /// <summary>One character a step: x X o hit a drum, 0 to 9 play a tone of the chord, * plays all of it, - holds, . rests.</summary>
    /// <returns>The step at which the bar ends.</returns>
    private static int ReadGrid(Line line, string bar, int step, List<Event> events, Section section, Part part)
    {
        foreach (char sign in bar.Where(sign => sign != ' '))
        {
            Chord chord = section.ChordAt(step);
            float force = CHORD_FORCE + Accent(step);
            switch (sign)
            {
                case 'X': events.Add(new Event(step, 1, 0, 1)); break;
                case 'x': events.Add(new Event(step, 1, 0, 0.8f)); break;
                case 'o': events.Add(new Event(step, 1, 0, 0.5f)); break;
                case >= '0' and <= '9':
                    int tone = sign - '0';
                    events.Add(new Event(step, 1, part.Bass ? chord.Low(tone, part.From) : chord.Tone(tone, part.From), force));
                    break;
                case '*':
                    int[]? last = events.Count == 0 ? null : [.. events.Where(note => note.Step == events[^1].Step).Select(note => note.Key)];
                    foreach (int key in chord.Voices(part.From, last)) events.Add(new Event(step, 1, key, force));
                    break;
                case '-':
                    for (int i = events.Count - 1; i >= 0 && events[i].Step == events[^1].Step; i--) events[i] = events[i] with { Steps = step + 1 - events[i].Step };
                    break;
                case '.': break;
                default: throw line.Error($"'{sign}' is no step: x X o hit, 0 to 9 and * play the chord, - holds, . rests");
            }
            step++;
        }
        return step;
    }

    /// <summary>Beats are played harder than what lies between them.</summary>
    private static float Accent(int step) => step % 8 == 0 ? 0.18f : step % 4 == 0 ? 0.12f : step % 2 == 0 ? 0.05f : 0;
}
