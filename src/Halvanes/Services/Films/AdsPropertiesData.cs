using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>AdsConfig.json: the networks, and who is asked first.</summary>
public sealed class AdsPropertiesData
{
    public string?[]? PriorityInterstitial, PriorityVideoReward;
    public List<KVO_AdsConfig?>? m_adsConfigs = [];
}

/// <summary>Reads the documents without reflection.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(AdsPropertiesData))]
internal sealed partial class AdsJson : JsonSerializerContext;
