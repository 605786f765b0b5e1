namespace Halvanes;

/// <summary>A number that falls onto its place, then rises and fades.</summary>
public sealed class TextImpact : LevelText
{
    private const float FALL_TIME = 0.15f, RISE_TIME = 1.5f;    // seconds
    private const float RISE = 2f;                              // units

    private Vector3 m_place;
    private float m_size, m_stateTimer;                         // its size when it begins to fall

    protected override void OnFrame()
    {
        bool falls = m_stateTimer < FALL_TIME;
        m_stateTimer += Delta;
        float rise = (m_stateTimer - FALL_TIME) / RISE_TIME;
        if (falls) Object.LocalScale = new Vector2(float.Lerp(m_size, 1f, Ease.InExpo.At(MathF.Min(m_stateTimer / FALL_TIME, 1f))));
        else if (rise < 1f) Rise(Ease.OutQuad.At(rise));
        else Object.SetActive(false);
    }

    /// <param name="c">Its lower edge has this colour.</param>
    public void ShowText(Vector3 pos, string text, Colour c, bool IsBigDamage)
    {
        Write(text, c, IsBigDamage);
        Object.Position = m_place = FindRoom(pos);
        if (IsBigDamage) StartRoutine(AnimPopup.Popup(Object, 1f, 1.4f, 40f, 10f));
        m_stateTimer = 0f;
        m_size = World.Dice.Float(2f, 3f);
        Object.LocalScale = new Vector2(m_size);
    }

    private void Rise(float part)
    {
        Object.Position = m_place + new Vector3(0f, RISE * part, 0f);
        m_text.Colour = m_color with { A = (byte)((1f - part) * byte.MaxValue) };
    }
}
