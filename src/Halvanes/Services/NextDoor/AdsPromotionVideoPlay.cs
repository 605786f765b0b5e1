using System.Text.Json;

namespace Halvanes;

/// <summary>Hands out the games that the monitors show, one after the other.</summary>
public sealed class AdsPromotionVideoPlay : TSingleton<AdsPromotionVideoPlay>
{
    private const string DOCUMENT = "AdsVideoPromotion.json", THIS = "halvanes";

    private List<AdsGame> m_games = [];
    private int m_videoIndex = -1;

    public bool m_dataReady { get; private set; }

    /// <summary>The next one; null: there is none.</summary>
    public AdsGame? GetVideo() => m_games.Count == 0 ? null : m_games[m_videoIndex = (m_videoIndex + 1) % m_games.Count];

    /// <summary>This game needs no recommendation here.</summary>
    public void GetData(string fileContent)
    {
        try
        {
            m_games = JsonSerializer.Deserialize(fileContent, PromotionJson.Default.AdsGameObject)?.m_listAdsGame ?? [];
            m_games.RemoveAll(static game => game?.m_name is null || game.m_bundleId == THIS || string.IsNullOrEmpty(game.m_urlGoogleplay));
            m_dataReady = true;
        }
        catch (JsonException)
        {
            // then the monitors stay away
        }
    }

    protected override void OnFirstFrame() => ServiceSettings.WhenThere(this, () => HStorage.Instance.Download(DOCUMENT, text =>
    {
        if (text != null && this.Exists()) GetData(text);
    }));
}
