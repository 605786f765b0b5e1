using System.Linq;

namespace Halvanes.Baker;

/// <summary>Performs a song: plays each part, sets it to its level, places it in the room and masters the whole.</summary>
/// <param name="fight">Only what is let in over the rest when somebody fights.</param>
internal sealed class Stage(Song song, bool fight = false)
{
    private readonly List<(Section Section, int Start, int Place)> m_order = [];

    /// <summary>The loop points lie some bars after the repeated part's start, where no echo of what came before is left.</summary>
    public (Samples Samples, int LoopStart, int LoopEnd) Perform()
    {
        int steps = 0, loop = 0, settle = 0;
        for (int i = 0; i < song.Order.Count; i++)
        {
            if (i == song.LoopFrom) loop = steps;
            Append(i, ref steps);
        }
        int end = steps, tail = 4 * Samples.RATE;
        if (song.LoopFrom >= 0)
        {
            settle = song.Bar * (int)MathF.Ceiling(3.5f * Samples.RATE / (song.Step * song.Bar));
            tail = Samples.RATE / 4;
            for (int i = song.LoopFrom; steps < end + settle + song.Bar; i++) Append(i, ref steps);
        }

        int length = (end + settle) * song.Step + tail;
        Samples mix = new(length), hall = new(length), bus = new(length);
        Part? kick = song.Parts.Find(p => p.Name == "kick");
        List<int> beats = kick == null ? [] : [.. m_order.SelectMany(o => song.Events(o.Section, kick).Select(e => o.Start + Beat(e)))];
        foreach (Part part in song.Parts)
        {
            if (part.Fight != fight) continue;
            bus.Clear();
            Play(part, bus);
            if (part.Thin > 0) Effects.Run(bus, "high", [part.Thin]);
            float loud = Loudness.Whole(bus);
            if (loud < -69) continue;
            bus.Scale(Db(song.Loud + part.Level - loud));
            foreach ((Section section, int start, _) in m_order)
            {
                foreach ((string name, Curve curve) in section.Sweeps)
                    if (name == part.Name) Sweep(bus, curve, start, section.Bars * song.Bar * song.Step);
            }

            if (part.Duck > 0) Duck(bus, beats, part.Duck);
            if (part.Echo > 0) Effects.Run(bus, "echo", [part.EchoSteps * song.Step / Samples.RATE, part.EchoBack, part.Echo]);
            bus.Scale(Math.Min(1, 1 - part.Pan), Math.Min(1, 1 + part.Pan));
            mix.Add(bus, 0, 1);
            if (part.Hall > 0) hall.Add(bus, 0, part.Hall);
        }
        Room.Add(hall, mix, 1.9f, 1, 5500);
        if (fight) Effects.Limit(mix, 0.6f);    // it is as loud as its parts say
        else Master(mix);
        return (mix, (loop + settle) * song.Step, (end + settle) * song.Step);
    }

    private void Append(int place, ref int steps)
    {
        Section section = song.Order[place];
        m_order.Add((section, steps * song.Step, place));
        steps += section.Bars * song.Bar;
    }

    /// <summary>In samples from its section's start.</summary>
    private int Beat(in Event e) => (int)((e.Step + e.Step % 2 * song.Swing) * song.Step);

    /// <summary>Equal notes are made once; three takes of each keep repeats alive.</summary>
    private void Play(Part part, Samples bus)
    {
        Dictionary<(int, int, int, int, int), Samples> takes = new();
        foreach ((Section section, int start, int place) in m_order)
        {
            foreach (Event e in song.Events(section, part))
            {
                int force = (int)(e.Force * 20), take = e.Step % 3;
                if (!takes.TryGetValue((e.Key, e.Steps, force, e.From, take), out Samples? sound))
                {
                    // a drum that isn't held rings out
                    float hz = e.Key == 0 ? part.Patch.Hz : Tuning.Hz(e.Key), from = e.From == 0 ? 0 : Tuning.Hz(e.From);
                    float gate = e.Key == 0 && e.Steps == 1 ? 9 : e.Steps * song.Step * 0.96f / Samples.RATE;
                    sound = takes[(e.Key, e.Steps, force, e.From, take)] = part.Patch.Play(new(hz, gate, force / 20f, from), Chance.Seed(part.Name) + take);
                }
                // nobody plays like a clock; but each round is like the last, so the loop's ends fit
                Chance hand = new(Chance.Seed(part.Name) + 7919 * place + 131 * e.Step + e.Key);
                bus.Add(sound, Math.Max(0, start + Beat(e) + (int)(hand.Next() * part.Loose * Samples.RATE / 1000)), 1 + hand.Next() * 0.02f * part.Loose);
            }
        }
    }

    /// <summary>Opens or closes a low-pass over a whole section.</summary>
    private static void Sweep(Samples bus, Curve curve, int start, int length)
    {
        Chance dice = new(1);
        Ramp hz = curve.Draw(ref dice, 1, length / (float)Samples.RATE);
        Filter left = default, right = default;
        for (int i = 0; i < length && start + i < bus.Length; i++)
        {
            if (i % 32 == 0) { left.Set(hz.At(i / (float)Samples.RATE), 0.9f); right.Set(hz.At(i / (float)Samples.RATE), 0.9f); }
            left.Run(bus.Left[start + i], out bus.Left[start + i], out _, out _);
            right.Run(bus.Right[start + i], out bus.Right[start + i], out _, out _);
        }
    }

    /// <summary>Side-chain: the part steps back at each kick and swells until the next beat.</summary>
    private void Duck(Samples bus, List<int> beats, float depth)
    {
        const int lead = 96;
        for (int k = 0; k < beats.Count; k++)
        {
            int end = Math.Min(bus.Length, beats[k] + song.Step * 4);
            if (k + 1 < beats.Count) end = Math.Min(end, beats[k + 1] - lead);
            for (int i = Math.Max(0, beats[k] - lead); i < end; i++)
            {
                int since = i - beats[k];
                float back = since < 0 ? -since / (float)lead : MathF.Pow(since / (song.Step * 4f), 1.5f), keep = 1 - depth * (1 - back);
                bus.Left[i] *= keep;
                bus.Right[i] *= keep;
            }
        }
    }

    /// <summary>Glue, loudness, ceiling.</summary>
    private void Master(Samples mix)
    {
        Effects.Run(mix, "high", [28]);
        mix.Scale(Db(song.Loud - Loudness.Whole(mix)));
        Effects.Run(mix, "squash", [song.Loud + 5, 2, 0.015f, 0.18f]);
        mix.Scale(Db(song.Loud - Loudness.Whole(mix)));
        Effects.Limit(mix, 0.8f);
    }

    private static float Db(float db) => MathF.Pow(10, db / 20);
}
