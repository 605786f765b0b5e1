namespace Halvanes.Engine;

public static class Eases
{
    private const float BACK = 1.70158f;            // goes 10 % too far
    private const float BACK_TWICE = BACK * 1.525f; // the same for half the way

    /// <summary>How much of the change is done, 0 to 1, when this much of its time is over.</summary>
    public static float At(this Ease ease, float time)
    {
        float left = 1f - time;
        return time <= 0f ? 0f : time >= 1f ? 1f : ease switch
        {
            Ease.OutQuad => 1f - left * left,
            Ease.OutQuart => 1f - left * left * left * left,
            Ease.OutQuint => 1f - left * left * left * left * left,
            Ease.InExpo => MathF.Pow(2f, -10f * left),
            Ease.OutExpo => 1f - MathF.Pow(2f, -10f * time),
            Ease.InBack => Back(time, BACK),
            Ease.OutBack => 1f - Back(left, BACK),
            Ease.InOutBack => time < 0.5f ? Back(time * 2f, BACK_TWICE) / 2f : 1f - Back(left * 2f, BACK_TWICE) / 2f,
            _ => time,
        };
    }

    private static float Back(float time, float far) => time * time * ((far + 1f) * time - far);
}
