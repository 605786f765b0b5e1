using System.Net.Http;
using System.Text.Json.Nodes;
using Facebook;

namespace Halvanes;

/// <summary>Shows a picture of the game around, with a few words, on the page of posts.</summary>
public sealed class KVOTwitterHandler : Singleton<KVOTwitterHandler>
{
    private const string HASHTAGS = "#KVO #Halvanes #VUZ";
    private const string FILE = "Screenshot.png";

    private SceneObject? m_shareImage;    // shown for the picture alone

    /// <param name="shareImageObj">What the picture should have besides.</param>
    public void Share(SceneObject? shareImageObj = null)
    {
        if (!FacebookManager.IsLoggedIn())
        {
            FacebookManager.Instance.m_isPostNextStep = true;
            FacebookManager.Instance.FbLogin();    // he shares once he is known
            return;
        }
        m_shareImage = shareImageObj;
        string scene = World.Scenes.Active;
        AccountClient.Instance.Ask("POST", "posts/login", [], answer =>
        {
            if (scene != World.Scenes.Active) return;    // a page would cover his fight
            if (answer.Text("access_token") is { Length: > 0 } token) StartRoutine(Compose(token));
            else
            {
                m_shareImage = null;
                Note(AK.FAIL);
                UIInformPage.instance?.ShowText(theLocalizer.GetText("SERVER_UNAVAILABLE_DESC"), true, false);
            }
        });
    }

    private IEnumerator<Wait> Compose(string token)
    {
        m_shareImage?.SetActive(true);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        World.Screen.Capture(png =>
        {
            m_shareImage?.SetActive(false);
            m_shareImage = null;
            Keep(png);
            string text = theLocalizer.GetText("MENU_INVITE_MESSAGE") + ServiceSettings.StorePage;
            UIHandler.I?.GetMenu<UIComposePage>()?.Ask(png, text, words => Post(token, png, words));
        });
    }

    /// <param name="words">Null: the player has changed his mind.</param>
    private static void Post(string token, byte[] png, string? words)
    {
        if (words == null)
        {
            Note(AK.FAIL);
            return;
        }
        string bearer = $"Bearer {token}";
        MultipartFormDataContent picture = new() { { new ByteArrayContent(png), "file", FILE } };
        ServiceClient.Send("POST", ServiceSettings.Below("api/v2/media"), bearer, picture, ServiceClient.PATIENCE, media =>
        {
            if (media.Text("id") is not { Length: > 0 } id)
            {
                UIInformPage.instance?.ShowText(theLocalizer.GetText("SERVER_UNAVAILABLE_DESC"), true, false);
                return;    // without its picture it is no post
            }
            JsonObject post = new() { ["status"] = $"{words} {HASHTAGS}", ["media_ids"] = new JsonArray(id) };
            ServiceClient.Send("POST", ServiceSettings.Below("api/v1/statuses"), bearer, ServiceClient.Json(post), ServiceClient.PATIENCE, answer =>
            {
                if (answer.IsGood) Note(AK.SUCCESSFUL);
                UIInformPage.instance?.ShowText(theLocalizer.GetText(answer.IsGood ? "MENU_SHARED" : "SERVER_UNAVAILABLE_DESC"), true, false);
            });
        });
    }

    /// <summary>A full disk spoils nothing: the picture is at hand.</summary>
    private void Keep(byte[] png)
    {
        try
        {
            File.WriteAllBytes(Path.Combine(World.Devices.DataFolder, FILE), png);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            World.Report($"The picture was not saved: {problem.Message}");
        }
    }

    private static void Note(string result) => HAnalytics.LogEvent(AK.SOCIAL, HAnalytics.GetParameter(AK.GetString(AK.SHARE, AK.TIWTTER), result));
}
