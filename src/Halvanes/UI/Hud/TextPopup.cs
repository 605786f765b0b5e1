namespace Halvanes;

/// <summary>A number or word that rises in the level and fades.</summary>
public sealed class TextPopup : LevelText
{
    private const float LIFE = 1f, READ = 1.2f;        // seconds; it begins to fade in the middle, words later
    private const int WORDS = 8;                       // letters from which it is read, not seen
    private const float RISE_READ = 0.4f;              // units per second, of words
    private const float RISE = 3.5f;                   // units per second, at first

    private float m_stateTimer;

    protected override void OnFrame()
    {
        m_stateTimer += Delta;
        float alpha = Math.Clamp((LIFE - m_stateTimer) * 2f, 0f, 1f);
        m_text.Colour = m_color with { A = (byte)(alpha * byte.MaxValue) };
        Object.Position = KeepInPicture(Object.Position + new Vector3(0f, MathF.Pow(alpha, 3.5f) * (m_stateTimer < 0f ? RISE_READ : RISE) * Delta, 0f));
        if (alpha <= 0f) Object.SetActive(false);
    }

    /// <param name="c">Its lower edge has this colour.</param>
    public void ShowText(Vector3 pos, string text, Colour c, bool IsBigDamage)
    {
        Write(text, c, IsBigDamage);
        Object.Position = FindRoom(pos);
        Object.LocalScale = Vector2.One;
        m_stateTimer = text.Length < WORDS ? 0f : -READ;
        if (IsBigDamage) StartRoutine(AnimPopup.Popup(Object, 1f, 1.4f, 50f, 20f));
    }
}
