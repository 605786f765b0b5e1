using System.Linq;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Identity;

namespace Halvanes.Service;

/// <summary>Who plays at this computer, and what they send each other. Each is a friend of all others.</summary>
internal sealed class Accounts
{
    public const string AUDIENCE = "accounts";

    private const int PICTURES = 4;
    private const int MOST_LETTERS = 100;    // that wait for one player
    private const int MOST_FRIENDS = 500;
    private const int LONGEST_NAME = 50, LONGEST_LETTER = 200;    // characters: the game reads no list that is endless
    private static readonly TimeSpan REMEMBERED = TimeSpan.FromDays(90);

    private readonly Database m_data;
    private readonly Tokens m_tokens;
    private readonly LoginLimit m_loginLimit;
    private readonly PasswordHasher<string> m_hasher = new();

    public Accounts(Routes routes, Database data, Tokens tokens, LoginLimit loginLimit)
    {
        (m_data, m_tokens, m_loginLimit) = (data, tokens, loginLimit);
        routes.Map("POST", "/accounts", null, Create);
        routes.Map("POST", "/accounts/login", null, LogIn);
        routes.Map("GET", "/me", AUDIENCE, request => m_data.All($"select first, last from accounts where id = {request.Account}",
            row => new JsonObject { ["first_name"] = row.GetString(0), ["last_name"] = row.GetString(1) }).FirstOrDefault() ?? throw Refused.Unknown);
        routes.Map("GET", "/me/friends", AUDIENCE, request => List(m_data.All($"select id, first, last, picture from accounts where id <> {request.Account} order by first, last limit {MOST_FRIENDS}",
            row => new JsonObject { ["id"] = row.GetString(0), ["name"] = $"{row.GetString(1)} {row.GetString(2)}", ["picture"] = row.GetInt32(3) })));
        routes.Map("GET", "/me/apprequests", AUDIENCE, Letters);
        routes.Map("POST", "/me/apprequests", AUDIENCE, Send);
        routes.Map("DELETE", "/{id}", AUDIENCE, request => m_data.Run($"delete from requests where id = {request["id"]} and recipient = {request.Account}") > 0
            ? null : throw new Refused(StatusCodes.Status404NotFound, "NO_SUCH_REQUEST"));
        routes.MapPlain("/{id}/picture", context =>
        {
            string? picture = m_data.Text($"select picture from accounts where id = {context.Request.RouteValues["id"] as string ?? ""}");
            context.Response.Redirect($"/storage/halvanes/pictures/{picture ?? "0"}.png");
            return Task.CompletedTask;
        });
    }

    private JsonObject Create(Request request)
    {
        (string first, string last, string password) = (request.Text("first_name"), request.Text("last_name"), request.Text("password"));
        if (first.Length > LONGEST_NAME || last.Length > LONGEST_NAME) throw new Refused(StatusCodes.Status400BadRequest, "TOO_LONG");
        string id = NewId();
        int made = m_data.Run($"insert or ignore into accounts (id, first, last, password, picture) values ({id}, {first}, {last}, {m_hasher.HashPassword(id, password)}, {Math.Clamp(request.Number("picture"), 0, PICTURES - 1)})");
        return made > 0 ? Welcome(id) : throw new Refused(StatusCodes.Status409Conflict, "ACCOUNT_EXISTS");
    }

    private JsonObject LogIn(Request request)
    {
        (string Id, string Password)? found = m_data.All($"select id, password from accounts where first = {request.Text("first_name")} and last = {request.Text("last_name")}",
            row => ((string, string)?)(row.GetString(0), row.GetString(1))).FirstOrDefault();
        bool right = found is { } known && m_loginLimit.Check(known.Id, () => m_hasher.VerifyHashedPassword(known.Id, known.Password, request.Text("password")) != PasswordVerificationResult.Failed);
        return right ? Welcome(found!.Value.Id) : throw new Refused(StatusCodes.Status403Forbidden, "WRONG_LOGIN");
    }

    private JsonObject Welcome(string id) => new() { ["access_token"] = m_tokens.Make(AUDIENCE, id, REMEMBERED), ["user_id"] = id };

    private JsonObject Letters(Request request) => List(m_data.All(
        $"select requests.id, message, data, sender, first, last from requests join accounts on accounts.id = sender where recipient = {request.Account} order by requests.rowid",
        row => new JsonObject
        {
            ["id"] = row.GetString(0),
            ["message"] = row.GetString(1),
            ["data"] = row.GetString(2),
            ["from"] = new JsonObject { ["id"] = row.GetString(3), ["name"] = $"{row.GetString(4)} {row.GetString(5)}" },
        }));

    private JsonNode? Send(Request request)
    {
        (string message, string data) = (request.Text("message"), request.TextOr("data", ""));
        if (message.Length + data.Length > LONGEST_LETTER) throw new Refused(StatusCodes.Status400BadRequest, "TOO_LONG");
        int sent = 0;
        foreach (string friend in request.Texts("to").Distinct())
        {
            sent += m_data.Run($"""
                insert into requests select {NewId()}, {request.Account}, id, {message}, {data} from accounts
                where id = {friend} and id <> {request.Account} and (select count(*) from requests where recipient = {friend}) < {MOST_LETTERS}
                """);
        }
        return sent > 0 ? null : throw new Refused(StatusCodes.Status404NotFound, "NOBODY_THERE");
    }

    public static string NewId() => Guid.NewGuid().ToString("N");

    public static JsonObject List(IEnumerable<JsonNode> all) => new() { ["data"] = new JsonArray([.. all]) };
}
