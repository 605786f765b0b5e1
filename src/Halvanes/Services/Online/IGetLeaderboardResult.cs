namespace KVO;

/// <summary>Hears what stands on a board.</summary>
public interface IGetLeaderboardResult
{
    void OnLeaderboarResult(LeaderboardResult result);
    void OnLeaderboarAroundPlayerResult(LeaderboardResult result);
    void OnFriendLeaderboarAroundPlayerResult(LeaderboardResult result);
    void OnPlayFabError(string error);
}
