namespace Halvanes;

/// <summary>Lets something pop up: past its size and back.</summary>
public static class AnimPopup
{
    private const float THERE = 0.001f;
    private static readonly float AXES = MathF.Sqrt(3f);    // a speed counts along the diagonal of width, height and depth

    /// <param name="ratioScale">How far it shoots past the end, in percent.</param>
    /// <param name="speed">About 1.7 times its size per second.</param>
    public static IEnumerator<Wait> Popup(SceneObject obj, float scaleStart, float scaleEnd, float ratioScale, float speed) =>
        Popup(obj, scaleStart, scaleEnd * (1f + ratioScale / 100f), scaleEnd, speed, speed);

    public static IEnumerator<Wait> Popup(SceneObject obj, float scaleStart, float scaleMax, float scaleEnd, float speedUp, float speedDown)
    {
        obj.SetActive(true);
        float scale = scaleStart;
        obj.LocalScale = new Vector2(scale);
        while (scale < scaleMax - THERE)
        {
            scale = MathF.Min(scale + speedUp / AXES * obj.Clock.Delta, scaleMax);
            obj.LocalScale = new Vector2(scale);
            yield return Wait.EndOfFrame;
        }
        while (scale > scaleEnd + THERE)
        {
            scale = MathF.Max(scale - speedDown / AXES * obj.Clock.Delta, scaleEnd);
            obj.LocalScale = new Vector2(scale);
            yield return Wait.EndOfFrame;
        }
        obj.LocalScale = new Vector2(scaleEnd);
    }
}
