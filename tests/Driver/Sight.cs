using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Tells from a draw list and the sheets' pixels what a player can see of something, without painting it.</summary>
/// <param name="sheets">Those that were looked at before.</param>
internal sealed class Sight(DrawList list, Content content, Dictionary<string, Sheet?> sheets)
{
    private const float VISIBLE = 0.1f;    // of full strength: fainter is not seen
    private const float ENOUGH = 0.5f;     // of a thing must be free

    /// <summary>Nine places of each quad are looked at: letters have holes.</summary>
    private static readonly float[] PLACES = [0.2f, 0.5f, 0.8f];

    public bool Sees(List<Visual> visuals)
    {
        int all = 0, free = 0;
        foreach (Visual visual in visuals)
        {
            for (int quad = visual.Quads.Start.Value; quad < visual.Quads.End.Value; quad++)
            {
                foreach (float x in PLACES)
                {
                    foreach (float y in PLACES) Look(quad, new Vector2(x, y), ref all, ref free);
                }
            }
        }
        return free > 0 && free >= all * ENOUGH;
    }

    private void Look(int quad, Vector2 inside, ref int all, ref int free)
    {
        Batch batch = BatchOf(quad);
        float strength = Strength(quad, inside, batch, forLight: true);
        if (strength < VISIBLE) return;
        all++;
        ReadOnlySpan<Corner> corners = list.Corners.AsSpan(quad * 4, 4);
        Vector3 place = Vector3.Lerp(
            Vector3.Lerp(corners[0].Place, corners[2].Place, inside.X), Vector3.Lerp(corners[1].Place, corners[3].Place, inside.X), inside.Y);
        Vector2 seen = OnScreen(place, batch);
        if (MathF.Abs(seen.X) > 1f || MathF.Abs(seen.Y) > 1f) return;
        if (IsCutOff(batch, seen)) return;
        strength *= 1f - batch.Shade.W;
        for (int later = quad + 1; later < list.Quads && strength >= VISIBLE; later++) strength *= 1f - Cover(later, seen);
        if (strength >= VISIBLE) free++;
    }

    /// <summary>How much a quad hides of what is behind it at a place on the screen.</summary>
    private float Cover(int quad, Vector2 seen)
    {
        Batch batch = BatchOf(quad);
        ReadOnlySpan<Corner> corners = list.Corners.AsSpan(quad * 4, 4);
        Vector2 origin = OnScreen(corners[0].Place, batch);
        Vector2 up = OnScreen(corners[1].Place, batch) - origin, right = OnScreen(corners[2].Place, batch) - origin, way = seen - origin;
        float size = right.X * up.Y - right.Y * up.X;
        if (size == 0f) return 0f;
        Vector2 inside = new Vector2(way.X * up.Y - way.Y * up.X, right.X * way.Y - right.Y * way.X) / size;
        if (inside.X < 0f || inside.X > 1f || inside.Y < 0f || inside.Y > 1f || IsCutOff(batch, seen)) return 0f;
        return Strength(quad, inside, batch, forLight: false);
    }

    /// <summary>Of a quad at one place. Mere light can be seen, but hides nothing.</summary>
    private float Strength(int quad, Vector2 inside, Batch batch, bool forLight)
    {
        ReadOnlySpan<Corner> corners = list.Corners.AsSpan(quad * 4, 4);
        Colour colour = corners[0].Colour;
        int strength = forLight ? Math.Max(Math.Max(colour.R, colour.G), Math.Max(colour.B, colour.A)) : colour.A;
        if (strength == 0 || Sheet(batch.Sheet) is not { } sheet) return 0f;
        Vector2 point = Vector2.Lerp(
            Vector2.Lerp(corners[0].InSheet, corners[2].InSheet, inside.X), Vector2.Lerp(corners[1].InSheet, corners[3].InSheet, inside.X), inside.Y);
        int x = Math.Clamp((int)(point.X * sheet.Width), 0, sheet.Width - 1), y = Math.Clamp((int)(point.Y * sheet.Height), 0, sheet.Height - 1);
        return sheet.Pixels[(y * sheet.Width + x) * 4 + 3] * strength / (255f * 255f);
    }

    private Sheet? Sheet(string name) => sheets.TryGetValue(name, out Sheet? known) ? known : sheets[name] = content.Sheet(name);

    /// <summary>By the edge of a scroll.</summary>
    private bool IsCutOff(Batch batch, Vector2 seen)
    {
        if (batch.Clip is not { } clip) return false;
        return !new Bounds(OnScreen(new Vector3(clip.Min, 0f), batch), OnScreen(new Vector3(clip.Max, 0f), batch)).Contains(seen);
    }

    private Batch BatchOf(int quad)
    {
        int batch = 0;
        while (batch + 1 < list.BatchCount && list.Batches[batch + 1].FirstQuad <= quad) batch++;
        return list.Batches[batch];
    }

    private Vector2 OnScreen(Vector3 place, Batch batch)
    {
        Vector4 seen = Vector4.Transform(place, batch.OnCanvas ? list.Canvas : list.World);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }
}
