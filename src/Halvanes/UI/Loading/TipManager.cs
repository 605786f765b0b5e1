namespace Halvanes;

/// <summary>Shows another tip on each loading screen.</summary>
public sealed class TipManager : Component
{
    public enum TipType { None = 0, ByLevel = 1, Random = 2 }

    public const string TIP_COUNT = "TIP_COUNT";    // the last one shown

    public Label m_tmpTip = null!;
    public TipType m_tipType;
    public string TAG = "TIP_RANDOM";

    public TipType GetTipType() => m_tipType;
    public void ShowTip(string strContent) => m_tmpTip.Text = strContent;

    public string GetTextByIndex(int index) => theLocalizer.GetText($"{TAG}_{index}");

    /// <summary>How many tips by chance there are.</summary>
    public int LoadText()
    {
        int count = 0;
        while (TAG.Length > 0 && GetTextByIndex(count).Length > 0) count++;
        return count;
    }

    public string GetContentTipRandom() => GetTextByIndex(World.Dice.Int(0, LoadText()));

    public string GetContentTipByLevel(LevelInfo levelInfo) =>
        theLocalizer.GetText($"TIP_LEVEL_{levelInfo.m_stageID + 1}_{levelInfo.m_mapID + 1}_{levelInfo.m_levelID + 1}");

    /// <summary>In order; after the last one it begins again.</summary>
    protected override void OnFirstFrame()
    {
        int number = World.Prefs.Int(TIP_COUNT) + 1;
        if (GetNumbered(number).Length == 0) number = 1;
        World.Prefs.Set(TIP_COUNT, number);
        World.Prefs.Save();
        ShowTip(GetNumbered(number));
    }

    private static string GetNumbered(int number) => theLocalizer.GetText($"TIP_{number:D3}");
}
