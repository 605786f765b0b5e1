using System.Text;

namespace Halvanes;

/// <summary>Who was in it. The text drifts up; a finger holds it.</summary>
public sealed class UICreditPage : UIPage
{
    private const float SPEED = 40f;      // canvas units per second
    private const float START = 1.5f;     // seconds

    public string mKeyString = "CREDITS_";
    public Label m_txtCredits = null!;
    public Scroll m_scrollRect = null!;

    private bool m_isMove, m_isOnDrag;

    protected override void OnActivated()
    {
        base.OnActivated();
        LoadCredits();
        m_scrollRect.Position = 0f;
        m_isMove = false;
        After(START, () => m_isMove = true);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_scrollRect.DragBegun += () => m_isOnDrag = true;
        m_scrollRect.DragEnded += () => m_isOnDrag = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_isMove && !m_isOnDrag && m_scrollRect.Position < 1f && MathF.Abs(m_scrollRect.Velocity) < SPEED) m_scrollRect.Velocity = SPEED;
    }

    /// <summary>One text after the other, up to the first that is missing.</summary>
    public void LoadCredits()
    {
        StringBuilder all = new();
        for (int index = 1; GetTextByIndex(index) is { Length: > 0 } part; index++) all.Append(part);
        m_txtCredits.Text = all.ToString();
        Area text = m_txtCredits.Object.Get<Area>()!, page = m_scrollRect.Object.Children[0].Get<Area>()!;
        text.Size = text.Size with { Y = m_txtCredits.Measured.Y };
        page.Size = page.Size with { Y = text.Size.Y + m_scrollRect.Object.Get<Area>()!.Extent.Y / 2f };    // the last line comes to the middle
    }

    public string GetTextByIndex(int index) => theLocalizer.GetText($"{mKeyString}{index:000}");

    protected override void Close() => FuncBack();

    public void FuncBack()
    {
        Enable(false);
        HomeManager.I?.m_settingUI.Enable(true);
    }
}
