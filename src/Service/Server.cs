using System.Linq;
using Microsoft.Extensions.FileProviders;

namespace Halvanes.Service;

/// <summary>The whole service: accounts, letters between friends, boards, films, coupons and posts, for this machine alone.</summary>
public sealed class Server : IAsyncDisposable
{
    private const int LARGEST = 8 << 20;    // bytes that somebody may send: a picture of the game

    private readonly WebApplication m_app;

    private Server(WebApplication app)
    {
        m_app = app;
        Address = new Uri(app.Urls.First());
    }

    public Uri Address { get; }

    /// <param name="folder">Holds the database and the keys.</param>
    /// <param name="port">0: any that is free.</param>
    /// <param name="documents">What anybody may read. Null: what the program brings along.</param>
    public static async Task<Server> Open(string folder, int port = 0, TimeProvider? clock = null, string? documents = null)
    {
        clock ??= TimeProvider.System;
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        Secrets secrets = new(folder);
        Database data = new(Path.Combine(folder, "service.db"));
        Tokens tokens = new(secrets.TokenKey, clock);

        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());    // without a log: nobody reads it, and nobody's letters belong there
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Listen(System.Net.IPAddress.Loopback, port);
            server.Limits.MaxRequestBodySize = LARGEST;
            server.AddServerHeader = false;
        });
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(1));
        WebApplication app = builder.Build();
        app.Use(KeepStrangersOut);
        app.UseStaticFiles(new StaticFileOptions
        {
            FileProvider = new PhysicalFileProvider(Path.GetFullPath(documents ?? Path.Combine(AppContext.BaseDirectory, "documents"))),
            RequestPath = "/storage/halvanes",
            ServeUnknownFileTypes = true,
        });
        Routes routes = new(app, tokens);
        Push push = new(routes, data);
        LoginLimit loginLimit = new(clock);
        _ = new Accounts(routes, data, tokens, loginLimit);
        _ = new Boards(routes, data, tokens, push, clock);
        _ = new Coupons(routes, data, tokens, secrets, loginLimit, clock);
        _ = new Posts(routes, data, tokens, clock);
        await app.StartAsync();
        return new Server(app);
    }

    public Task WaitForEnd() => m_app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await m_app.StopAsync();
        await m_app.DisposeAsync();
    }

    /// <summary>A page in the player's browser could ask, too: under another name for this machine, or from another origin.</summary>
    private static Task KeepStrangersOut(HttpContext context, RequestDelegate next)
    {
        if (context.Request.Host.Host is "127.0.0.1" or "localhost" && context.Request.Headers.Origin.Count == 0) return next(context);
        context.Response.StatusCode = StatusCodes.Status400BadRequest;
        return Task.CompletedTask;
    }
}
