using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;

namespace Halvanes.Service;

/// <summary>The arena's boards, and what each player is owed for his place on them.</summary>
internal sealed class Boards
{
    private const string AUDIENCE = "boards", TITLE = "halvanes";
    private const int PAID = 3;         // places that earn something
    private const int MOST = 100;       // rows of an answer
    private static readonly TimeSpan REMEMBERED = TimeSpan.FromDays(1);

    /// <summary>What a place on each board earns, and after how many days it begins anew. The game knows how much that is.</summary>
    private static readonly Dictionary<string, (string Reward, int Days)> BOARDS = new() { ["DAILY_LEADERBOARD"] = ("DAILY_RANK_REWARD", 1), ["WEEKLY_LEADERBOARD"] = ("WEEKLY_RANK_REWARD", 7) };

    private readonly Database m_data;
    private readonly Push m_push;
    private readonly TimeProvider m_clock;

    public Boards(Routes routes, Database data, Tokens tokens, Push push, TimeProvider clock)
    {
        (m_data, m_push, m_clock) = (data, push, clock);
        routes.Map("POST", "/boards/login", Accounts.AUDIENCE, request =>
        {
            if (request.Text("title") != TITLE) throw new Refused(StatusCodes.Status400BadRequest, "WRONG_TITLE");
            if (m_data.Text($"select id from accounts where id = {request.Account}") == null) throw Refused.Unknown;
            CloseOld();
            return new JsonObject { ["session"] = tokens.Make(AUDIENCE, request.Account, REMEMBERED), ["id"] = request.Account };
        });
        routes.Map("GET", "/boards/time", AUDIENCE, _ => new JsonObject { ["time"] = Write(Now) });
        routes.Map("POST", "/boards/scores", AUDIENCE, Enter);
        routes.Map("GET", "/boards/scores/{board}", AUDIENCE, Show);
        routes.Map("GET", "/boards/data", AUDIENCE, request => new JsonObject(m_data.All($"select name, value from player_data where account = {request.Account}",
            row => KeyValuePair.Create<string, JsonNode?>(row.GetString(0), row.GetString(1)))));
        routes.Map("POST", "/boards/data", AUDIENCE, request =>
        {
            foreach (string name in request.Body.Select(pair => pair.Key))
                m_data.Run($"insert or replace into player_data values ({request.Account}, {name}, {request.TextOr(name, "")})");
            return null;
        });
        routes.Map("POST", "/boards/me", AUDIENCE, request =>
        {
            if (request.TextOr("name", "") is { Length: > 0 } name) m_data.Run($"update accounts set title = {name} where id = {request.Account}");
            if (request.TextOr("avatar", "") is { Length: > 0 } avatar) m_data.Run($"update accounts set avatar = {avatar} where id = {request.Account}");
            return null;
        });
        routes.Map("GET", "/boards/accounts/{id}", AUDIENCE, request => m_data.All($"select title, avatar from accounts where id = {request["id"]}",
            row => new JsonObject { ["name"] = row.GetString(0), ["avatar"] = row.GetString(1) }).FirstOrDefault() ?? throw new Refused(StatusCodes.Status404NotFound, "NOBODY_THERE"));
        routes.Map("POST", "/boards/push", AUDIENCE, request => m_push.Register(request.Text("token"), request.Account, request.Text("message"))
            ? null : throw new Refused(StatusCodes.Status404NotFound, "NO_SUCH_TOKEN"));
    }

    private DateTime Now => m_clock.GetUtcNow().UtcDateTime;

    private JsonNode? Enter(Request request)
    {
        CloseOld();
        int value = request.Number("value");
        foreach (string board in request.Texts("boards").Select(Known))
        {
            m_data.Run($"""
                insert into scores values ({board}, {Write(Begin(board))}, {request.Account}, {value}, {Now.Ticks})
                on conflict do update set value = excluded.value, at = excluded.at where excluded.value > value
                """);    // the best run counts, not the last
        }
        return null;
    }

    private JsonObject Show(Request request)
    {
        CloseOld();
        string board = Known(request["board"]);
        int most = int.TryParse(request["most"], CultureInfo.InvariantCulture, out int asked) ? Math.Clamp(asked, 1, MOST) : MOST;
        List<JsonObject> rows = m_data.All($"""
            select account, title, first, last, value from scores join accounts on accounts.id = account
            where board = {board} and period = {Write(Begin(board))} order by value desc, at
            """,
            row => new JsonObject { ["id"] = row.GetString(0), ["name"] = row.GetString(1), ["profile"] = $"{row.GetString(2)} {row.GetString(3)}", ["value"] = row.GetInt32(4) });
        for (int i = 0; i < rows.Count; i++) rows[i]["position"] = i;
        int own = Math.Max(0, rows.FindIndex(row => (string?)row["id"] == request.Account));
        int first = request["around"] == "true" ? Math.Clamp(own - most / 2, 0, Math.Max(0, rows.Count - most)) : 0;
        JsonObject answer = Accounts.List(rows.Skip(first).Take(most));
        answer["next_reset"] = Write(End(board, Begin(board)));
        return answer;
    }

    /// <summary>Nobody has to be awake at midnight: who asks first pays what is due.</summary>
    private void CloseOld()
    {
        foreach ((string board, (string reward, _)) in BOARDS)
        {
            string now = Write(Begin(board));
            foreach (string period in m_data.All($"select distinct period from scores where board = {board} and period < {now}", row => row.GetString(0)))
            {
                List<string> best = m_data.All($"select account from scores where board = {board} and period = {period} and value > 0 order by value desc, at limit {PAID}", row => row.GetString(0));
                if (m_data.Run($"delete from scores where board = {board} and period = {period}") == 0) continue;    // somebody else was first
                foreach (string account in best)
                {
                    m_data.Run($"insert or replace into player_data values ({account}, {reward}, '1')");
                    m_push.Tell(account, reward);
                }
            }
        }
    }

    private static string Known(string board) => BOARDS.ContainsKey(board) ? board : throw new Refused(StatusCodes.Status404NotFound, "NO_SUCH_BOARD");

    /// <summary>Midnight; a week's is Monday's, for the calendar's first day was one.</summary>
    private DateTime Begin(string board) => Now.Date.AddDays(-((Now.Date - DateTime.MinValue).Days % BOARDS[board].Days));

    private static DateTime End(string board, DateTime begin) => begin.AddDays(BOARDS[board].Days);

    public static string Write(DateTime time) => time.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
}
