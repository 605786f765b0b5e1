namespace Halvanes.Engine;

// Which button lies that way.
public sealed partial class Steering
{
    private const float ASIDE = 2f;      // what lies beside the way counts as so many times farther
    private const float CONE = 0.25f;    // so much of the way aside a button should lie ahead
    private const float MIDDLE = 0.1f;   // of the way between their middles: it decides between two that are equally near
    private const float GROUND = 0.9f;   // of the screen: a button that large is the dark around a page
    private const float FAINT = 0.1f;    // nobody sees what is fainter

    /// <summary>The first one, the main one, or the foremost of all.</summary>
    private Button? FindFirst()
    {
        if (First is { IsOn: true, Interactable: true } && !IsGround(First)) return First;
        if (FindMain() is { } main && !IsGround(main) && FindOver(main.Object) is null) return main;
        for (int i = World.Layout.Canvases.Count - 1; i >= 0; i--)
        {
            Canvas canvas = World.Layout.Canvases[i];
            for (int k = canvas.Touchable.Count - 1; k >= 0 && IsOurs(canvas); k--)
                if (ButtonOf(canvas.Touchable[k]) is { } button) return button;
        }
        return null;
    }

    /// <summary>The nearest that way, as one sees it. If there is none, the nearest that lies at least a little that way.</summary>
    private Button? Next(SceneObject from, Vector2 way)
    {
        Button? best = null, other = null;
        float least = float.PositiveInfinity, leastOther = float.PositiveInfinity;
        foreach (Canvas canvas in World.Layout.Canvases)
        {
            for (int i = 0; i < canvas.Touchable.Count && IsOurs(canvas); i++)
            {
                if (ButtonOf(canvas.Touchable[i]) is not { } button || button.Object == from || Far(from, button.Object, way) is not { } far) continue;
                if (far.IsAhead && far.Length < least) (best, least) = (button, far.Length);
                else if (!far.IsAhead && far.Length < leastOther) (other, leastOther) = (button, far.Length);
            }
        }
        return best ?? other;
    }

    /// <summary>From edge to edge. Null: it doesn't lie that way at all.</summary>
    private static Distance? Far(SceneObject from, SceneObject to, Vector2 way)
    {
        Bounds start = BoxOf(from), end = BoxOf(to);
        Vector2 middles = (end.Min + end.Max - start.Min - start.Max) / 2f, gap = Vector2.Max(Vector2.Max(end.Min - start.Max, start.Min - end.Max), Vector2.Zero);
        float ahead = Vector2.Dot(middles, way), aside = way.X != 0f ? gap.Y : gap.X;
        if (ahead <= 1f) return null;
        return new Distance((way.X != 0f ? gap.X : gap.Y) + aside * ASIDE + middles.Length() * MIDDLE, ahead >= aside * CONE);
    }

    /// <summary>Whose face that is, if it can be chosen: seen, usable, and nothing lies over it.</summary>
    private Button? ButtonOf(Visual face)
    {
        if (face.Object.GetAbove<Button>() is not { Interactable: true, IsOn: true, PointersOnly: false } button) return null;
        return IsGround(button) || !IsSeen(button.Object) || FindOver(button.Object) is not null ? null : button;
    }

    private bool IsSeen(SceneObject button)
    {
        Vector2 middle = MiddleOf(button), screen = World.Screen.CanvasSize;
        return middle.X >= 0f && middle.Y >= 0f && middle.X <= screen.X && middle.Y <= screen.Y && Branch.From(button).Alpha > FAINT;
    }

    /// <summary>Something else that lies over its middle.</summary>
    private SceneObject? FindOver(SceneObject button)
    {
        SceneObject? over = World.Input.FindForemost(MiddleOf(button) * World.Screen.Size / World.Screen.CanvasSize)?.Object;
        for (SceneObject? part = over; part is not null; part = part.Parent)
            if (part == button) return null;
        return over;
    }

    private bool IsGround(Button button)
    {
        Vector2 screen = World.Screen.CanvasSize * GROUND, size = button.Object.Area?.Extent ?? Vector2.Zero;
        return size.X > screen.X && size.Y > screen.Y;
    }

    private static Vector2 MiddleOf(SceneObject target)
    {
        Bounds box = BoxOf(target);
        return (box.Min + box.Max) / 2f;
    }

    /// <summary>On the canvas. Without an area it is a point.</summary>
    private static Bounds BoxOf(SceneObject target)
    {
        Bounds box = target.Area?.Box ?? default;
        Vector3 min = target.ToWorld(new Vector3(box.Min, 0f)), max = target.ToWorld(new Vector3(box.Max, 0f));
        Vector2 low = new(min.X, min.Y), high = new(max.X, max.Y);
        return new Bounds(Vector2.Min(low, high), Vector2.Max(low, high));
    }

    /// <param name="IsAhead">Not far aside.</param>
    private readonly record struct Distance(float Length, bool IsAhead);
}
