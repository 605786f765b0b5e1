namespace Halvanes;

/// <summary>A short notice. It goes by itself, or at a press anywhere. A click still reaches the button below.</summary>
public sealed class UIInformPage : UIPage
{
    private const float SHOW_TIME = 2f;    // seconds

    private static readonly Key[] ARROWS = [Key.Left, Key.Right, Key.Up, Key.Down];
    private static readonly Vector2 ASIDE = new(204f, -322f);    // canvas units from its usual place: below a level's card

    public Label m_tutText = null!;

    private bool m_autoHide, m_aside;
    private float m_timer;

    public static UIInformPage? instance { get => Only<UIInformPage>.One; private set => Only<UIInformPage>.One = value; }

    protected override void OnCreated()
    {
        instance = this;
        base.OnCreated();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_enabled && !m_autoHide && Array.Exists(ARROWS, World.Input.WentDown)) Leave();    // he wants to choose on the page below
        if (!m_autoHide || !m_enabled) return;
        m_timer += Delta;
        if (m_timer > SHOW_TIME) Enable(false);
    }

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        if (editor || m_tutText is null) m_tutText = KVOHelper.FindChildRecursive<Label>(Object, "ContentText")!;
    }

    public override bool IsModalUI() => true;

    /// <param name="autoHide">Else it waits for the press.</param>
    /// <param name="left">It explains the page, and stands where it leaves that free.</param>
    public void ShowText(string t, bool autoHide, bool left)
    {
        m_tutText.Align = left ? Align.Left : Align.Centre;
        m_tutText.Text = t;
        m_autoHide = autoHide;
        m_timer = 0f;
        Enable(true);
        if (left != m_aside) Move(left);
        SoundManager.PlaySoundEvent("event:/ui/UiNotification");
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (!IsButtonClicked(button, "DarkPanel")) return;
        Leave();
        for (int i = 0; i < World.Input.Pointers.Count; i++)
            if (World.Input.Pointers[i] is { WentUp: true } pointer) HandOn(pointer);
    }

    /// <summary>What explains a page goes with it.</summary>
    public override void OnBackButtonDown()
    {
        Enable(false);
        if (m_aside) UIHandler.I?.TopMenu?.OnBackButtonDown();
        else SoundManager.Click();
    }

    private void Leave()
    {
        Enable(false);
        DisableRaycaster();
    }

    /// <summary>The dark around the page below doesn't count: a click beside a notice closes nothing else.</summary>
    private void HandOn(Pointer pointer)
    {
        if (World.Input.FindTouched?.Invoke(pointer)?.Object.GetAbove<Button>() is { } below && below.Object.Name != "DarkPanel") below.Click();
    }

    /// <summary>Only once it is on: before that its panel doesn't know its place. Aside it comes from the other side, not over the card.</summary>
    private void Move(bool aside)
    {
        UIMovHelper panel = m_tutText.Object.GetAbove<UIMovHelper>()!;
        Vector2 place = panel.GetOrgPosition(), slide = place - panel.GetOrgHidePosition();
        place += aside ? ASIDE : -ASIDE;
        panel.SetOrgPosition(place);
        panel.SetOrgHidePosition(place + slide);
        m_aside = aside;
    }
}
