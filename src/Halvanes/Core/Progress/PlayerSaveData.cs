namespace Halvanes;

/// <summary>What the player has reached and owns. Saved: the fields keep their order.</summary>
public class PlayerSaveData
{
    private const int SKILLS = 20, WEAPONS = 50, BOOSTERS = 20, DIAMONDS = 50, CHARACTERS = 10;
    private const int HEROES = 4;    // of these characters the game has drawings

    public int m_nRunApp;                        // starts of the game
    public uint m_uCoins;
    public uint m_hatCards;
    public int[] m_skillLevels = new int[SKILLS];
    public int[] m_weaponLevels = new int[WEAPONS];
    public int[] m_boosters = new int[BOOSTERS];    // by PlayerManager.Booster
    public int m_freeReiveCount;
    public int m_spinCount;
    public CheckPoint m_myCheckPoint = new();
    public bool[] m_diamonds = new bool[DIAMONDS];    // by map
    public List<StageSaveData> m_stages = [];
    public CharacterSaveData[] m_characters = new CharacterSaveData[CHARACTERS];
    public List<string> m_tutsShown = [];

    // Still to come, or shown already.
    public bool m_choiceCharacter = true;
    public int m_currCharacter;
    public bool m_shownSecretTUT;
    public bool m_tutFinished;
    public bool m_forceUpgrade;
    public bool m_forceUnlock;
    public bool m_showBooster = true;
    public bool m_showFacebook = true;
    public bool m_showDailyReward = true;
    public bool m_showMissionSystem = true;
    public bool m_showArena = true;

    public CheckPoint? m_victory;    // a level that is won, while he is still on the way to its gate

    public PlayerSaveData() => Reset();

    /// <summary>Back to the start; only hats and hat cards stay.</summary>
    public void Reset()
    {
        m_nRunApp = 0;
        m_uCoins = 0;
        Array.Clear(m_skillLevels);
        Array.Clear(m_weaponLevels);
        Array.Clear(m_boosters);
        m_freeReiveCount = m_spinCount = 0;
        m_myCheckPoint.ResetCheckPoint();
        m_victory = null;
        Array.Clear(m_diamonds);
        m_stages.Clear();
        foreach (ref CharacterSaveData character in m_characters.AsSpan()) (character ??= new CharacterSaveData()).Reset();
        m_tutsShown.Clear();

        m_choiceCharacter = true;
        m_currCharacter = 0;
        m_shownSecretTUT = m_tutFinished = m_forceUpgrade = m_forceUnlock = false;
        m_showBooster = m_showFacebook = m_showDailyReward = m_showMissionSystem = m_showArena = true;
    }

    /// <summary>Mends what a file may lack or have wrong.</summary>
    public void SyncData()
    {
        Repair.Fill(ref m_skillLevels, SKILLS);
        Repair.Fill(ref m_weaponLevels, WEAPONS);
        Repair.Fill(ref m_boosters, BOOSTERS);
        Repair.Fill(ref m_diamonds, DIAMONDS);
        Repair.Fill(ref m_characters, CHARACTERS);
        m_myCheckPoint ??= new CheckPoint();
        m_tutsShown ??= [];
        foreach (ref CharacterSaveData character in m_characters.AsSpan()) (character ??= new CharacterSaveData()).SyncData();
        if (m_currCharacter is < 0 or >= HEROES) m_currCharacter = 0;

        Repair.Clean(ref m_stages, static stage => stage <= 0);
        foreach (StageSaveData stage in m_stages)
        {
            Repair.Clean(ref stage.m_maps, map => Exists(stage.m_id, map, MapCfg.ALL.Length));
            foreach (MapSaveData map in stage.m_maps) Repair.Clean(ref map.m_infos, level => Exists(map.m_id, level, GameDef.LEVELS_PER_MAP));
        }
    }

    /// <summary>Lesson, gift run and arena have the same negative number in all three places.</summary>
    private static bool Exists(int outer, int inner, int count) => outer < 0 ? inner == outer : inner >= 0 && inner < count;

    /// <param name="index">-1: the hero who is played now.</param>
    public CharacterSaveData GetCharacterData(int index) => m_characters[index == -1 ? m_currCharacter : index];
}
