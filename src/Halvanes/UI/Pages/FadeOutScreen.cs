namespace Halvanes;

/// <summary>Black before and after a scene change.</summary>
public class FadeOutScreen : Component
{
    public static void LoadSceneAsync(string sScene, float speedFactor) { }
    public static void ResetMe(float fAlpla, int dir) { }
}
