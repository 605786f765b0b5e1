namespace Halvanes;

/// <summary>Takes over the level that the loading scene has prepared, or the one that stands in the scene.</summary>
public class PlatformHandler : PreSet
{
    public LevelPlatform m_levelPlatform = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadLevelPlatform();
    }

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        m_levelPlatform ??= Object.GetBelow<LevelPlatform>()!;
    }

    public void LoadLevelPlatform()
    {
        if (!m_levelPlatform.Exists()) LoadDataForLevel.PrepareSelected();
        if (LoadDataForLevel.Take() is not { } level) return;
        if (m_levelPlatform.Exists()) World.Destroy(m_levelPlatform.Object);
        m_levelPlatform = level;
        level.Object.SetParent(Object);
        level.Object.SetActive(true);
    }
}
