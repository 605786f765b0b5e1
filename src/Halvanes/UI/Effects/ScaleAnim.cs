namespace Halvanes;

/// <summary>Jumps from size to size.</summary>
public sealed class ScaleAnim : Component
{
    public float time = 0.1f;                // seconds for each
    public bool isLoop = true;
    public SceneObject? objHideEndFrame, objActiveEndFrame;    // change places after each round that is no loop
    public Vector2[] listSize = [];

    private float timeCount;
    private int current;

    protected override void OnActivated()
    {
        current = 0;
        timeCount = time;
        Object.LocalScale = listSize[0];
    }

    protected override void OnFrame()
    {
        timeCount -= Delta;
        if (timeCount >= 0f) return;
        timeCount = time;
        current = (current + 1) % listSize.Length;
        if (current != 0 || isLoop)
        {
            Object.LocalScale = listSize[current];
            return;
        }
        objHideEndFrame?.SetActive(false);
        objActiveEndFrame?.SetActive(true);
    }
}
