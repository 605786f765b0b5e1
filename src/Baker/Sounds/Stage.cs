using System.Linq;

namespace Halvanes.Baker;

/// <summary>Performs a song: plays each part, sets it to its level, places it in the room and masters the whole.</summary>
/// <param name="fight">Only what is let in over the rest when somebody fights.</param>
internal sealed class Stage(Song song, bool fight = false)
{
    private const int TAIL = 4 * Samples.RATE;            // samples in which a song that ends rings out
    private const int LOOP_TAIL = Samples.RATE / 4;       // samples behind a loop's end
    private const float SETTLE_TIME = 3.5f;               // seconds after which no echo of what came before a loop is left
    private const float HIT_TIME = 9f;                    // seconds; a drum that isn't held rings out
    private const float HELD = 0.96f;                     // the part of its length for which a note is held
    private const int TAKES = 3;                          // of each note: that keeps repeats alive
    private const int DUCK_LEAD = 96;                     // samples in which a part steps back before a kick: no click

    private readonly List<(Section Section, int Start, int Place)> m_order = [];    // Start in samples

    /// <summary>The loop points lie some bars after the repeated part's start, where no echo of what came before is left.</summary>
    public (Samples Samples, int LoopStart, int LoopEnd) Perform()
    {
        // in steps
        int end = 0, loop = 0, settle = 0;
        for (int place = 0; place < song.Order.Count; place++)
        {
            if (place == song.LoopFrom) loop = end;
            end = Append(place, end);
        }
        if (song.LoopFrom >= 0)
        {
            settle = song.BarSteps * (int)MathF.Ceiling(SETTLE_TIME * Samples.RATE / song.BarLength);
            int next = end;
            for (int place = song.LoopFrom; next < end + settle + song.BarSteps; place++) next = Append(place, next);
        }

        int length = (end + settle) * song.StepLength + (song.LoopFrom >= 0 ? LOOP_TAIL : TAIL);
        Samples mix = Mix(length);
        if (fight) Effects.Limit(mix, 0.6f);    // it is as loud as its parts say
        else Master(mix);
        return (mix, (loop + settle) * song.StepLength, (end + settle) * song.StepLength);
    }

    /// <returns>The step at which it ends.</returns>
    private int Append(int place, int step)
    {
        Section section = song.Order[place];
        m_order.Add((section, step * song.StepLength, place));
        return step + section.Bars * song.BarSteps;
    }

    private Samples Mix(int length)
    {
        Samples mix = new(length), hall = new(length), voice = new(length);
        List<int> kicks = Kicks();
        foreach (Part part in song.Parts.Where(part => part.Fight == fight))
        {
            voice.Clear();
            Play(part, voice);
            if (part.Thin > 0) Effects.Run(voice, "high", part.Thin);
            float loud = Loudness.Whole(voice);
            if (loud <= Loudness.SILENCE) continue;

            voice.Scale(Loudness.Gain(song.Loud + part.Level - loud));
            foreach ((Section section, int start, _) in m_order)
            {
                foreach ((_, Curve hz) in section.Sweeps.Where(sweep => sweep.Part == part.Name)) Sweep(voice, hz, start, section.Bars * song.BarLength);
            }
            if (part.Duck > 0) Duck(voice, kicks, part.Duck);
            if (part.Echo > 0) Effects.Run(voice, "echo", part.EchoSteps * song.StepLength / Samples.RATE, part.EchoBack, part.Echo);
            voice.Scale(Math.Min(1, 1 - part.Pan), Math.Min(1, 1 + part.Pan));
            mix.Add(voice, 0, 1);
            if (part.Hall > 0) hall.Add(voice, 0, part.Hall);
        }
        Room.Add(hall, mix, seconds: 1.9f, mix: 1, darkHz: 5500);
        return mix;
    }

    /// <summary>Their places in samples.</summary>
    private List<int> Kicks()
    {
        Part? kick = song.Parts.Find(part => part.Name == "kick");
        return kick == null ? [] : [.. m_order.SelectMany(turn => song.Events(turn.Section, kick).Select(hit => turn.Start + PlaceOf(hit)))];
    }

    /// <summary>In samples from its section's start.</summary>
    private int PlaceOf(in Event note) => (int)((note.Step + note.Step % 2 * song.Swing) * song.StepLength);

    /// <summary>Equal notes are made once for each take.</summary>
    private void Play(Part part, Samples voice)
    {
        Dictionary<(int, int, int, int, int), Samples> takes = [];
        int seed = Chance.Seed(part.Name);
        foreach ((Section section, int start, int place) in m_order)
        {
            foreach (Event note in song.Events(section, part))
            {
                int force = (int)(note.Force * 20), take = note.Step % TAKES;
                (int, int, int, int, int) key = (note.Key, note.Steps, force, note.From, take);
                if (!takes.TryGetValue(key, out Samples? sound))
                {
                    sound = part.Patch.Play(NoteFor(part, note, force / 20f), seed + take);
                    takes[key] = sound;
                }
                // nobody plays like a clock; but each round is like the last, so the loop's ends fit
                Chance hand = new(seed + 7919 * place + 131 * note.Step + note.Key);    // primes: hardly two notes share a seed
                int late = (int)(hand.Next() * part.Loose * Samples.RATE / 1000);
                voice.Add(sound, Math.Max(0, start + PlaceOf(note) + late), 1 + hand.Next() * 0.02f * part.Loose);
            }
        }
    }

    private Note NoteFor(Part part, in Event note, float force)
    {
        bool isDrum = note.Key == 0;
        float hz = isDrum ? part.Patch.Hz : Tuning.Hz(note.Key);
        float gate = isDrum && note.Steps == 1 ? HIT_TIME : note.Steps * song.StepLength * HELD / Samples.RATE;
        return new Note(hz, gate, force, note.From == 0 ? 0 : Tuning.Hz(note.From));
    }

    /// <summary>Opens or closes a low-pass over a whole section.</summary>
    private static void Sweep(Samples voice, Curve curve, int start, int length)
    {
        Chance dice = new(1);
        Ramp hz = curve.Draw(ref dice, 1, length / (float)Samples.RATE);
        Filter left = default, right = default;
        for (int i = 0; i < length && start + i < voice.Length; i++)
        {
            if (i % 32 == 0)
            {
                float cut = hz.At(i / (float)Samples.RATE);
                left.Set(cut, 0.9f);
                right.Set(cut, 0.9f);
            }
            left.Run(voice.Left[start + i], out voice.Left[start + i], out _, out _);
            right.Run(voice.Right[start + i], out voice.Right[start + i], out _, out _);
        }
    }

    /// <summary>Side-chain: the part steps back at each kick and swells until the next beat.</summary>
    private void Duck(Samples voice, List<int> kicks, float depth)
    {
        int beat = 4 * song.StepLength;
        for (int k = 0; k < kicks.Count; k++)
        {
            int end = Math.Min(voice.Length, kicks[k] + beat);
            if (k + 1 < kicks.Count) end = Math.Min(end, kicks[k + 1] - DUCK_LEAD);
            for (int i = Math.Max(0, kicks[k] - DUCK_LEAD); i < end; i++)
            {
                int since = i - kicks[k];
                float back = since < 0 ? -since / (float)DUCK_LEAD : MathF.Pow(since / (float)beat, 1.5f);
                float keep = 1 - depth * (1 - back);
                voice.Left[i] *= keep;
                voice.Right[i] *= keep;
            }
        }
    }

    /// <summary>Glue, loudness, ceiling.</summary>
    private void Master(Samples mix)
    {
        Effects.Run(mix, "high", 28);
        mix.Scale(Loudness.Gain(song.Loud - Loudness.Whole(mix)));
        Effects.Run(mix, "squash", song.Loud + 5, 2, 0.015f, 0.18f);
        mix.Scale(Loudness.Gain(song.Loud - Loudness.Whole(mix)));
        Effects.Limit(mix, 0.8f);
    }
}
