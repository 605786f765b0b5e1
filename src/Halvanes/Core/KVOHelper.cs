namespace Halvanes;

/// <summary>Small questions that everybody asks.</summary>
public static class KVOHelper
{
    /// <summary>A service on this machine needs no network.</summary>
    public static bool IsOnline() => World.Current.Devices.IsOnline || ServiceSettings.Address is { IsLoopback: true };

    /// <summary>Loops always are.</summary>
    public static bool IsSkelAnimationRunning(Puppet? skel) => skel.Exists() && skel.Current is { } clip && (clip.Loop || !clip.IsDone);

    /// <summary>Appends a number in groups of three digits: "1 234 567".</summary>
    public static void FormatScoreString(ref string sOut, long nScore, string? szSuffix = null)
    {
        string digits = "";
        for (; nScore is >= 1000 or <= -1000; nScore /= 1000) digits = $" {nScore % 1000:D3}{digits}";
        sOut += $"{nScore}{digits}{szSuffix}";
    }

    /// <summary>The first child of that name that has one, depth first.</summary>
    public static T? FindChildRecursive<T>(SceneObject obj, string name) where T : class
    {
        foreach (SceneObject child in obj.Children)
        {
            if (child.Exists() && child.GetBelow<T>(name) is { } found) return found;
        }
        return null;
    }
}
