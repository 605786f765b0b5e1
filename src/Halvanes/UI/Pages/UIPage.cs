namespace Halvanes;

/// <summary>Base of every page. It opens and closes softly, and hands on its buttons' clicks and the back key.</summary>
public class UIPage : Component
{
    protected const float OPEN = 0.9f;           // from here on one has seen it, and its keys count
    private const float NEARLY_OPEN = 0.999f, NEARLY_CLOSED = 0.01f;
    private const float REST = 0.2f;             // seconds without a finger: who hammers on a button doesn't lift his for so long

    public bool m_showAll = true;                // its panels slide in and out with it
    public float DARK_LEVEL_FACTOR = 0.5f;       // how much light the dark behind it lets through
    public float m_smoothDampTime = 0.15f;       // seconds

    protected bool m_started, m_enabled, m_visible;
    protected float m_fTransitionFactor;         // 0 closed, 1 open
    protected Group? m_canvasGroup;
    protected UIMovHelper[] m_moveUIs = [];
    protected Button[] m_allButtons = [];
    protected SceneObject? m_mainHolder;
    protected RadiusRaycaster? m_raycaster;

    private Picture? m_darkPanel;
    private Canvas? m_canvas;
    private Colour m_darkColor;
    private float m_velocity;
    private bool m_dirty = true;                 // the panels must be told
    private bool m_fadeOut, m_transitionInherit, m_ignoreAlpha;
    private int m_index = -1;
    private float m_rest;                        // seconds that no finger has been down
    private double m_uncovered = -1;             // when it last came up or lost what lay over it: one press never reaches two pages in a row

    public Canvas? Canvas => m_canvas;
    public Picture? DarkPanel => m_darkPanel;

    /// <summary>It goes out of sight but stays enabled.</summary>
    public bool FadeOut { get => m_fadeOut; set => Change(ref m_fadeOut, value); }

    /// <summary>Its panels slide out with that.</summary>
    public bool TransitionInherit { get => m_transitionInherit; set => Change(ref m_transitionInherit, value); }
    public bool IgnoreAlpha { get => m_ignoreAlpha; set => Change(ref m_ignoreAlpha, value); }

    /// <summary>For a page that comes under thumbs that are still busy: until it stands still and all fingers have been up, it swallows whatever touches it.</summary>
    protected virtual bool WaitsForFingers => false;

    /// <summary>Every page begins closed, whatever its file says.</summary>
    protected override void OnCreated()
    {
        SetUp(false);
        m_fTransitionFactor = 0f;
        if (m_canvasGroup is not null) (m_canvasGroup.Alpha, m_canvasGroup.TakesTouches) = (0f, false);
        if (m_darkPanel is not null) m_darkColor = m_darkPanel.Colour;
        m_enabled = false;
        Object.SetActive(false);
        m_visible = false;
        UpdateButtonOnClickedListenter(false);
    }

    protected override void OnActivated()
    {
        m_visible = true;
        ShowFactor();
    }

    protected override void OnFirstFrame() => m_started = true;

    protected override void OnFrame()
    {
        float old = m_fTransitionFactor;
        bool closes = !m_enabled || m_fadeOut;
        if (closes) m_fTransitionFactor = Smooth.Damp(m_fTransitionFactor, 0f, ref m_velocity, m_smoothDampTime, Delta);
        else if (m_fTransitionFactor > NEARLY_OPEN) m_fTransitionFactor = 1f;
        else m_fTransitionFactor = Smooth.Damp(m_fTransitionFactor, 1f, ref m_velocity, m_smoothDampTime, Delta);
        if (closes && !m_fadeOut && m_fTransitionFactor < NEARLY_CLOSED) Show(false);

        if (m_dirty) TellPanels();
        if (m_fTransitionFactor != old) ShowFactor();
        if (m_raycaster is { Waits: true }) WaitForFingers();
        if (m_fTransitionFactor > OPEN && IsKeyDown(Key.Escape)) OnBackButtonDown();
    }

    protected override void OnDeactivated()
    {
        m_visible = false;
        UIHandler.I?.ActivedMenus.Remove(this);
    }

    /// <summary>Finds what belongs to it. With "editor" it looks again even where it has found something.</summary>
    public virtual void SetUp(bool editor)
    {
        if (editor || m_canvasGroup is null) m_canvasGroup = Object.Get<Group>();
        if (editor || m_canvas is null) m_canvas = Object.Get<Canvas>();
        if (editor || m_darkPanel is null) m_darkPanel = KVOHelper.FindChildRecursive<Picture>(Object, "DarkPanel");
        if (editor || m_raycaster is null) m_raycaster = Object.Get<RadiusRaycaster>() is { } own ? own : Object.Add<RadiusRaycaster>();
        if (editor || m_mainHolder is null) m_mainHolder = FindHolder();
        if (editor || m_moveUIs.Length == 0) m_moveUIs = GetAllBelow<UIMovHelper>();
        if (editor || m_allButtons.Length == 0) CollectButtons(RadiusTouchUI.Priority.High, RadiusTouchUI.Priority.Normal);
    }

    /// <summary>It closes in about half a second and then hides.</summary>
    public virtual void Enable(bool bEnable)
    {
        if (bEnable) Object.SetActive(true);
        if (m_canvasGroup is not null) m_canvasGroup.TakesTouches = m_enabled = bEnable;
        if (bEnable) Open();
        else UIHandler.I?.OnMenuDisable(this);
        m_dirty = true;
    }

    /// <summary>At once.</summary>
    public virtual void Show(bool bShow)
    {
        Object.SetActive(bShow);
        m_visible = bShow;
        if (!bShow)
        {
            m_fTransitionFactor = 0f;
            Enable(false);
            foreach (UIMovHelper panel in m_moveUIs) panel.ResetMe();
        }
        m_dirty = true;
    }

    public bool IsEnabled() => m_enabled;
    public bool IsVisible() => m_visible;

    /// <summary>Nothing below it can be touched.</summary>
    public virtual bool IsModalUI() => m_darkPanel is { TakesTouches: true };

    /// <summary>Every click. Back, close and exit buttons close the page.</summary>
    public virtual void OnButtonClicked(Button button)
    {
        SoundManager.Click();
        if (button.Object.Name is "BackButton" or "CloseButton" or "ExitButton") Close();
    }

    public virtual void OnObjClicked(SceneObject obj) => SoundManager.Click();
    public virtual void OnBackButtonDown()
    {
        SoundManager.Click();
        Close();
    }

    /// <summary>The answer of a message box that this page has opened.</summary>
    public virtual void OnMessageReceiver(MB buttonSent, string sID) { }
    public virtual void GetResources() { }

    /// <summary>The player wants to leave: back to the page before, if there is one. Pages that leave another way, or never, say so here.</summary>
    protected virtual void Close()
    {
        if (UIHandler.I is { } handler && handler.GetCurrMenu() == this) handler.PopMenu();
        else Enable(false);
    }

    /// <summary>Another page lies over it.</summary>
    public virtual bool HasMenuOverlay() =>
        UIHandler.I is { } handler && GetSortingOrder() <= handler.SortingOrder && handler.TopMenu != this;

    public bool IsOnTopUI() => !HasMenuOverlay();

    public void UpdateSortingOrder()
    {
        if (UIHandler.I is { } handler) SetSortingOrder(++handler.SortingOrder);
    }

    public void SetSortingOrder(int order)
    {
        if (m_canvas is not null) m_canvas.Order = order;
    }

    public int GetSortingOrder() => m_canvas?.Order ?? 0;
    public void SetIndex(int index) => m_index = index;
    public int GetIndex() => m_index;

    public bool IsRaycasterEnable() => m_raycaster is { Enabled: true };

    public void EnableRaycaster()
    {
        if (m_raycaster is not { Enabled: false }) return;
        m_raycaster.Enabled = true;
        m_uncovered = World.RealClock.Now;
    }

    public void DisableRaycaster()
    {
        if (m_raycaster is not null) m_raycaster.Enabled = false;
    }

    /// <param name="reset">Buttons have come or gone.</param>
    public void UpdateButtonOnClickedListenter(bool reset)
    {
        if (reset) CollectButtons(RadiusTouchUI.Priority.Normal, RadiusTouchUI.Priority.High);
        foreach (Button button in m_allButtons)
        {
            if (!button.Exists()) continue;
            button.ClearClicked();
            button.Clicked += OnButtonClicked;
        }
    }

    public static bool IsButtonClicked(Button button, string buttonName) => button.Object.Name == buttonName;

    /// <summary>The upper one first.</summary>
    public static int SortingOrderSort(UIPage m1, UIPage m2) => m2.GetSortingOrder().CompareTo(m1.GetSortingOrder());

    /// <summary>It went down in this step and means this page.</summary>
    protected bool IsKeyDown(Key key) => m_enabled && IsRaycasterEnable() && m_uncovered < World.RealClock.Now && World.Input.WentDown(key);

    private void Open()
    {
        UpdateSortingOrder();
        m_fTransitionFactor = 0f;
        if (m_canvasGroup is not null && !m_ignoreAlpha) m_canvasGroup.Alpha = 0f;
        foreach (UIMovHelper panel in m_moveUIs) panel.ResetMe();
        m_uncovered = World.RealClock.Now;
        m_rest = 0f;
        if (m_raycaster is not null) m_raycaster.Waits = WaitsForFingers;
        if (UIHandler.I is { } handler)
        {
            SoundManager.UIMoveIn();
            handler.OnMenuEnable(this);
        }
        Object.SetActive(true);    // a page that was created just now has hidden itself
    }

    private void WaitForFingers()
    {
        m_rest = IsPressed() ? 0f : m_rest + Delta;
        if (m_rest > REST && m_fTransitionFactor > OPEN) m_raycaster!.Waits = false;
    }

    private bool IsPressed()
    {
        for (int i = 0; i < World.Input.Pointers.Count; i++)
            if (World.Input.Pointers[i] is { IsDown: true } or { WentUp: true }) return true;
        return false;
    }

    private void TellPanels()
    {
        m_dirty = false;
        if (!m_showAll) return;
        bool show = m_enabled && !(m_fadeOut && m_transitionInherit);
        foreach (UIMovHelper panel in m_moveUIs)
        {
            if (panel.Exists()) panel.Show(show);
        }
    }

    private void ShowFactor()
    {
        if (m_canvasGroup is not null && !m_ignoreAlpha) m_canvasGroup.Alpha = m_fTransitionFactor;
        if (m_darkPanel is not null) m_darkPanel.Colour = m_darkColor with { A = (byte)((1f - DARK_LEVEL_FACTOR) * m_fTransitionFactor * byte.MaxValue) };
        if (Object.Get<Steering>() is { Pays: true } keys) keys.Waits = m_fTransitionFactor < OPEN;    // nobody buys what he hasn't seen
    }

    private void Change(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        m_dirty = true;
    }

    private SceneObject? FindHolder()
    {
        foreach (SceneObject child in Object.Children)
        {
            if (child.Name == "Holder") return child;
        }
        return null;
    }

    /// <param name="from">Buttons of this priority get the other one.</param>
    private void CollectButtons(RadiusTouchUI.Priority from, RadiusTouchUI.Priority to)
    {
        m_allButtons = GetAllBelow<Button>();
        foreach (Button button in m_allButtons)
        {
            if (button.Object.Get<RadiusTouchUI>() is { } touch && touch.m_priority == from) touch.m_priority = to;
        }
    }

    private T[] GetAllBelow<T>() where T : class
    {
        List<T> found = [];
        Object.GetAllBelow(found);
        return [.. found];
    }
}
