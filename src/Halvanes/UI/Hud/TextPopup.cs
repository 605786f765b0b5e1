namespace Halvanes;

/// <summary>A number or word that rises in the level and fades.</summary>
public sealed class TextPopup : Component
{
    private const float LIFE = 1f, READ = 1.2f;        // seconds; it begins to fade in the middle, words later
    private const int WORDS = 8;                       // letters from which it is read, not seen
    private const float RISE_READ = 0.4f;              // units per second, of words
    private const float RISE = 3.5f;                   // units per second, at first
    private static readonly Colour BIG = new(0xff, 0x6f, 0x6f);

    private Label m_text = null!;

    private Colour m_color = Colour.White;
    private float m_stateTimer;

    protected override void OnCreated() => m_text = Object.GetBelow<Label>()!;

    protected override void OnFrame()
    {
        m_stateTimer += Delta;
        float alpha = Math.Clamp((LIFE - m_stateTimer) * 2f, 0f, 1f);
        m_text.Colour = m_color with { A = (byte)(alpha * byte.MaxValue) };
        Object.Position += new Vector3(0f, MathF.Pow(alpha, 3.5f) * (m_stateTimer < 0f ? RISE_READ : RISE) * Delta, 0f);
        if (alpha <= 0f) Object.SetActive(false);
    }

    /// <param name="c">Its lower edge has this colour.</param>
    public void ShowText(Vector3 pos, string text, Colour c, bool IsBigDamage)
    {
        Object.SetActive(true);
        StopRoutines();
        Object.Position = pos;
        Object.LocalScale = Vector2.One;
        m_text.Text = text;
        m_text.Colour = m_color = IsBigDamage ? BIG : Colour.White;
        m_text.SetCorners(Colour.White, Colour.White, c, c);
        m_stateTimer = text.Length < WORDS ? 0f : -READ;
        if (IsBigDamage) StartRoutine(AnimPopup.Popup(Object, 1f, 1.4f, 50f, 20f));
    }
}
