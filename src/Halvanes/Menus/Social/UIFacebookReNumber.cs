using System.Globalization;
using Facebook;

namespace Halvanes;

/// <summary>How many letters wait. Without any its panel hides.</summary>
public sealed class UIFacebookReNumber : Component
{
    public Label m_numberText = null!;

    private UIMovHelper? m_moveHelper;
    private int m_requestNumber = -1;

    protected override void OnCreated() => m_moveHelper = Object.Get<UIMovHelper>();
    protected override void OnActivated() => m_requestNumber = -1;

    protected override void OnFrame()
    {
        int count = FacebookManager.Instance.GetPendingRequestMessage().Count;
        if (count == m_requestNumber) return;
        m_requestNumber = count;
        m_moveHelper?.SetParentStatus(count == 0);
        m_numberText.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
