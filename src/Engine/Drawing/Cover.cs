namespace Halvanes.Engine;

/// <summary>Whatever comes before this area and below it can't be seen there: what comes after hides it. So it needs no paint. As wide and as high as the area beside it.</summary>
public sealed class Cover : Visual
{
    internal override float Reach => Frame is { } box ? Vector2.Max(Vector2.Abs(box.Min), Vector2.Abs(box.Max)).Length() : 0f;

    internal override void Draw(DrawList list)
    {
        if (Frame is { } box) list.Cover(Object.ToWorld(new Vector3(box.Min, 0f)), Object.ToWorld(new Vector3(box.Max, 0f)));
    }
}
