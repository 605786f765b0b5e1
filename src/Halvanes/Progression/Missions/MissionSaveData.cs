namespace Halvanes;

/// <summary>The player's three missions. Saved: the fields keep their order.</summary>
public class MissionSaveData
{
    private const int SLOTS = 3;

    public int m_level;
    public int m_currStar;
    public MissionDesc[] m_desc = new MissionDesc[SLOTS];

    public MissionSaveData() => Reset();

    /// <summary>Every slot waits for its first mission.</summary>
    public void Reset()
    {
        m_level = 1;
        m_currStar = 0;
        for (int i = 0; i < m_desc.Length; i++) m_desc[i] = new MissionDesc(Mission.TYPE.INVALID);
    }

    public bool IsValid() => Array.TrueForAll(m_desc, static slot => slot.IsValid());

    public void OnIncreaseLevel()
    {
        m_level++;
        m_currStar = 0;
        UserStorageHandler.Instance.Save();
    }

    /// <summary>After every loading. A slot that a file left blank, or filled with an endless number, makes all of them start anew.</summary>
    public void OnLoadFinished()
    {
        Repair.Fill(ref m_desc, SLOTS);
        if (Array.Exists(m_desc, IsBroken)) Reset();
        if (Array.Exists(m_desc, slot => slot.IsFinished)) MissionHandler.HAVE_MISSION_COMPLETE = true;
    }

    private static bool IsBroken(MissionDesc? slot) =>
        slot is null or { TYPE: Mission.TYPE.PLAY_X_GAMES, VALUE: 0f }
        || !float.IsFinite(slot.VALUE) || !float.IsFinite(slot.CurrentValue);
}
