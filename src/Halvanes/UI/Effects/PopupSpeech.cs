namespace Halvanes;

/// <summary>A speech bubble that grows out of nothing and goes back there.</summary>
public sealed class PopupSpeech : Component
{
    private const float TIME = 0.25f;        // seconds

    public void Show()
    {
        Object.LocalScale = Vector2.Zero;
        World.Tweens.Scale(Object, Vector2.One, TIME, Ease.OutBack);
    }

    public void Hide() => World.Tweens.Scale(Object, Vector2.Zero, TIME, Ease.InBack);
}
