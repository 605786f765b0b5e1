namespace Halvanes.Engine;

/// <summary>
/// Lets the arrow keys choose among all buttons that one sees and could click, and Enter or Space press the chosen one. Only the topmost page listens.
/// It speaks for pages below it, too, if they have no keys of their own and it leaves them free.
/// </summary>
public sealed partial class Steering : Component
{
    private Canvas? m_canvas;
    private Button? m_choice;    // there it goes back to when the page over this one has closed

    /// <summary>For pages that open while the player still hammers on Space.</summary>
    public bool EnterOnly { get; set; }

    /// <summary>Enter may cost something here.</summary>
    public bool Pays { get; set; }

    /// <summary>The page is still coming: a key that was meant for the one before presses nothing here.</summary>
    public bool Waits { get; set; }

    /// <summary>Enter presses the first of these that can be pressed, as long as no other is chosen. One as large as the screen takes any press, so Space counts, too.</summary>
    public Button[] Main { get; set; } = [];

    /// <summary>Where the arrow keys begin. Without one it is the main button.</summary>
    public Button? First { get; set; }

    /// <summary>Where the player himself stands while no button is chosen: up and down lead from there to the buttons and back. Left and right are his.</summary>
    public SceneObject? Home { get; set; }

    /// <summary>It looks as if the mouse were on it. The next touch takes that away.</summary>
    public Button? Chosen
    {
        get => World.Input.Chosen is { IsOn: true } chosen && IsOurs(chosen.Object.GetAbove<Canvas>()) ? chosen : null;
        private set => World.Input.Chosen = value;
    }

    protected internal override void OnFrame()
    {
        m_canvas ??= Object.GetAbove<Canvas>();
        if (m_canvas is null || !IsTopmost(m_canvas)) return;
        if (World.Input.Steerings is not [.., { } last] || last != this) TakeOver(World.Input.Steerings);
        Vector2 way = new(Pressed(Key.Right) - Pressed(Key.Left), Pressed(Key.Up) - Pressed(Key.Down));
        World.Input.IsPointing &= way == Vector2.Zero && !World.Input.WentDown(Key.Tab);
        if (World.Input.Selected is { IsActive: true } selected && selected.Get<TextField>() is not null && IsOurs(selected.GetAbove<Canvas>()))
        {
            if (World.Input.Take(Key.Tab)) World.Input.Selected = NextField(selected);
            else if (FindMain() is { } done && World.Input.Take(Key.Enter)) done.Click();
            else if (way != Vector2.Zero && Next(selected, way) is { } beside) (World.Input.Selected, Chosen) = (null, beside);
            return;
        }
        if (World.Input.WentDown(Key.Tab) && NextField(null) is { } field && World.Input.Take(Key.Tab))
        {
            (World.Input.Selected, Chosen) = (field, null);
            return;
        }
        if (way != Vector2.Zero) Choose(way);
        m_choice = Chosen;
        if (Waits) return;
        if (Chosen is { } chosen)
        {
            if (World.Input.Take(Key.Enter) || (!EnterOnly && World.Input.Take(Key.Space))) Press(chosen);
        }
        else if (FindMain() is { } main && (World.Input.Take(Key.Enter) || (!EnterOnly && IsGround(main) && World.Input.Take(Key.Space)))) Press(main);
    }

    /// <summary>Nothing is chosen any more, also when a page over this one has closed.</summary>
    public void Forget() => m_choice = Chosen = null;

    /// <summary>Whoever closes for good begins anew next time. Who only makes room for another page waits to come back.</summary>
    internal override void Leave()
    {
        if (World.Input.Steerings is not [.., { } last] || last != this) return;
        World.Input.Steerings.Remove(this);
        if (World.Input.Chosen?.Object.GetAbove<Canvas>() == m_canvas) Chosen = null;
    }

    /// <summary>Another page listened until now.</summary>
    private void TakeOver(List<Steering> path)
    {
        path.RemoveAll(static page => page.IsDestroyed);
        int place = path.IndexOf(this);
        if (place < 0) path.Add(this);
        else path.RemoveRange(place + 1, path.Count - place - 1);
        if (place >= 0 && !World.Input.IsPointing && m_choice.Exists()) Chosen = m_choice;
    }

    private void Choose(Vector2 way)
    {
        if (Chosen is null && Home is null) Chosen = FindFirst();
        else if (Chosen is not null || way.X == 0f)
        {
            SceneObject from = Chosen?.Object ?? Home!;
            Button? next = Next(from, way);
            bool isHomeNearer = Home.Exists() && Chosen is not null && way.X == 0f
                && Far(from, Home, way) is { } far
                && (next is null || far.Length <= Far(from, next.Object, way)!.Value.Length);
            Chosen = isHomeNearer ? null : next ?? Chosen;
        }
    }

    /// <summary>As the mouse does: what lies over it gets the press.</summary>
    private void Press(Button button) => (FindOver(button.Object)?.GetAbove<Button>() ?? button).Click();

    /// <summary>The one that stands next in the page; after the last the first. Null: there is none.</summary>
    private SceneObject? NextField(SceneObject? field)
    {
        SceneObject? first = null;
        bool isPassed = false;
        foreach (Visual visual in m_canvas!.Touchable)
        {
            if (visual.Object.Get<TextField>() is null) continue;
            if (isPassed) return visual.Object;
            first ??= visual.Object;
            isPassed = visual.Object == field;
        }
        return first ?? field;
    }

    private Button? FindMain() => Array.Find(Main, static button => button is { IsOn: true, Interactable: true });

    private int Pressed(Key key) => World.Input.WentDown(key) ? 1 : 0;

    private bool IsTopmost(Canvas canvas)
    {
        for (int i = World.Layout.Canvases.Count - 1; i >= 0; i--)
        {
            Canvas upper = World.Layout.Canvases[i];
            if (upper.Touchable.Count > 0 && upper.Object.GetBelow<Steering>() is { IsOn: true }) return upper == canvas;
        }
        return false;
    }

    private bool IsOurs(Canvas? canvas) => canvas is not null && (canvas == m_canvas || canvas.Object.Get<Steering>() is null);
}
