using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;

namespace Halvanes.Tests;

/// <summary>Lies between the game and its service, and misbehaves as lines do.</summary>
internal sealed class Line : IDisposable
{
    private readonly HttpListener m_listener = new();
    private readonly HttpClient m_client = new(new SocketsHttpHandler { AllowAutoRedirect = false });
    private readonly ConcurrentDictionary<string, TaskCompletionSource> m_late = [];
    private readonly ConcurrentDictionary<string, int> m_waiting = [];
    private readonly Uri m_service;

    private int m_underWay;

    public Line(OwnService service)
    {
        m_service = service.Address;
        using (TcpListener free = new(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = new Uri($"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/");
        }
        m_listener.Prefixes.Add(Address.AbsoluteUri);
        m_listener.Start();
        _ = Serve();
    }

    public Uri Address { get; }

    /// <summary>What begins like this ("GET me") never reaches the service.</summary>
    public string? Broken { get; set; }

    /// <summary>What begins like this is answered with nothing.</summary>
    public string? Empty { get; set; }

    /// <summary>The service has answered the next request that begins like this, but nobody hears it until the line lets it through.</summary>
    public void Delay(string request) => m_late[request] = new TaskCompletionSource();

    /// <summary>Whether such an answer waits.</summary>
    public bool Holds(string request) => m_waiting.ContainsKey(request);

    /// <summary>Nothing is under way but what it holds back, and the line for messages, which stays open.</summary>
    public bool IsQuiet => Volatile.Read(ref m_underWay) == 0;

    public void LetThrough(string request)
    {
        m_waiting.TryRemove(request, out _);
        if (m_late.TryRemove(request, out TaskCompletionSource? late)) late.SetResult();
    }

    public void Dispose()
    {
        foreach (string request in m_late.Keys) LetThrough(request);
        m_listener.Close();
        m_client.Dispose();
    }

    private async Task Serve()
    {
        try
        {
            while (true) _ = Pass(await m_listener.GetContextAsync());
        }
        catch (Exception problem) when (problem is HttpListenerException or ObjectDisposedException)
        {
            // the test is over
        }
    }

    private async Task Pass(HttpListenerContext context)
    {
        string request = $"{context.Request.HttpMethod} {context.Request.RawUrl!.TrimStart('/')}";
        int counts = request.StartsWith("GET push/", StringComparison.Ordinal) ? 0 : 1;
        Interlocked.Add(ref m_underWay, counts);
        try
        {
            context.Response.KeepAlive = false;
            if (Broken is { } broken && request.StartsWith(broken, StringComparison.Ordinal))
            {
                context.Response.StatusCode = (int)HttpStatusCode.InternalServerError;
                context.Response.Close();
                return;
            }
            using HttpRequestMessage copy = new(new HttpMethod(context.Request.HttpMethod), new Uri(m_service, context.Request.RawUrl));
            if (context.Request.HasEntityBody)
            {
                copy.Content = new StreamContent(context.Request.InputStream);
                copy.Content.Headers.TryAddWithoutValidation("Content-Type", context.Request.ContentType);
            }
            copy.Headers.TryAddWithoutValidation("Authorization", context.Request.Headers["Authorization"]);
            using HttpResponseMessage answer = await m_client.SendAsync(copy);
            byte[] bytes = await answer.Content.ReadAsByteArrayAsync();
            string? late = m_late.Keys.FirstOrDefault(late => request.StartsWith(late, StringComparison.Ordinal) && m_waiting.TryAdd(late, 0));
            if (late != null)
            {
                Interlocked.Add(ref m_underWay, -counts);
                await m_late[late].Task;
                Interlocked.Add(ref m_underWay, counts);
            }
            if (Empty is { } empty && request.StartsWith(empty, StringComparison.Ordinal)) bytes = [];
            context.Response.StatusCode = (int)answer.StatusCode;
            if (answer.Headers.Location is { } elsewhere) context.Response.RedirectLocation = elsewhere.OriginalString;
            await context.Response.OutputStream.WriteAsync(bytes);
            context.Response.Close();
        }
        catch (Exception problem) when (problem is HttpListenerException or HttpRequestException or ObjectDisposedException or OperationCanceledException or IOException)
        {
            context.Response.Abort();
        }
        finally
        {
            Interlocked.Add(ref m_underWay, -counts);
        }
    }
}
