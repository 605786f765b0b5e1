namespace Halvanes;

/// <summary>Where the two stand for one level of a combo. Its place in the list counts, not the number.</summary>
public sealed class PlatformByLevelSkill
{
    public int m_level;
    public UIComboPreviewPlatform m_platfom = null!;
}
