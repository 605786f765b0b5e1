namespace Halvanes;

/// <summary>How a combo is shown: where the two stand, and which buttons light up.</summary>
public sealed class PlatformCombo
{
    public string name = "";
    public ComboEnum m_currCombo;
    public PlatformByLevelSkill[] m_listLevel = [];    // one for all levels, or one each
    public ButtonPreview[] listButtonPreview = [];
}
