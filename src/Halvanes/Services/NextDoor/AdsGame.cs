using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>A game that a monitor on the home page shows.</summary>
public sealed class AdsGame
{
    public string m_name = "", m_bundleId = "";
    public string m_urlVideo = "";           // a strip of pictures, one below the other
    public string m_urlGoogleplay = "";      // without one it is never shown
}

/// <summary>AdsVideoPromotion.json.</summary>
public sealed class AdsGameObject
{
    public List<AdsGame>? m_listAdsGame;
}

/// <summary>Reads the document without reflection.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(AdsGameObject))]
internal sealed partial class PromotionJson : JsonSerializerContext;
