using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Channels;

namespace Halvanes.Service;

/// <summary>Tells games that are open what has happened. What nobody hears is lost: after the next login the player's data say the same.</summary>
internal sealed class Push
{
    private const int LENGTH = 32;    // bytes of a game's token

    private readonly Database m_data;
    private readonly ConcurrentDictionary<string, Channel<string>> m_open = [];    // by the token's hash, which alone is kept

    public Push(Routes routes, Database data)
    {
        m_data = data;
        routes.Map("POST", "/push/tokens", null, _ =>
        {
            string token = RandomNumberGenerator.GetHexString(LENGTH * 2);
            m_data.Run($"insert into devices (token) values ({Hash(token)})");
            return new JsonObject { ["token"] = token };
        });
        routes.MapPlain("/push/{token}", Listen);
    }

    /// <returns>False: no such game was ever seen here.</returns>
    public bool Register(string token, string account, string welcome)
    {
        if (m_data.Run($"update devices set account = {account} where token = {Hash(token)}") == 0) return false;
        Send(Hash(token), welcome);
        return true;
    }

    public void Tell(string account, string body)
    {
        foreach (string device in m_data.All($"select token from devices where account = {account}", row => row.GetString(0))) Send(device, body);
    }

    private void Send(string device, string body)
    {
        JsonObject message = new() { ["from"] = "halvanes", ["notification"] = new JsonObject { ["body"] = body, ["opened"] = false } };
        if (m_open.TryGetValue(device, out Channel<string>? channel)) channel.Writer.TryWrite(message.ToJsonString());
    }

    private async Task Listen(HttpContext context)
    {
        string device = Hash(context.Request.RouteValues["token"] as string ?? "");
        if (m_data.Text($"select token from devices where token = {device}") == null)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        Channel<string> channel = m_open[device] = Channel.CreateBounded<string>(new BoundedChannelOptions(100) { FullMode = BoundedChannelFullMode.DropOldest });
        context.Response.ContentType = "text/event-stream";
        using CancellationTokenSource end = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted, context.RequestServices.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping);
        CancellationToken gone = end.Token;
        try
        {
            await context.Response.Body.FlushAsync(gone);
            await foreach (string message in channel.Reader.ReadAllAsync(gone))
            {
                await context.Response.WriteAsync($"data: {message}\n\n", gone);
                await context.Response.Body.FlushAsync(gone);
            }
        }
        catch (OperationCanceledException)
        {
            m_open.TryRemove(KeyValuePair.Create(device, channel));
        }
    }

    private static string Hash(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
