using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Halvanes;

namespace KVO;

/// <summary>A row of a board.</summary>
/// <param name="DisplayName">Empty until the player has shown his papers; his account's name stands in the profile.</param>
/// <param name="Position">The best is 0.</param>
public sealed record LeaderboardEntry(string PlayFabId, string DisplayName, string Profile, int Position, int StatValue);

/// <param name="NextReset">When it begins anew, where the player lives.</param>
public sealed record LeaderboardResult(List<LeaderboardEntry> Leaderboard, DateTime NextReset)
{
    internal static LeaderboardResult Read(Answer answer) => new([.. answer.List("data").OfType<JsonObject>().Select(row => new LeaderboardEntry(
        Answer.TextOf(row, "id"), Answer.TextOf(row, "name"), Answer.TextOf(row, "profile"), (int)Answer.NumberOf(row, "position"), (int)Answer.NumberOf(row, "value")))],
        ReadTime(answer.Text("next_reset"))?.ToLocalTime() ?? default);

    /// <summary>In UTC.</summary>
    internal static DateTime? ReadTime(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out DateTime time) ? time : null;
}
