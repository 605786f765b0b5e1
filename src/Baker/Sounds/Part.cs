namespace Halvanes.Baker;

/// <summary>One voice of a song: a patch, its loudness against the whole, its place.</summary>
internal sealed class Part
{
    public string Name { get; }
    public Patch Patch { get; }
    public float Level { get; } = -10f;       // dB against the whole
    public float Pan { get; }                 // -1 left, 1 right
    public float Duck { get; }                // how far it steps back at each kick, up to 1
    public float Hall { get; }                // how much of it goes into the room
    public float Echo { get; }                // its loudness
    public float EchoSteps { get; } = 3f;     // sixteenths until it comes
    public float EchoBack { get; } = 0.35f;   // how much of each echo comes once more
    public float Thin { get; }                // Hz; what is lower is taken out
    public float Loose { get; } = 5f;         // milliseconds that a note may come early or late
    public int From { get; } = 60;            // the key at which its chords begin
    public bool Bass { get; }
    public bool Fight { get; }                // it is let in when somebody fights

    public Part(Line line, Dictionary<string, Patch> patches)
    {
        if (line.Words.Length < 3 || !patches.TryGetValue(line.Words[2], out Patch? patch)) throw line.Error("write: part NAME PATCH, with a patch that exists");

        Name = line.Words[1];
        Patch = patch;
        if (Name == "kick") Loose = 0;    // the others play to it
        foreach ((string key, string[] values) in line.Pairs(3))
        {
            switch (key)
            {
                case "level": Level = Value(0, 0); break;
                case "pan": Pan = Value(0, 0); break;
                case "duck": Duck = Value(0, 0.5f); break;
                case "hall": Hall = Value(0, 0.2f); break;
                case "echo": (Echo, EchoSteps, EchoBack) = (Value(0, 0.2f), Value(1, 3), Value(2, 0.35f)); break;
                case "thin": Thin = Value(0, 150); break;
                case "loose": Loose = Value(0, 5); break;
                case "from": From = (int)Value(0, 60); break;
                case "fight": Fight = true; break;
                case "bass": (Bass, From) = (true, (int)Value(0, 33)); break;
                default: throw line.Error($"a part has no '{key}'");
            }

            float Value(int place, float other) => place < values.Length ? line.Real(values[place]) : other;
        }
    }
}
