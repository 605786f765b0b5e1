using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Who plays. Name and password go to the service once; what stays here is its token, in a file of the player's own.</summary>
public sealed class AccountClient
{
    private static readonly PerWorld<AccountClient> s_instance = new(() => new AccountClient());

    private readonly PlayerFile m_file = new(World.Current, "account.txt");
    private int m_logouts;    // what was asked before the last one is void

    public static AccountClient Instance => s_instance.Value;

    /// <summary>Null: nobody is logged in.</summary>
    public string? Token { get; private set; }

    /// <summary>Whether the service still knows the one who played last.</summary>
    public void Remember(Action then)
    {
        if (m_file.Read() is not { Length: > 0 } stored)
        {
            then();
            return;
        }
        Send("GET", "me", stored, null, answer =>
        {
            if (answer.IsGood) Token = stored;
            then();
        });
    }

    /// <param name="picture">Null: he has an account already.</param>
    public void LogIn(string firstName, string lastName, string password, int? picture, Action<Answer> then)
    {
        JsonObject who = new() { ["first_name"] = firstName, ["last_name"] = lastName, ["password"] = password };
        if (picture is { } number) who["picture"] = number;
        Send("POST", picture == null ? "accounts/login" : "accounts", null, who, answer =>
        {
            if (answer.IsGood && answer.Text("access_token") is { Length: > 0 } token)
            {
                Token = token;
                m_file.Write(() => token);
            }
            then(answer);
        });
    }

    public void LogOut()
    {
        m_logouts++;
        Forget();
    }

    /// <summary>In the player's name.</summary>
    public void Ask(string method, string path, JsonObject? body, Action<Answer> then) => Send(method, path, Token, body, then);

    /// <summary>After a logout nobody hears what was asked before it. Whoever the service no longer knows is forgotten.</summary>
    private void Send(string method, string path, string? token, JsonObject? body, Action<Answer> then)
    {
        int before = m_logouts;
        ServiceClient.Ask(method, path, token, body, answer =>
        {
            if (before != m_logouts) return;
            if (token != null && answer.Status == 401) Forget();
            then(answer);
        });
    }

    private void Forget()
    {
        Token = null;
        m_file.Write(() => "");
    }
}
