using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Who plays. Name and password go to the service once; what stays here is its token, in a file of the player's own.</summary>
public sealed class AccountClient
{
    private static readonly PerWorld<AccountClient> s_instance = new(() => new AccountClient());

    private readonly PlayerFile m_file = new(World.Current, "account.txt");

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
        ServiceClient.Ask("GET", "me", stored, null, answer =>
        {
            if (answer.IsGood) Token ??= stored;
            else if (answer.Status == 401) LogOut();
            then();
        });
    }

    /// <param name="picture">Null: he has an account already.</param>
    public void LogIn(string firstName, string lastName, string password, int? picture, Action<Answer> then)
    {
        JsonObject who = new() { ["first_name"] = firstName, ["last_name"] = lastName, ["password"] = password };
        if (picture is { } number) who["picture"] = number;
        ServiceClient.Ask("POST", picture == null ? "accounts/login" : "accounts", null, who, answer =>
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
        Token = null;
        m_file.Write(() => "");
    }

    /// <summary>In the player's name. Whoever the service no longer knows is logged out.</summary>
    public void Ask(string method, string path, JsonObject? body, Action<Answer> then)
    {
        string? asked = Token;
        ServiceClient.Ask(method, path, asked, body, answer =>
        {
            if (answer.Status == 401 && asked == Token) LogOut();
            then(answer);
        });
    }
}
