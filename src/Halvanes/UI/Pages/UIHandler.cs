namespace Halvanes;

/// <summary>The root of all pages that more than one scene uses. It knows the way back, and who may be touched.</summary>
public sealed class UIHandler : Component
{
    public UIPage[] m_menus = [];                          // all pages below it; content may leave it empty
    public Template[] m_pages = [];                        // those that are made when somebody first asks for them

    private readonly List<UIPage> m_menuStack = [];        // the last one is open
    private readonly List<UIPage> m_activedMenus = [];     // from the uppermost down
    private UIPage? m_lasMenu;
    private bool m_isCovering;

    public static UIHandler? I { get => Only<UIHandler>.One; private set => Only<UIHandler>.One = value; }

    /// <summary>The order of the page enabled last. It only grows.</summary>
    public int SortingOrder { get; set; }
    public List<UIPage> ActivedMenus => m_activedMenus;

    /// <summary>The uppermost enabled page.</summary>
    internal UIPage? TopMenu => m_lasMenu;

    protected override void OnCreated()
    {
        if (I.Exists())
        {
            World.Destroy(Object);
            return;
        }
        I = this;
        if (m_menus.Length == 0) m_menus = FindPages();
        for (int i = 0; i < m_menus.Length; i++) m_menus[i].SetIndex(i);
        Object.Keep();
        World.Quitting += OnQuit;
    }

    protected override void OnDestroyed()
    {
        World.Quitting -= OnQuit;
        if (I == this) I = null;
    }

    /// <param name="menuType">Its exact class.</param>
    /// <param name="bReplaceStack">There will be no way back.</param>
    /// <param name="bReplaceLast">The way back leaves out the page that is open now.</param>
    public void GotoMenu(Type menuType, bool bReplaceStack = false, bool bReplaceLast = false)
    {
        if (GetMenu(menuType) is not { } page) return;
        UIPage? current = GetCurrMenu();
        if (bReplaceStack) m_menuStack.Clear();
        else if (current is not null && bReplaceLast) m_menuStack.Remove(current);
        Cover(current);
        Push(page);
    }

    /// <summary>Also for pages that belong to a scene.</summary>
    public void GotoMenu(UIPage gotoPage, bool bReplaceStack)
    {
        Cover(GetCurrMenu());
        if (bReplaceStack) m_menuStack.Clear();
        Push(gotoPage);
    }

    /// <summary>Only this page, by its place below the handler.</summary>
    public void GotoMenu(int nIndex)
    {
        HideAllMenus();
        if (m_menus.Length == 0) return;
        UIPage page = m_menus[nIndex % m_menus.Length];
        page.Show(true);
        page.Enable(true);
    }

    /// <summary>Back to the page before.</summary>
    public void PopMenu()
    {
        if (GetCurrMenu() is not { } top) return;
        top.Enable(false);
        m_menuStack.Remove(top);
        if (GetCurrMenu() is { } below) Open(below);
    }

    public void HideAllMenus()
    {
        foreach (UIPage page in m_menus) page.Show(false);
        m_menuStack.Clear();
    }

    public void ClearMenuStack() => m_menuStack.Clear();

    public UIPage? GetCurrMenu()
    {
        m_menuStack.RemoveAll(static page => page.IsDestroyed);    // a scene has taken its own along
        return m_menuStack.Count > 0 ? m_menuStack[^1] : null;
    }

    public bool IsCurrMenu(Type type) => GetCurrMenu()?.GetType() == type;

    /// <summary>The page of exactly that class. It is made now, if nobody has needed it before.</summary>
    public UIPage? GetMenu(Type menuType) => FindMenu(menuType) ?? Make(menuType);

    public SceneObject? GetMenuObj(Type menuType) => GetMenu(menuType)?.Object;
    public T? GetMenu<T>() where T : UIPage => GetMenu(typeof(T))?.Object.Get<T>();

    /// <summary>Only if it was opened by <see cref="GotoMenu(Type, bool, bool)"/> and is still on the way back.</summary>
    public T? GetUIPage<T>() where T : UIPage => m_menuStack.Find(static page => page.GetType() == typeof(T)) as T;

    public bool IsMenuShowing(Type menuType) => FindMenu(menuType) is { Object.IsActive: true };
    public bool IsMenuNotShowing(Type menuType) => !IsMenuShowing(menuType);

    /// <summary>Levels ask this in every step.</summary>
    public bool IsMenuEnabled(Type menuType)
    {
        foreach (UIPage page in m_activedMenus)
            if (page.GetType() == menuType) return true;
        return false;
    }

    public void UpdateSortingOrder(Type menuType) => GetMenu(menuType)?.UpdateSortingOrder();
    public void Show(Type menuType, bool bShow) => GetMenu(menuType)?.Show(bShow);
    public void Enable(Type menuType, bool bEnable) => GetMenu(menuType)?.Enable(bEnable);

    public void OnMenuEnable(UIPage? page)
    {
        if (page is null) return;
        if (!m_activedMenus.Contains(page)) m_activedMenus.Add(page);
        m_activedMenus.Sort(UIPage.SortingOrderSort);
        m_lasMenu = m_activedMenus[0];
        SwitchTouches();
    }

    public void OnMenuDisable(UIPage page)
    {
        if (m_activedMenus.Remove(page) && !m_isCovering) m_menuStack.Remove(page);    // closed by itself: no way leads back to it
        if (m_activedMenus.Count > 0) m_lasMenu = m_activedMenus[0];
        SwitchTouches();
    }

    /// <summary>It closes, but stays on the way back.</summary>
    private void Cover(UIPage? page)
    {
        m_isCovering = true;
        page?.Enable(false);
        m_isCovering = false;
    }

    private void Push(UIPage page)
    {
        Open(page);
        m_menuStack.Remove(page);
        m_menuStack.Add(page);
    }

    /// <summary>Above all others, from the beginning of its movement.</summary>
    private static void Open(UIPage page)
    {
        page.UpdateSortingOrder();
        page.Show(false);
        page.Enable(true);
        page.Show(true);
    }

    /// <summary>Down to the first modal page all can be touched.</summary>
    private void SwitchTouches()
    {
        bool open = true;
        foreach (UIPage page in m_activedMenus)
        {
            if (open) page.EnableRaycaster();
            else page.DisableRaycaster();
            open &= !page.IsModalUI();
        }
    }

    private UIPage? FindMenu(Type menuType) => Array.Find(m_menus, page => page.GetType() == menuType);

    private UIPage? Make(Type menuType)
    {
        if (Array.Find(m_pages, template => template.Name == menuType.Name)?.Create(Object).Get<UIPage>() is not { } page) return null;
        page.SetIndex(m_menus.Length);
        m_menus = [.. m_menus, page];
        return page;
    }

    private UIPage[] FindPages()
    {
        List<UIPage> pages = [];
        foreach (SceneObject child in Object.Children)
        {
            if (child.Get<UIPage>() is { } page) pages.Add(page);
        }
        return [.. pages];
    }

    private void OnQuit() => HAnalytics.LogEvent("GAME", HAnalytics.GetParameter("DURATION", (float)World.RealClock.Now));
}
