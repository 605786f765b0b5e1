using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvanes.Service;

/// <summary>Takes requests, asks who sends them, and writes the answers.</summary>
internal sealed class Routes(WebApplication app, Tokens tokens)
{
    private const string BEARER = "Bearer ";

    /// <param name="audience">What the sender's token must be for. Null: anybody may ask.</param>
    /// <param name="answer">Null: there is nothing to say.</param>
    public void Map(string method, string path, string? audience, Func<Request, JsonNode?> answer) => MapBare(method, path, async context =>
    {
        try
        {
            string account = audience == null ? "" : await WhoSends(context, audience);
            await Write(context, StatusCodes.Status200OK, answer(new Request(context, await ReadBody(context), await ReadFile(context), account)) ?? new JsonObject());
        }
        catch (Refused refused)
        {
            await Write(context, refused.Status, new JsonObject { ["error"] = refused.Message });
        }
    });

    /// <summary>For pages and pictures.</summary>
    public void MapPlain(string path, Func<HttpContext, Task> answer) => MapBare("GET", path, answer);

    public void MapBare(string method, string path, Func<HttpContext, Task> answer) => app.MapMethods(path, [method], new RequestDelegate(answer));

    public async Task<string> WhoSends(HttpContext context, string audience)
    {
        string header = context.Request.Headers.Authorization.ToString();
        return header.StartsWith(BEARER, StringComparison.Ordinal) && await tokens.Read(audience, header[BEARER.Length..]) is { } account ? account : throw Refused.Unknown;
    }

    public static async Task<JsonObject> ReadBody(HttpContext context)
    {
        if (HttpMethods.IsGet(context.Request.Method) || !context.Request.HasJsonContentType()) return [];
        try
        {
            return await JsonNode.ParseAsync(context.Request.Body) as JsonObject ?? [];
        }
        catch (JsonException)
        {
            throw new Refused(StatusCodes.Status400BadRequest, "NO_JSON");
        }
    }

    private static async Task<byte[]> ReadFile(HttpContext context)
    {
        if (!context.Request.HasFormContentType) return [];
        try
        {
            if ((await context.Request.ReadFormAsync()).Files is not [IFormFile file, ..]) return [];
            byte[] bytes = new byte[file.Length];
            await using Stream stream = file.OpenReadStream();
            await stream.ReadExactlyAsync(bytes);
            return bytes;
        }
        catch (InvalidDataException)
        {
            throw new Refused(StatusCodes.Status400BadRequest, "NO_FORM");
        }
    }

    public static async Task Write(HttpContext context, int status, JsonNode answer)
    {
        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json; charset=utf-8";
        await context.Response.WriteAsync(answer.ToJsonString());
    }
}
