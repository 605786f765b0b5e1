using System.Numerics;

namespace Halvanes.Tests;

// What a player does with keys, mouse and fingers.
public sealed partial class HeadlessGame
{
    private const int PATIENCE = 120;    // steps that a player waits for a button

    private readonly Key?[] m_thumbs = new Key?[3];    // what the left one holds, and the right one

    /// <summary>There are no keys: two thumbs press the hero's buttons, and the middle of the screen for Enter.</summary>
    public bool HasOnlyThumbs { get; set; }

    /// <summary>Until it is released.</summary>
    public void Hold(Key key)
    {
        if (!HasOnlyThumbs) World.Input.Set(key, true);
        else if (PlaceFor(key) is var (thumb, place) && m_thumbs[thumb] != key)
        {
            if (m_thumbs[thumb] is { } last && !(Slides(last) && Slides(key))) Release(last);
            m_thumbs[thumb] = key;
            Point(place, true, thumb);
        }
    }

    public void Release(Key key)
    {
        if (!HasOnlyThumbs) World.Input.Set(key, false);
        else if (PlaceFor(key) is var (thumb, place) && m_thumbs[thumb] == key)
        {
            m_thumbs[thumb] = null;
            Point(place, false, thumb);
        }
    }

    /// <summary>Goes to another window.</summary>
    public void PutAway() => World.Suspend(true);

    public void Press(Key key)
    {
        Hold(key);
        Release(key);
        Step();
    }

    public void Type(string letters)
    {
        foreach (char letter in letters) World.Input.Type(letter);
        Step();
    }

    /// <summary>With the mouse, where the game shows it. Waits until it can be reached: pages slide in.</summary>
    /// <param name="name">The name of its object.</param>
    public void Click(string name)
    {
        string problem = "";
        for (int steps = 0; steps < PATIENCE; steps++)
        {
            problem = PointAt(name);
            if (problem.Length > 0) continue;
            Vector2 place = World.Input.AllPointers[0].Position;
            Point(place, true);
            Step();
            Point(place, false);
            Step();
            return;
        }
        throw new InvalidOperationException($"\"{name}\" can't be clicked: {problem}.");
    }

    /// <summary>A finger taps there.</summary>
    /// <param name="pixel">y up.</param>
    public void Touch(Vector2 pixel) => Drag(pixel, pixel, 0f);

    /// <summary>A finger goes down at one place and up at another.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.25f)
    {
        const int FINGER = 1;
        Point(from, true, FINGER);
        Step();
        int steps = (int)(seconds * STEPS);
        for (int step = 1; step <= steps; step++)
        {
            Point(Vector2.Lerp(from, to, (float)step / steps), true, FINGER);
            Step();
        }
        Point(to, false, FINGER);
        Step();
    }

    /// <summary>From the next step on a finger is there, or only the mouse.</summary>
    /// <param name="pixel">y up.</param>
    /// <param name="pointer">0 is the mouse.</param>
    public void Point(Vector2 pixel, bool down, int pointer = 0) => World.Input.Set(pointer, pixel, down);

    /// <summary>What the mouse would press there.</summary>
    public SceneObject? Under(Vector2 pixel)
    {
        Point(pixel, false);
        Step();
        return World.Input.AllPointers[0].Over;
    }

    /// <param name="notches">Of the mouse wheel; up is positive.</param>
    public void Turn(float notches) => World.Input.Turn(notches);

    /// <summary>Where buttons lie, in pixels. Something may cover them.</summary>
    public List<Vector2> Buttons()
    {
        List<Button> buttons = [];
        World.FindAll(buttons);
        List<Vector2> places = [];
        foreach (Button button in buttons)
            if (button is { IsOn: true, Interactable: true } && PlaceOf(button.Object) is { } place) places.Add(place);
        return places;
    }

    /// <summary>Moves the mouse there and lets the game say what is under it. Returns what is in the way, or "".</summary>
    private string PointAt(string name)
    {
        string problem = "nothing active has that name";
        List<SceneObject> found = [];
        foreach (SceneObject root in World.Roots) Collect(root, name, found);
        foreach (SceneObject target in found)
        {
            if (PlaceOf(target) is not { } place)
            {
                problem = "it is not in view";
                continue;
            }
            Point(place, false);
            Step();
            SceneObject? over = World.Input.AllPointers[0].Over;
            if (over == target) return "";
            problem = over.Exists() ? $"\"{over.Name}\" covers it" : "it takes no touches";
        }
        if (found.Count == 0 || problem == "it is not in view") Step();
        return problem;
    }

    public bool IsHeld(Key key) => HasOnlyThumbs ? Array.IndexOf(m_thumbs, key) >= 0 : World.Input.IsDown(key);

    private static bool Slides(Key key) => key is not (Key.Down or Key.Enter);

    /// <summary>Which thumb lies where for that key.</summary>
    private (int Thumb, Vector2 Place)? PlaceFor(Key key)
    {
        const int LEFT = 1, RIGHT = 2;
        float width = World.Screen.CanvasSize.X;
        (int Thumb, Vector2 Place)? found = key switch
        {
            Key.Left => (LEFT, new Vector2(76f, 76f)),
            Key.Right => (LEFT, new Vector2(180f, 76f)),
            Key.Space => (RIGHT, new Vector2(width - 196f, 76f)),
            Key.Up => (RIGHT, new Vector2(width - 84f, 84f)),
            Key.Down => (RIGHT, new Vector2(width - 84f, 196f)),
            Key.Enter => (RIGHT, World.Screen.CanvasSize / 2f),
            _ => null,
        };
        return found is var (thumb, place) ? (thumb, place * World.Screen.Size / World.Screen.CanvasSize) : null;
    }

    private static void Collect(SceneObject target, string name, List<SceneObject> found)
    {
        if (!target.IsActive || target.IsDestroyed) return;
        if (target.Name == name) found.Add(target);
        foreach (SceneObject child in target.Children) Collect(child, name, found);
    }

    /// <summary>The middle of its area or of what it shows, in pixels. Null when that is outside the window.</summary>
    private Vector2? PlaceOf(SceneObject target)
    {
        if (m_list == null) Step();
        Vector2? middle = target.Area is { } area && target.GetAbove<Canvas>() is not null
            ? OnScreen(target.ToWorld(new Vector3((area.Box.Min + area.Box.Max) / 2f, 0f)), m_list!.Canvas)
            : MiddleOfQuads(target);
        if (middle is not { } place || MathF.Abs(place.X) >= 1f || MathF.Abs(place.Y) >= 1f) return null;
        return (place + Vector2.One) / 2f * World.Screen.Size;
    }

    private Vector2? MiddleOfQuads(SceneObject target)
    {
        List<Visual> visuals = [];
        target.GetAllBelow(visuals);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Visual visual in visuals)
        {
            if (!visual.IsOn) continue;
            for (int corner = visual.Quads.Start.Value * 4; corner < visual.Quads.End.Value * 4; corner++)
            {
                Vector2 place = OnScreen(m_list!.Corners[corner].Place, visual.IsOnCanvas ? m_list.Canvas : m_list.World);
                min = Vector2.Min(min, place);
                max = Vector2.Max(max, place);
            }
        }
        return min.X > max.X ? null : (min + max) / 2f;
    }

    /// <summary>-1 to 1.</summary>
    private static Vector2 OnScreen(Vector3 place, Matrix4x4 view)
    {
        Vector4 seen = Vector4.Transform(place, view);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }
}
