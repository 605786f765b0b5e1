namespace Halvanes;

/// <summary>A number that falls onto its place, then rises and fades.</summary>
public sealed class TextImpact : Component
{
    private const float FALL_TIME = 0.15f, RISE_TIME = 1.5f;    // seconds
    private const float RISE = 2f;                              // units
    private static readonly Colour BIG = new(0xff, 0x6f, 0x6f);

    private Label m_text = null!;

    private Colour m_color = Colour.White;

    protected override void OnCreated() => m_text = Object.GetBelow<Label>()!;

    /// <param name="c">Its lower edge has this colour.</param>
    public void ShowText(Vector3 pos, string text, Colour c, bool IsBigDamage)
    {
        Object.SetActive(true);
        StopRoutines();
        World.Tweens.Stop(Object);    // of the text that it showed before
        World.Tweens.Stop(m_text.Object);
        Object.Position = pos;
        m_text.Text = text;
        m_text.Colour = m_color = IsBigDamage ? BIG : Colour.White;
        m_text.SetCorners(Colour.White, Colour.White, c, c);
        if (IsBigDamage) StartRoutine(AnimPopup.Popup(Object, 1f, 1.4f, 40f, 10f));
        Object.LocalScale = new Vector2(World.Dice.Float(2f, 3f));
        World.Tweens.Scale(Object, Vector2.One, FALL_TIME, Ease.InExpo).Then(Rise);
    }

    private void Rise()
    {
        World.Tweens.Move(Object, Object.Position + new Vector3(0f, RISE, 0f), RISE_TIME, local: false);
        World.Tweens.Tint(m_text, m_color with { A = 0 }, RISE_TIME).Then(() => Object.SetActive(false));
    }
}
