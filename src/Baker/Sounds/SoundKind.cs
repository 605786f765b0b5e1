namespace Halvanes.Baker;

/// <summary>How loud a kind of effect is, and whether it fills both speakers. The others can come from a side.</summary>
/// <param name="Loud">LUFS, of the loudest eighth of a second.</param>
/// <param name="Warns">All else steps aside for it.</param>
internal readonly record struct SoundKind(float Loud, bool Stereo, bool Warns = false)
{
    private const float MIDDLE = 4.5f;    // dB that the sound library takes from a mono sound between the speakers

    public float Recorded => Stereo ? Loud : Loud + MIDDLE;

    public static readonly Dictionary<string, SoundKind> ALL = new()
    {
        ["ambience"] = new(-30f, true),
        ["step"] = new(-26f, false),
        ["ui"] = new(-21.5f, true),
        ["move"] = new(-22f, false),
        ["pickup"] = new(-20f, false),
        ["shot"] = new(-18f, false),
        ["voice"] = new(-17f, false),
        ["hit"] = new(-16f, false),
        ["reward"] = new(-16f, true),
        ["warning"] = new(-14f, false, true),
        ["alarm"] = new(-15f, true, true),
        ["blast"] = new(-12f, true),
    };
}
