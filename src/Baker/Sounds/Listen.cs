using System.Linq;

namespace Halvanes.Baker;

/// <summary>Renders single pieces for a listen and measures what can be measured without ears.</summary>
internal static class Listen
{
    private const double NOTHING = 1e-12;    // power; keeps silence from being divided by

    /// <summary>False if there is a mistake in the texts or no such sound.</summary>
    public static bool Run(string texts, string output, string[] names)
    {
        try
        {
            Dictionary<string, Patch> patches = Patch.ReadAll(texts);
            Directory.CreateDirectory(output);
            Parallel.ForEach(names, name =>
            {
                string score = Path.Combine(texts, $"{name}.song"), wave = Path.Combine(output, $"{name.Replace('/', '.')}.wav");
                (Samples sound, string figures) = File.Exists(score) ? Perform(name, new Song(score, patches), wave) : Make(name, patches.Values);
                File.WriteAllBytes(wave, SoundFile.ToWave(sound));
                float seconds = sound.Length / (float)Samples.RATE, peak = 20 * MathF.Log10(sound.Peak());
                Console.WriteLine($"{name}: {seconds:0.00} s, {Loudness.Whole(sound):0.0} LUFS, peak {peak:0.0} dB, {figures}");
            });
            return true;
        }
        catch (Exception error) when (error.GetBaseException() is TextError)
        {
            Console.Error.WriteLine(error.GetBaseException().Message);
            return false;
        }
    }

    /// <summary>Leaves two more files beside the wave: the song as players get it, and with all that is let in when somebody fights.</summary>
    private static (Samples Sound, string Figures) Perform(string name, Song song, string wave)
    {
        (Samples sound, int from, int to) = new Stage(song).Perform();
        if (song.Parts.Exists(part => part.Fight))
        {
            Samples fight = new Stage(song, fight: true).Perform().Samples;
            Console.WriteLine($"{name}: in a fight {Loudness.Whole(fight):0.0} LUFS more");
            fight.Add(sound, 0, 1);
            File.WriteAllBytes(Path.ChangeExtension(wave, "fight.wav"), SoundFile.ToWave(fight));
        }
        File.WriteAllBytes(Path.ChangeExtension(wave, "ogg"), SoundFile.ToOgg(sound, from, to));
        return (sound, $"loop {from}..{to} ({Seam(sound, from, to):0} dB apart); {Melody(song)}{string.Concat(Clashes(song).Select(clash => $"\n  {clash}"))}");
    }

    private static (Samples Sound, string Figures) Make(string name, IEnumerable<Patch> patches)
    {
        foreach (Patch patch in patches)
        {
            int variant = Array.FindIndex(patch.Names, path => $"/{path}".EndsWith($"/{name}", StringComparison.Ordinal));
            if (variant < 0) continue;
            bool isInstrument = patch.Kind == "";
            Samples sound = isInstrument ? patch.Play(new Note(Hz: 220, Gate: 0.5f), 1) : patch.Finished(variant);
            return (sound, $"loudest {Loudness.Loudest(sound):0.0} LUFS");
        }
        throw new TextError($"no song or sound '{name}'");
    }

    /// <summary>How far the sound after the loop's start is from the sound after its end: below -40 dB nobody hears the jump.</summary>
    private static float Seam(Samples sound, int from, int to)
    {
        double difference = NOTHING, power = NOTHING;
        for (int i = 0; i < Samples.RATE / 5 && to + i < sound.Length; i++)
        {
            difference += Math.Pow(sound.Left[from + i] - sound.Left[to + i], 2);
            power += Math.Pow(sound.Left[from + i], 2);
        }
        return (float)(10 * Math.Log10(difference / power));
    }

    /// <summary>Figures of the lead: chord tones on strong beats (70 % or more sounds settled), steps against leaps, range.</summary>
    private static string Melody(Song song)
    {
        int strong = 0, fitting = 0, moves = 0, steps = 0, low = int.MaxValue, high = 0;
        foreach (Section section in song.Sections.Values)
        {
            int last = 0;
            foreach (Event note in Notes(song, section, "lead"))
            {
                if (note.Step % 8 == 0 || note.Steps >= 6)
                {
                    strong++;
                    if (Distance(section, note) == 0) fitting++;
                }
                if (last > 0 && last != note.Key)
                {
                    moves++;
                    if (Math.Abs(last - note.Key) <= 2) steps++;
                }
                last = note.Key;
                low = Math.Min(low, note.Key);
                high = Math.Max(high, note.Key);
            }
        }
        return strong == 0 ? "no lead" : $"lead: {100 * fitting / strong} % chord tones on strong notes, {100 * steps / Math.Max(1, moves)} % steps, range {high - low}";
    }

    /// <summary>Places that grate: long notes a semitone beside the chord, or beside what another melody holds.</summary>
    private static IEnumerable<string> Clashes(Song song)
    {
        foreach ((string name, Section section) in song.Sections)
        {
            List<Event> lead = Notes(song, section, "lead"), second = Notes(song, section, "second");
            foreach (Event note in BesideTheChord(section, lead).Concat(BesideTheChord(section, second))) yield return $"{Place(note)}: long note beside the chord";
            foreach (Event note in lead)
            {
                foreach (Event _ in second.Where(other => Grates(note, other))) yield return $"{Place(note)}: lead and second a semitone apart";
            }

            string Place(Event note) => $"section {name}, bar {note.Step / song.BarSteps + 1}, step {note.Step % song.BarSteps + 1}";
        }
    }

    /// <summary>A note between two neighbours only passes by.</summary>
    private static IEnumerable<Event> BesideTheChord(Section section, List<Event> notes)
    {
        for (int i = 0; i < notes.Count; i++)
        {
            bool passes = i > 0 && i + 1 < notes.Count && Math.Abs(notes[i - 1].Key - notes[i].Key) <= 2 && Math.Abs(notes[i + 1].Key - notes[i].Key) <= 2;
            if (notes[i].Steps >= 4 && !passes && Distance(section, notes[i]) == 1) yield return notes[i];
        }
    }

    private static bool Grates(Event note, Event other)
    {
        int together = Math.Min(note.Step + note.Steps, other.Step + other.Steps) - Math.Max(note.Step, other.Step);
        return together >= 3 && Math.Abs(note.Key - other.Key) % Tuning.OCTAVE is 1 or Tuning.OCTAVE - 1;
    }

    private static List<Event> Notes(Song song, Section section, string part) =>
        song.Parts.Find(other => other.Name == part) is { } voice ? song.Events(section, voice) : [];

    /// <summary>Semitones to the nearest tone of the chord in which most of the note sounds: many come early.</summary>
    private static int Distance(Section section, Event note)
    {
        Chord chord = section.ChordAt(note.Step + note.Steps / 2);
        return chord.Tones.Append(chord.Bass - chord.Root).Min(tone =>
        {
            int above = note.Key - section.Up - chord.Root - tone;
            above = (above % Tuning.OCTAVE + Tuning.OCTAVE) % Tuning.OCTAVE;
            return Math.Min(above, Tuning.OCTAVE - above);
        });
    }
}
