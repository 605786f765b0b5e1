using System.Net.Http;
using System.Net.Http.Headers;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Asks the service. Nobody waits: the answer comes in a later step, also when the service is gone, slow or talks nonsense.</summary>
public static class ServiceClient
{
    public const float PATIENCE = 10f;       // seconds

    private const int LARGEST = 1 << 20;     // bytes of an answer

    private static readonly Lazy<HttpClient> HTTP = new(() => new HttpClient(new SocketsHttpHandler { UseProxy = false, UseCookies = false })
    {
        MaxResponseContentBufferSize = LARGEST,
        Timeout = Timeout.InfiniteTimeSpan,
    });

    /// <param name="path">Below the service's address.</param>
    /// <param name="token">Says who asks.</param>
    public static void Ask(string method, string path, string? token, JsonObject? body, Action<Answer> then) =>
        Send(method, ServiceSettings.Address is { } service ? new Uri(service, path) : null, token == null ? null : $"Bearer {token}", Json(body), PATIENCE, then);

    public static void Download(Uri? address, Action<Answer> then) => Send("GET", address, null, null, PATIENCE, then);

    /// <param name="address">Null: nobody answers.</param>
    /// <param name="authorization">The header as it stands.</param>
    public static async void Send(string method, Uri? address, string? authorization, HttpContent? content, float patience, Action<Answer> then)
    {
        World world = World.Current;
        Answer answer = address == null || ServiceSettings.Safe(address.AbsoluteUri) == null
            ? Answer.NONE
            : await Fetch(method, address, authorization, content, patience).ConfigureAwait(false);
        world.Post(() => then(answer));
    }

    /// <summary>Stays on the line until one side ends it.</summary>
    /// <param name="told">Each message.</param>
    /// <param name="ended">Of HTTP; 0: nobody has answered.</param>
    public static async void Listen(string path, Action<string> told, Action<int> ended)
    {
        World world = World.Current;
        int status = 0;
        if (ServiceSettings.Address is { } service)
            status = await Task.Run(() => Hear(new Uri(service, path), message => world.Post(() => told(message)))).ConfigureAwait(false);
        world.Post(() => ended(status));
    }

    public static HttpContent? Json(JsonObject? body) => body == null ? null : new StringContent(body.ToJsonString(), new MediaTypeHeaderValue("application/json", "utf-8"));

    private static async Task<int> Hear(Uri address, Action<string> told)
    {
        const string MARK = "data: ";
        int status = 0;
        try
        {
            using HttpResponseMessage response = await HTTP.Value.GetAsync(address, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
            status = (int)response.StatusCode;
            if (!response.IsSuccessStatusCode) return status;
            using StreamReader lines = new(await response.Content.ReadAsStreamAsync().ConfigureAwait(false));
            while (await lines.ReadLineAsync().ConfigureAwait(false) is { } line)
                if (line.StartsWith(MARK, StringComparison.Ordinal)) told(line[MARK.Length..]);
        }
        catch (Exception problem) when (problem is HttpRequestException or OperationCanceledException or IOException)
        {
            // the line broke: whoever listens asks again
        }
        return status;
    }

    private static async Task<Answer> Fetch(string method, Uri address, string? authorization, HttpContent? content, float patience)
    {
        using CancellationTokenSource late = new(TimeSpan.FromSeconds(patience));
        try
        {
            using HttpRequestMessage request = new(new HttpMethod(method), address) { Content = content };
            if (authorization != null) request.Headers.TryAddWithoutValidation("Authorization", authorization);
            using HttpResponseMessage response = await Task.Run(() => HTTP.Value.SendAsync(request, late.Token)).ConfigureAwait(false);
            return new Answer((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync(late.Token).ConfigureAwait(false));
        }
        catch (Exception problem) when (problem is HttpRequestException or OperationCanceledException or IOException)
        {
            return Answer.NONE;
        }
    }
}
