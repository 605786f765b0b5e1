using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>Who is logged in at the coupon service.</summary>
public sealed class TovraUser
{
    public string m_email = "", m_id = "", m_displayName = "";
    public int m_birthYear;              // 0: not given
    public string m_accessToken = "";
    public long m_timestamp;
}

/// <summary>Writes it without reflection.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(TovraUser))]
internal sealed partial class TovraJson : JsonSerializerContext;
