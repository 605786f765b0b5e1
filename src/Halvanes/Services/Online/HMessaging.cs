using System.Text;
using System.Text.Json.Nodes;
using KVO;

namespace Halvanes;

/// <summary>Hears at once what the service has to say, as long as the game is open.</summary>
public sealed class HMessaging : Singleton<HMessaging>
{
    private const float PAUSE = 10f;    // seconds until it asks again for a line that broke

    private PlayerFile m_file = null!;
    private string m_topic = "";

    protected override void OnCreated()
    {
        base.OnCreated();
        m_file = new PlayerFile(World, "push.txt");
    }

    public void Subscribe(string topic)
    {
        m_topic = topic;
        if (m_file.Read() is { Length: > 0 } token) Listen(token);
        else AskForToken();
    }

    /// <summary>It belongs to this game on this machine, whoever plays.</summary>
    private void AskForToken() => ServiceClient.Ask("POST", "push/tokens", null, [], answer =>
    {
        if (answer.Text("token") is not { Length: > 0 } token)
        {
            After(PAUSE, AskForToken);
            return;
        }
        m_file.Write(() => token);
        Listen(token);
    });

    private void Listen(string token)
    {
        PlayfabBackendHandler.Instance.pushToken = token;
        PlayfabBackendHandler.Instance.RegisterForPush();
        ServiceClient.Listen($"push/{token}?topic={Uri.EscapeDataString(m_topic)}", OnMessageReceived, status =>
        {
            if (!this.Exists()) return;
            if (status == 401) AskForToken();
            else After(PAUSE, () => Listen(token));
        });
    }

    /// <summary>A message without a notice is for nobody here.</summary>
    private static void OnMessageReceived(string message)
    {
        JsonNode? notification = (new Answer(200, Encoding.UTF8.GetBytes(message)).Json as JsonObject)?["notification"];
        GameManager.I.OnMessageReceivedListener(Answer.TextOf(notification, "body"));
    }
}
