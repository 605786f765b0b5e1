using System.Globalization;
using KVO;

namespace Halvanes;

/// <summary>A row of the board. Its name and picture come later.</summary>
public sealed class UILeaderboardEntry : Component
{
    public Label m_nameText = null!, m_rankText = null!, m_scoreText = null!;
    public Picture m_avataImage = null!, m_imgBgMe = null!;
    public Sprite m_plain = null!, m_me = null!;

    private LeaderboardEntry? m_entry;
    private string m_urlAvatar = "";

    public LeaderboardEntry? GetLeaderboardEntry() => m_entry;

    public void UpdateInfo(LeaderboardEntry entry)
    {
        (m_entry, m_urlAvatar) = (entry, "");
        m_nameText.Text = entry.DisplayName.Length > 0 ? entry.DisplayName : entry.Profile;
        m_rankText.Text = (entry.Position + 1).ToString(CultureInfo.InvariantCulture);
        m_scoreText.Text = $"{entry.StatValue} [{theLocalizer.GetText("ENEMIES_LEADERBOARD")}]";
        m_imgBgMe.Sprite = entry.PlayFabId == PlayfabBackendHandler.Instance.playFabId ? m_me : m_plain;
    }

    public IEnumerator<Wait> GetAccountInfo()
    {
        yield return Wait.EndOfFrame;
        if (m_entry is not { } entry) yield break;
        bool waits = true;
        PlayfabBackendHandler.Instance.GetAccountInfo(entry.PlayFabId, (name, avatar) =>
        {
            waits = false;
            if (!this.Exists() || m_entry != entry) return;
            if (name.Length > 0) m_nameText.Text = name;
            m_urlAvatar = avatar;
        });
        while (waits) yield return Wait.Frame;
    }

    public IEnumerator<Wait> GetAvatar()
    {
        if (m_urlAvatar.Length == 0 || ServiceSettings.Address is not { } service) yield break;
        if (!Uri.TryCreate(service, m_urlAvatar, out Uri? address) || !service.IsBaseOf(address)) yield break;    // players write it: it leads nowhere else
        bool waits = true;
        LeaderboardEntry? owner = m_entry;
        ServiceClient.Download(address, answer =>
        {
            waits = false;
            if (this.Exists() && m_entry == owner && answer.IsGood) m_avataImage.Instead = World.Content.SpriteFrom(answer.Bytes);
        });
        while (waits) yield return Wait.Frame;
    }

    protected override void OnDeactivated() => m_avataImage.Instead = null;
}
