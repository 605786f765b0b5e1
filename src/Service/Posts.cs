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

    public Posts(Desk desk, Database data, Tokens tokens, TimeProvider clock)
    {
        desk.Map("POST", "/posts/login", Accounts.AUDIENCE, call => new JsonObject { ["access_token"] = tokens.Make(AUDIENCE, call.Account, REMEMBERED) });
        desk.Map("POST", "/api/v2/media", AUDIENCE, call =>
        {
            if (!call.File.AsSpan().StartsWith(PNG)) throw new Refused(StatusCodes.Status400BadRequest, "NO_PICTURE");
            string id = Accounts.NewId();
            data.Run($"insert into pictures values ({id}, {call.Account}, {call.File})");
            data.Run($"delete from pictures where rowid <= (select max(rowid) from pictures) - {SHOWN}");    // else they fill the disk
            return new JsonObject { ["id"] = id };
        });
        desk.Map("POST", "/api/v1/statuses", AUDIENCE, call => Post(call, call.Text("status"), call.Texts("media_ids").FirstOrDefault() ?? ""));
        desk.Map("POST", "/me/feed", Accounts.AUDIENCE, call => Post(call, $"{call.Text("title")}: {call.TextOr("description", "")} {call.Text("link")}", ""));
        desk.MapPlain("/media/{id}", async context =>
        {
            if (data.All($"select png from pictures where id = {context.Request.RouteValues["id"] as string ?? ""}", row => row.GetFieldValue<byte[]>(0)) is not [byte[] png])
            {
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                return;
            }
            context.Response.ContentType = "image/png";
            await context.Response.Body.WriteAsync(png);
        });
        desk.MapPlain("/posts", context => WritePage(context, "Posts", string.Concat(data.All(
            $"select first, last, status, posts.picture, at from posts join accounts on accounts.id = owner order by number desc limit {SHOWN}",
            row => $"""
                <article><h2>{Plain(row.GetString(0))} {Plain(row.GetString(1))}</h2><p>{Plain(row.GetString(2))}</p>
                {(row.GetString(3) is { Length: > 0 } picture ? $"<img src=\"/media/{Plain(picture)}\" alt=\"\">" : "")}<p>{Plain(row.GetString(4))}</p></article>
                """)) is { Length: > 0 } posts ? posts : "<p>Nobody has shown anything yet.</p>"));
        desk.MapPlain("/store", context => WritePage(context, "No shop", "<p>There is no shop behind this door. Games that the heroes mention here are samples and don't exist.</p>"));
        desk.MapPlain("/", context => WritePage(context, "Halvanes", "<p>This page comes from your own computer, and so does all that the game calls online. See what was <a href=\"/posts\">shown around</a>.</p>"));

        JsonNode? Post(Call call, string status, string picture)
        {
            if (picture.Length > 0 && data.Text($"select id from pictures where id = {picture} and owner = {call.Account}") == null) throw new Refused(StatusCodes.Status404NotFound, "NO_PICTURE");
            data.Run($"insert into posts (owner, status, picture, at) values ({call.Account}, {status}, {picture}, {Boards.Write(clock.GetUtcNow().UtcDateTime)})");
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
