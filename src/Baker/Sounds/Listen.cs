using System.Linq;

namespace Halvanes.Baker;

/// <summary>Renders single pieces for a listen and measures what can be measured without ears.</summary>
internal static class Listen
{
    /// <summary>False if there is a mistake in the texts or no such sound.</summary>
    public static bool Run(string texts, string output, string[] names)
    {
        try
        {
            Play(texts, output, names);
            return true;
        }
        catch (Exception error) when (error.GetBaseException() is TextError)
        {
            Console.Error.WriteLine(error.GetBaseException().Message);
            return false;
        }
    }

    private static void Play(string texts, string output, string[] names)
    {
        Dictionary<string, Patch> patches = Patch.ReadAll(texts);
        Directory.CreateDirectory(output);
        Parallel.ForEach(names, name =>
        {
            string score = Path.Combine(texts, name + ".song"), wave = Path.Combine(output, name.Replace('/', '.') + ".wav");
            Samples sound;
            string more;
            if (File.Exists(score))
            {
                Song song = new(score, patches);
                (sound, int from, int to) = new Stage(song).Perform();
                if (song.Parts.Exists(part => part.Fight))
                {
                    Samples fight = new Stage(song, fight: true).Perform().Samples;
                    Console.WriteLine($"{name}: in a fight {Loudness.Whole(fight):0.0} LUFS more");
                    fight.Add(sound, 0, 1);
                    File.WriteAllBytes(Path.ChangeExtension(wave, "fight.wav"), SoundFile.ToWave(fight));
                }
                more = $"loop {from}..{to} ({Seam(sound, from, to):0} dB apart); {Melody(song)}{string.Concat(Clashes(song).Select(c => "\n  " + c))}";
                File.WriteAllBytes(Path.ChangeExtension(wave, "ogg"), SoundFile.ToOgg(sound, from, to));
            }
            else
            {
                (Patch? patch, int which) = patches.Values.SelectMany(p => p.Names.Select((n, i) => (p, i))).FirstOrDefault(p => $"/{p.p.Names[p.i]}".EndsWith($"/{name}"));
                sound = patch == null ? throw new TextError($"no song or sound '{name}'") : patch.Kind == "" ? patch.Play(new(220, 0.5f), 1) : patch.Finished(which);
                more = $"loudest {Loudness.Loudest(sound):0.0} LUFS";
            }
            File.WriteAllBytes(wave, SoundFile.ToWave(sound));
            Console.WriteLine($"{name}: {sound.Length / (float)Samples.RATE:0.00} s, {Loudness.Whole(sound):0.0} LUFS, peak {20 * MathF.Log10(sound.Peak()):0.0} dB, {more}");
        });
    }

    /// <summary>How far the sound after the loop's start is from the sound after its end: below -40 dB nobody hears the jump.</summary>
    private static float Seam(Samples s, int from, int to)
    {
        double difference = 1e-12, power = 1e-12;
        for (int i = 0; i < Samples.RATE / 5 && to + i < s.Length; i++)
        {
            difference += Math.Pow(s.Left[from + i] - s.Left[to + i], 2);
            power += Math.Pow(s.Left[from + i], 2);
        }
        return (float)(10 * Math.Log10(difference / power));
    }

    /// <summary>Figures of the lead: chord tones on strong beats (70 % or more sounds settled), steps against leaps, range.</summary>
    private static string Melody(Song song)
    {
        int strong = 0, fits = 0, moves = 0, steps = 0, low = 127, high = 0;
        foreach (Section section in song.Sections.Values)
        {
            foreach ((Event e, int last) in Line(song, section, "lead"))
            {
                if (e.Step % 8 == 0 || e.Steps >= 6) { strong++; if (Distance(section, e) == 0) fits++; }
                if (last > 0 && last != e.Key) { moves++; if (Math.Abs(last - e.Key) <= 2) steps++; }
                (low, high) = (Math.Min(low, e.Key), Math.Max(high, e.Key));
            }
        }

        return strong == 0 ? "no lead" : $"lead: {100 * fits / strong} % chord tones on strong notes, {100 * steps / Math.Max(1, moves)} % steps, range {high - low}";
    }

    /// <summary>Places that grate: long notes a semitone beside the chord, or beside what another melody holds.</summary>
    private static IEnumerable<string> Clashes(Song song)
    {
        foreach ((string name, Section section) in song.Sections)
        {
            List<Event> lead = Line(song, section, "lead").Select(n => n.Event).ToList();
            List<Event> second = Line(song, section, "second").Select(n => n.Event).ToList();
            string Place(Event e) => $"section {name}, bar {e.Step / song.Bar + 1}, step {e.Step % song.Bar + 1}";
            foreach (List<Event> voice in (List<Event>[])[lead, second])
            {
                for (int i = 0; i < voice.Count; i++)
                {
                    // a note between two neighbours only passes by
                    bool passes = i > 0 && i + 1 < voice.Count && Math.Abs(voice[i - 1].Key - voice[i].Key) <= 2 && Math.Abs(voice[i + 1].Key - voice[i].Key) <= 2;
                    if (voice[i].Steps >= 4 && !passes && Distance(section, voice[i]) == 1) yield return $"{Place(voice[i])}: long note beside the chord";
                }
            }

            foreach (Event a in lead)
            {
                foreach (Event b in second)
                {
                    if (Math.Min(a.Step + a.Steps, b.Step + b.Steps) - Math.Max(a.Step, b.Step) >= 3 && Math.Abs(a.Key - b.Key) % 12 is 1 or 11)
                        yield return $"{Place(a)}: lead and second a semitone apart";
                }
            }
        }
    }

    private static IEnumerable<(Event Event, int Last)> Line(Song song, Section section, string part)
    {
        int last = 0;
        if (song.Parts.Find(p => p.Name == part) is { } voice)
            foreach (Event e in song.Events(section, voice)) { yield return (e, last); last = e.Key; }
    }

    /// <summary>Semitones to the nearest tone of the chord in which most of the note sounds: many come early.</summary>
    private static int Distance(Section section, Event e)
    {
        Chord chord = section.ChordAt(e.Step + e.Steps / 2);
        return chord.Tones.Append(chord.Bass - chord.Root).Min(t => { int d = ((e.Key - section.Up - chord.Root - t) % 12 + 12) % 12; return Math.Min(d, 12 - d); });
    }
}
