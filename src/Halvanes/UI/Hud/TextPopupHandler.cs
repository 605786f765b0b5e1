namespace Halvanes;

/// <summary>Numbers and words that float in the level, and the banner in front of it.</summary>
public sealed class TextPopupHandler : Component
{
    public TextNotification m_textNotifi = null!;
    public TextPopup[] m_texts = [];
    public TextImpact[] m_listTextImpact = [];

    private const float ROW = 0.7f;    // seconds from one blow to the next of a row

    private readonly Dictionary<int, string> m_losses = [];    // each is written once
    private SceneObject? m_lastLoser, m_lastLoss;              // who, and the number over him
    private Vector3 m_lastPlace;                               // where it began: it doesn't climb from blow to blow
    private int m_lastSum;
    private double m_lastTime;

    public static TextPopupHandler? I { get => Only<TextPopupHandler>.One; private set => Only<TextPopupHandler>.One = value; }

    /// <summary>All texts below it, unless content names some.</summary>
    protected override void OnCreated()
    {
        if (m_texts.Length == 0) m_texts = GetAllBelow<TextPopup>();
        if (m_listTextImpact.Length == 0) m_listTextImpact = GetAllBelow<TextImpact>();
    }

    protected override void OnActivated() => I = this;

    protected override void OnDeactivated()
    {
        if (I == this) I = null;
    }

    /// <summary>How many texts there are, seen or not.</summary>
    public int Count => m_texts.Length + m_listTextImpact.Length;
    public LevelText this[int i] => i < m_texts.Length ? m_texts[i] : m_listTextImpact[i - m_texts.Length];

    /// <summary>How a loss of health is written.</summary>
    public string Loss(int health)
    {
        if (!m_losses.TryGetValue(health, out string? text)) m_losses.Add(health, text = $"-{health}");
        return text;
    }

    public void ShowText(Vector3 pos, string text, Colour c) => GetText()?.ShowText(pos, text, c, false);
    public void ShowBigText(Vector3 pos, string text, Colour c) => GetText()?.ShowText(pos, text, c, true);
    public void ShowTextImpact(Vector3 pos, string text, Colour c) => GetTextImpact()?.ShowText(pos, text, c, false);
    public void ShowBigTextImpact(Vector3 pos, string text, Colour c) => GetTextImpact()?.ShowText(pos, text, c, true);

    /// <summary>What somebody loses. Blows that follow each other count up in one number.</summary>
    public void ShowLoss(SceneObject who, Vector3 pos, int health, bool big, Colour c)
    {
        if (who == m_lastLoser && m_lastLoss is { } last && last.IsOn && World.Clock.Now - m_lastTime < ROW)
        {
            health += m_lastSum;
            pos = m_lastPlace;
            last.SetActive(false);
        }
        (m_lastLoser, m_lastPlace, m_lastSum, m_lastTime) = (who, pos, health, World.Clock.Now);
        Component? text = big ? GetText() : GetTextImpact();
        m_lastLoss = text?.Object;
        if (big) ShowBigText(pos, Loss(health), c);
        else ShowTextImpact(pos, Loss(health), c);
    }

    public TextPopup? GetText() => FindFree(m_texts);
    public TextImpact? GetTextImpact() => FindFree(m_listTextImpact);

    /// <summary>When all are busy, the first begins anew.</summary>
    private static T? FindFree<T>(T[] texts) where T : Component
    {
        foreach (T text in texts)
        {
            if (!text.Object.IsOn) return text;
        }
        return texts.Length > 0 ? texts[0] : null;
    }

    private T[] GetAllBelow<T>() where T : class
    {
        List<T> found = [];
        Object.GetAllBelow(found);
        return [.. found];
    }
}
