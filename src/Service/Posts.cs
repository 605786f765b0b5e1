using System.Linq;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Halvanes.Service;

/// <summary>What players show around, on one plain page that this computer alone can see.</summary>
internal sealed class Posts
{
    private const string AUDIENCE = "posts";
    private const int SHOWN = 50;
    private static readonly TimeSpan REMEMBERED = TimeSpan.FromDays(1);
    private static readonly byte[] PNG = [0x89, (byte)'P', (byte)'N', (byte)'G'];

    public Posts(Routes routes, Database data, Tokens tokens, TimeProvider clock)
    {
        routes.Map("POST", "/posts/login", Accounts.AUDIENCE, request => new JsonObject { ["access_token"] = tokens.Make(AUDIENCE, request.Account, REMEMBERED) });
        routes.Map("POST", "/api/v2/media", AUDIENCE, request =>
        {
            if (!request.File.AsSpan().StartsWith(PNG)) throw new Refused(StatusCodes.Status400BadRequest, "NO_PICTURE");
            string id = Accounts.NewId();
            data.Run($"insert into pictures values ({id}, {request.Account}, {request.File})");
            data.Run($"delete from pictures where rowid <= (select max(rowid) from pictures) - {SHOWN}");    // else they fill the disk
            return new JsonObject { ["id"] = id };
        });
        routes.Map("POST", "/api/v1/statuses", AUDIENCE, request => Post(request, request.Text("status"), request.Texts("media_ids").FirstOrDefault() ?? ""));
        routes.Map("POST", "/me/feed", Accounts.AUDIENCE, request => Post(request, $"{request.Text("title")}: {request.TextOr("description", "")} {request.Text("link")}", ""));
        routes.MapPlain("/media/{id}", async context =>
        {
            if (data.All($"select png from pictures where id = {context.Request.RouteValues["id"] as string ?? ""}", row => row.GetFieldValue<byte[]>(0)) is not [byte[] png])
            {
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                return;
            }
            context.Response.ContentType = "image/png";
            await context.Response.Body.WriteAsync(png);
        });
        routes.MapPlain("/posts", context => WritePage(context, "Posts", string.Concat(data.All(
            $"select first, last, status, posts.picture, at from posts join accounts on accounts.id = owner order by number desc limit {SHOWN}",
            row => $"""
                <article><h2>{Plain(row.GetString(0))} {Plain(row.GetString(1))}</h2><p>{Plain(row.GetString(2))}</p>
                {(row.GetString(3) is { Length: > 0 } picture ? $"<img src=\"/media/{Plain(picture)}\" alt=\"\">" : "")}<p>{Plain(row.GetString(4))}</p></article>
                """)) is { Length: > 0 } posts ? posts : "<p>Nobody has shown anything yet.</p>"));
        routes.MapPlain("/store", context => WritePage(context, "No shop", "<p>There is no shop behind this door. Games that the heroes mention here are samples and don't exist.</p>"));
        routes.MapPlain("/", context => WritePage(context, "Halvanes", "<p>This page comes from your own computer, and so does all that the game calls online. See what was <a href=\"/posts\">shown around</a>.</p>"));

        JsonNode? Post(Request request, string status, string picture)
        {
            if (picture.Length > 0 && data.Text($"select id from pictures where id = {picture} and owner = {request.Account}") == null) throw new Refused(StatusCodes.Status404NotFound, "NO_PICTURE");
            data.Run($"insert into posts (owner, status, picture, at) values ({request.Account}, {status}, {picture}, {Boards.Write(clock.GetUtcNow().UtcDateTime)})");
            return null;
        }
    }

    private static string Plain(string text) => WebUtility.HtmlEncode(text);

    private static Task WritePage(HttpContext context, string title, string body)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'";
        return context.Response.WriteAsync($"""
            <!doctype html><html lang="en"><title>{title}</title>
            <style>body {"{"} max-width: 40em; margin: 2em auto; font: 1.1em sans-serif; background: #fff3dc; color: #1c1638 {"}"} img {"{"} max-width: 100% {"}"}</style>
            <h1>{title}</h1>{body}</html>
            """, Encoding.UTF8);
    }
}
