using System.Globalization;

namespace Halvanes;

/// <summary>What a level is known by. It stands at the horizon, and one passes it only slowly.</summary>
/// <param name="Sheet">Of its own. Its part "stands" stands, "moves" turns or sways round the same point.</param>
/// <param name="Turns">Degrees per step.</param>
/// <param name="Sways">Degrees to each side; not both.</param>
public sealed record Landmark(string Sheet, float Turns, float Sways)
{
    /// <summary>The attributes are for the painter alone.</summary>
    public static Landmark? Take(Element platform)
    {
        float turns = Number(platform, "turns"), sways = Number(platform, "sways");
        return LevelBuilder.Take(platform, "landmark") is { } named ? new Landmark("landmark-" + named.Value, turns, sways) : null;
    }

    private static float Number(Element platform, string name)
    {
        if (LevelBuilder.Take(platform, name) is not { } written) return 0f;
        if (float.TryParse(written.Value, CultureInfo.InvariantCulture, out float number)) return number;
        throw new ContentException(written.Place, $"\"{name}\" is a number of degrees, not \"{written.Value}\"");
    }
}
