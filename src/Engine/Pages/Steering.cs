namespace Halvanes.Engine;

/// <summary>Lets the arrow keys choose among the buttons of its canvas, and Enter or Space press the chosen one. Only the topmost page listens.</summary>
public sealed class Steering : Component
{
    private const float ASIDE = 2f;      // a button beside the way counts as so many times farther
    private const float CONE = 0.25f;    // so much of the way aside a button must lie ahead, or it isn't that way at all
    private const float GROUND = 0.9f;   // of the screen: a button that large is the dark around a page

    private Canvas? m_canvas;

    /// <summary>For pages that open while the player still hammers on Space.</summary>
    public bool EnterOnly { get; set; }

    /// <summary>Enter presses the first of these that can be pressed, as long as no other is chosen.</summary>
    public Button[] Main { get; set; } = [];

    /// <summary>Where the arrow keys begin. Without one it is the main button.</summary>
    public Button? First { get; set; }

    /// <summary>It looks as if the mouse were on it. The next touch takes that away.</summary>
    private Button? Chosen
    {
        get => World.Input.Chosen.Exists() && World.Input.Chosen.Object.GetAbove<Canvas>() == m_canvas ? World.Input.Chosen : null;
        set => World.Input.Chosen = value;
    }

    protected internal override void OnFrame()
    {
        m_canvas ??= Object.GetAbove<Canvas>();
        if (m_canvas is null || !IsTopmost(m_canvas)) return;
        if (World.Input.Selected?.Get<TextField>() is { } field)
        {
            if (World.Input.Take(Key.Tab)) World.Input.Selected = NextField(m_canvas, field);
            else if (FindMain() is { } done && World.Input.Take(Key.Enter)) done.Click();
            return;
        }
        Vector2 way = new(Pressed(Key.Right) - Pressed(Key.Left), Pressed(Key.Up) - Pressed(Key.Down));
        if (way != Vector2.Zero) Chosen = Next(m_canvas, way) ?? Chosen;
        if (Chosen is { IsOn: true } chosen)
        {
            if (World.Input.Take(Key.Enter) || (!EnterOnly && World.Input.Take(Key.Space))) Press(chosen);
        }
        else if (FindMain() is { } main && World.Input.Take(Key.Enter)) Press(main);
    }

    /// <summary>As the mouse does: what lies over it gets the press.</summary>
    private void Press(Button button) => (FindOver(button)?.GetAbove<Button>() ?? button).Click();

    /// <summary>The one that stands next in the page; after the last the first.</summary>
    private static SceneObject NextField(Canvas canvas, TextField field)
    {
        SceneObject? first = null;
        bool isPassed = false;
        foreach (Visual visual in canvas.Touchable)
        {
            if (visual.Object.Get<TextField>() is null) continue;
            if (isPassed) return visual.Object;
            first ??= visual.Object;
            isPassed = visual.Object == field.Object;
        }
        return first ?? field.Object;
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

    /// <summary>The nearest that way; at first the main one, or the foremost of all.</summary>
    private Button? Next(Canvas canvas, Vector2 way)
    {
        if (Chosen is null && First is { IsOn: true, Interactable: true }) return First;
        if (Chosen is null && FindMain() is { } main && !IsCovered(main)) return main;
        Button? best = null;
        float least = float.PositiveInfinity;
        for (int i = canvas.Touchable.Count - 1; i >= 0; i--)
        {
            if (canvas.Touchable[i].Object.Get<Button>() is not { Interactable: true, IsOn: true } button || IsGround(button) || IsCovered(button)) continue;
            if (Chosen is not { } from) return button;
            Vector3 rest = button.Object.Position - from.Object.Position;
            float along = rest.X * way.X + rest.Y * way.Y, aside = MathF.Abs(rest.X * way.Y) + MathF.Abs(rest.Y * way.X);
            float length = along + aside * ASIDE;
            if (along <= 1f || along < aside * CONE || length >= least) continue;
            (best, least) = (button, length);
        }
        return best;
    }

    private bool IsCovered(Button button) => FindOver(button) is not null;

    /// <summary>Something else that lies over its middle.</summary>
    private SceneObject? FindOver(Button button)
    {
        Bounds box = button.Object.Area?.Box ?? default;
        Vector3 middle = button.Object.ToWorld(new Vector3((box.Min + box.Max) / 2f, 0f));
        SceneObject? over = World.Input.FindForemost(new Vector2(middle.X, middle.Y) * World.Screen.Size / World.Screen.CanvasSize)?.Object;
        for (SceneObject? part = over; part is not null; part = part.Parent)
            if (part == button.Object) return null;
        return over;
    }

    private bool IsGround(Button button)
    {
        Vector2 screen = World.Screen.CanvasSize * GROUND, size = button.Object.Area?.Extent ?? Vector2.Zero;
        return size.X > screen.X && size.Y > screen.Y;
    }
}
