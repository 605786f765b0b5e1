namespace Halvanes;

/// <summary>The maps side by side, and the levels on them.</summary>
public sealed class UIMapPage : UIPage
{
    private const int DIAMONDS = 6;    // thaw the last door

    public UIDiamondCollectPage m_uiDiamondCollectPage = null!;

    public static UIMapPage? I { get => Only<UIMapPage>.One; private set => Only<UIMapPage>.One = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        for (int i = 0; i < World.Input.Pointers.Count; i++)
            if (World.Input.Pointers[i] is { WentDown: true } pointer && (pointer.Pressed is not { } pressed || pressed.GetAbove<UIPage>() == this)) AnswerLocked(pointer.Position);
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>The page over it leads home.</summary>
    public override void OnBackButtonDown() { }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button.Object.Name == "InfoButton") Describe(button.Object.GetAbove<LevelLocation>());
        else if (button.Object.Name.Contains("Location", StringComparison.Ordinal) && button.Object.Get<LevelLocation>() is { } location) Select(location);
    }

    /// <summary>A level that is still closed is no button yet, but whoever presses its lock hears what opens it.</summary>
    private void AnswerLocked(Vector2 pixel)
    {
        const float LOCK = 36f;    // canvas units from its middle
        Vector2 place = World.Screen.ToCanvas(pixel);
        if (MapHandler.I is not { } map) return;
        string last = "";
        foreach (LevelLocation location in map.m_locations)
        {
            if (location.IsUnlock()) last = location.Level;
            else if (Vector2.Distance(new Vector2(location.Object.Position.X, location.Object.Position.Y), place) < LOCK)
                UIInformPage.instance?.ShowText(theLocalizer.Format("MENU_LEVEL_LOCKED", last), true, false);
        }
    }

    private static void Select(LevelLocation location)
    {
        if (IsFrozen(location.m_info)) return;
        if (location.IsUnlock()) MapHandler.I?.SetPosSelectLevel(location);
        else Describe(location);
    }

    /// <summary>The last door wants its diamonds, however the player comes to it. If they are missing, he is told.</summary>
    internal static bool IsFrozen(LevelInfo level)
    {
        if (!level.IsEndOfStage(level.m_stageID) || UserStorageHandler.Instance.GetDiamondCount() >= DIAMONDS) return false;
        UIMessageBox.Tell("MENU_LAST_BALL_TITLE", "MENU_LAST_BALL_DESC");
        return true;
    }

    private static void Describe(LevelLocation? location)
    {
        if (location is not null) UIMessageBox.instance?.ShowMessage("", theLocalizer.GetText($"{location.GetDescText()}_DESC"), MB.OK, MB.OK, MB.INVALID);
    }
}
