using KVO;

namespace Halvanes;

/// <summary>Looks up once a run which game of the house could be recommended.</summary>
public sealed class CrossPromotionHandler : Singleton<CrossPromotionHandler>
{
    public const string CP_NEXT_GAME = "CP_NEXT_GAME";

    private const string LIST = "kvo_droid_list", THIS = "halvanes";
    private const int MOST_TRIES = 3;

    private readonly List<AppURLInfo> m_apps = [];    // without this one

    /// <summary>The look-up is over, whatever came of it.</summary>
    public bool m_finished { get; private set; }

    /// <summary>Null without its picture.</summary>
    public AppURLInfo? m_feautureGame { get; private set; }

    public int GetAppCount() => m_apps.Count;
    public bool IsAvailable() => m_finished && m_feautureGame != null;

    /// <summary>Null: there is no such page.</summary>
    public static Uri? GetStoreLink(string bundleID) => ServiceSettings.Below($"store?id={Uri.EscapeDataString(bundleID)}");

    /// <summary>Counts on: the next run shows the next game.</summary>
    public static int GetNextGame()
    {
        int next = World.Current.Prefs.Int(CP_NEXT_GAME);
        World.Current.Prefs.Set(CP_NEXT_GAME, next + 1);
        return next;
    }

    /// <returns>Whether there is a choice.</returns>
    public bool GetAppList(string text)
    {
        TagFile file = new();
        string? featured = null;
        if (file.LoadFromData(text) == 0)
        {
            foreach (TagLine line in file.m_root.m_lines)
            {
                if (line.m_name == "FEAUTRE") featured = line.GetArgString(0, out string name) ? name : null;
                else if (line.m_name == "GAME" && line.GetArgString(0, out string app) && line.GetArgString(1, out string bundle) && app != THIS)
                    m_apps.Add(new AppURLInfo { appName = app, bundleID = bundle });
            }
        }
        foreach (AppURLInfo app in m_apps) app.feature = app.appName == featured;
        return m_apps.Count > 1;
    }

    protected override void OnFirstFrame() => ServiceSettings.WhenThere(this, () => Fetch(LIST, MOST_TRIES, list =>
    {
        if (list.IsGood) GetAppList(System.Text.Encoding.UTF8.GetString(list.Bytes));
        AppURLInfo? candidate = m_apps.Find(static app => app.feature) ?? (m_apps.Count > 0 ? m_apps[GetNextGame() % m_apps.Count] : null);
        if (candidate == null) m_finished = true;
        else Fetch($"{Uri.EscapeDataString(candidate.appName)}.png", MOST_TRIES, picture =>
        {
            candidate.image = picture.IsGood ? World.Content.SpriteFrom(picture.Bytes) : null;
            if (candidate.image != null) m_feautureGame = candidate;
            m_finished = true;
        });
    }));

    private static void Fetch(string file, int tries, Action<Answer> then)
    {
        Uri? address = ServiceSettings.Storage is { } storage ? new Uri(storage, file) : null;
        ServiceClient.Download(address, answer =>
        {
            if (answer.Status == 0 && tries > 1) Fetch(file, tries - 1, then);
            else then(answer);
        });
    }
}
