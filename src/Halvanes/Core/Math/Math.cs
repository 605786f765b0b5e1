namespace KVO;

/// <summary>Easing, steps towards a goal, and a small dice of its own.</summary>
public static class Math
{
    public const uint RANDIT_MAX = 0xFFFF;    // the largest number of one draw

    private static readonly PerWorld<uint> s_seed = new(() => (uint)World.Current.Devices.Now.Second * 65536u);

    /// <summary>The dice's state.</summary>
    public static uint g_seed { get => s_seed.Value; set => s_seed.Value = value; }

    /// <summary>From 0 to 1, flat at both ends.</summary>
    public static float SmoothStep(float t)
    {
        float c = System.Math.Clamp(t, 0f, 1f);
        return c * c * c * (c * (6f * c - 15f) + 10f);
    }

    /// <summary>The same with less work, and less flat.</summary>
    public static float SmoothStepFast(float t)
    {
        float c = System.Math.Clamp(t, 0f, 1f);
        return c * c * (3f - 2f * c);
    }

    public static float SmoothIn(float t) => SmoothStep(t);
    public static float SmoothOut(float t) => SmoothStep(1f - t);

    /// <summary>Rises to 1, stays there, and falls back to 0.</summary>
    public static float SmoothInOutFactor(float fTime, float fStartIn, float fInDelta, float fStartOut, float fOutDelta)
    {
        if (fTime <= fStartIn || fTime >= fStartOut + fOutDelta) return 0f;
        float factor = fTime < fStartIn + fInDelta ? SmoothStep((fTime - fStartIn) / fInDelta) : 1f;
        return fTime < fStartOut ? factor : factor * SmoothStep(1f - (fTime - fStartOut) / fOutDelta);
    }

    /// <summary>The step itself: the caller adds it.</summary>
    public static float StepToDesiredValue(float fCurr, float fDesired, float fMaxStep) =>
        System.Math.Clamp(fDesired - fCurr, -fMaxStep, fMaxStep);

    /// <summary>The step itself, at most so long.</summary>
    public static Vector3 StepToDesiredVector3(Vector3 vCurr, Vector3 vDesired, float fMaxStep)
    {
        Vector3 way = vDesired - vCurr;
        float length = way.Length();
        return length < float.Epsilon ? Vector3.Zero : way / length * System.Math.Min(length, fMaxStep);
    }

    /// <summary>The same for red, green, blue and alpha.</summary>
    public static Vector4 StepToDesiredColor(Vector4 cCurr, Vector4 cDesired, float fMaxStep)
    {
        Vector4 way = cDesired - cCurr;
        float length = way.Length();
        return length < float.Epsilon ? Vector4.Zero : way * System.Math.Min(1f, fMaxStep / length);
    }

    /// <summary>0 to 65535.</summary>
    public static uint RandomGet()
    {
        g_seed = unchecked(g_seed * 1103515245u + 12345u);
        return (g_seed >> 16) & RANDIT_MAX;
    }

    public static uint RandomGetDword() => RandomGet() + (RandomGet() << 16);

    /// <summary>0 to 1, both included.</summary>
    public static float RandomGetFloat() => RandomGet() * (1f / RANDIT_MAX);

    /// <summary>Both ends included.</summary>
    public static int RandomGetIntInRange(int min, int max) =>
        (int)System.Math.Min(min + System.Math.Truncate((max - (double)min + 1.0) * RandomGet() / RANDIT_MAX), max);

    /// <summary>What is left of a division; it has the sign of the first number.</summary>
    public static float FloatMod(float fX, float fY) => fX % fY;
}
