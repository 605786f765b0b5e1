using System.Text.RegularExpressions;

namespace Halvanes.Tests;

// What a player sees and hears.
public sealed partial class HeadlessGame
{
    private readonly Dictionary<string, Sheet?> m_sheets = [];    // for Sight

    /// <summary>Whether this text can be read on the screen. Its places may hold anything.</summary>
    /// <param name="textId">Of the game's tables ("MENU_STAGE"), or the very words where it is none.</param>
    public bool Sees(string textId)
    {
        string text = theLocalizer.GetText(textId);
        string pattern = Regex.Replace(Regex.Escape(text.Length > 0 ? text : textId), @"\\\{\d[^}]*}", ".*");
        List<Label> labels = [];
        World.FindAll(labels);
        return labels.Exists(label => Regex.IsMatch(label.Text, pattern, RegexOptions.Singleline) && IsSeen([label]));
    }

    /// <summary>Whether something of that name is in view, not transparent and not covered.</summary>
    public bool Shows(string name)
    {
        List<SceneObject> found = [];
        foreach (SceneObject root in World.Roots) Collect(root, name, found);
        foreach (SceneObject target in found)
        {
            List<Visual> visuals = [];
            target.GetAllBelow(visuals);
            if (IsSeen(visuals.FindAll(visual => visual.IsOn))) return true;
        }
        return false;
    }

    /// <summary>Whether this sound has begun since somebody last asked for it. Case does not matter.</summary>
    public bool Heard(string path) => HeardTimes(path) > 0;

    /// <summary>How often it has begun since then.</summary>
    public int HeardTimes(string path) => m_heard.RemoveAll(heard => heard.Equals(path, StringComparison.OrdinalIgnoreCase));

    /// <summary>What the last step asks of the painter.</summary>
    public DrawList List => m_list ?? World.Step();

    /// <summary>What the last step shows, painted as in the window.</summary>
    public Snapshot Picture() => new(List, World);

    /// <summary>Of the pictures that come with the open scene: what the graphics card holds from the start.</summary>
    public float Megabytes()
    {
        float bytes = 0f;
        foreach (string name in World.Content.Wanted)
            if (World.Content.Parts(name) is { } sheet) bytes += 4f * sheet.Width * sheet.Height;
        return bytes / 1e6f;
    }

    private bool IsSeen(List<Visual> visuals)
    {
        if (m_list == null) Step();
        return new Sight(m_list!, World.Content, m_sheets).Sees(visuals);
    }
}
