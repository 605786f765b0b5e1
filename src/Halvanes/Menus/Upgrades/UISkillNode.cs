namespace Halvanes;

/// <summary>A move, weapon or helper that can be upgraded: its picture, and a mark for each level.</summary>
public sealed class UISkillNode : Component
{
    public int m_index;                        // in its upgrade table
    public Picture m_icon = null!;
    public Picture m_selectedImage = null!;
    public SceneObject m_lvlMarker01 = null!, m_lvlMarker02 = null!, m_lvlMarker03 = null!;
    public SceneObject m_lvlMarkerBG01 = null!, m_lvlMarkerBG02 = null!, m_lvlMarkerBG03 = null!;
    public SceneObject? m_lock, m_canUpgradeObj;
    public int m_maxLvl = 3;
    public float m_speed = 2f;                 // half blinks per second

    public int m_lvl, m_lvlTemp;               // its own, -1 while it is locked; and the one that the player looks at
    public bool m_selected, m_canUpgrade;

    private Picture? m_imgMarker;              // blinks

    private SceneObject[] Marks => [m_lvlMarker01, m_lvlMarker02, m_lvlMarker03];

    protected override void OnFirstFrame() => UpdateStatus();

    public void UpdateStatus()
    {
        m_selectedImage.Object.SetActive(m_selected);
        SceneObject[] marks = Marks, slots = [m_lvlMarkerBG01, m_lvlMarkerBG02, m_lvlMarkerBG03];
        for (int i = 0; i < marks.Length; i++)
        {
            slots[i].SetActive(m_lvl >= 0 && i < m_maxLvl && m_maxLvl <= slots.Length);
            marks[i].SetActive(i < m_lvl);
        }
        SetLock(m_lvl < 0);
        m_canUpgradeObj?.SetActive(m_canUpgrade);
    }

    public void SetSelected(bool b)
    {
        if (m_selected && !b) StopBlinking();
        m_selected = b;
        UpdateStatus();
    }

    public bool IsSelected() => m_selected;

    public void SetLvl(int lvl)
    {
        m_lvl = m_lvlTemp = lvl;
        UpdateStatus();
    }

    public void SetMaxLvl(int lvl) => m_maxLvl = lvl;
    public int GetMaxLvl() => m_maxLvl;

    public void SetCanUpgrade(bool b)
    {
        m_canUpgrade = b;
        UpdateStatus();
    }

    public int GetLvl() => m_lvl;
    public int GetLevelCurrent() => m_lvl;
    public bool IsMax() => m_lvl >= m_maxLvl;

    // The level that the player looks at.
    public int GetLevelSelected() => m_lvlTemp;
    public void SetLevelSeleted(int lvIn) => m_lvlTemp = lvIn;
    public void UpdateLevelSelected() => m_lvlTemp = m_lvl;
    public bool LevelSelectIsMax() => m_lvlTemp >= m_maxLvl;
    public int GetNextLevel() => m_lvlTemp = Within(m_lvlTemp + 1);
    public int GetPreLevel() => m_lvlTemp = Within(m_lvlTemp - 1);

    public int GetNextLevelUpgrade()
    {
        m_lvlTemp = Within(m_lvl + 1);
        ShowMarkerCurrent();
        return m_lvlTemp;
    }

    /// <summary>He looks at the next level, or it is locked.</summary>
    public bool IsCanUpgrade() => m_lvlTemp == -1 || (m_lvlTemp <= m_maxLvl && m_lvlTemp == m_lvl + 1);

    public void SetLock(bool isLock) => m_lock?.SetActive(isLock);

    /// <summary>The mark of the level that he looks at blinks.</summary>
    public void ShowMarkerCurrent()
    {
        StopBlinking();
        UpdateStatus();
        if (m_lvlTemp == m_lvl || m_lvlTemp < 1 || m_lvlTemp > Marks.Length) return;
        SceneObject mark = Marks[m_lvlTemp - 1];
        mark.SetActive(true);
        m_imgMarker = mark.Get<Picture>();
    }

    /// <summary>The page's call, each step.</summary>
    public void OnUpdate()
    {
        if (m_imgMarker is null) return;
        m_imgMarker.Object.SetActive(true);
        float alpha = MathF.Sin((float)World.Clock.Now * m_speed * MathF.PI) * 0.5f + 0.5f;
        m_imgMarker.Colour = m_imgMarker.Colour with { A = (byte)(alpha * byte.MaxValue) };
    }

    private int Within(int level) => Math.Clamp(level, 0, m_maxLvl);

    private void StopBlinking()
    {
        if (m_imgMarker is not null) m_imgMarker.Colour = Colour.White;
        m_imgMarker = null;
    }
}
