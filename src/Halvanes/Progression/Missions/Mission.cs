namespace Halvanes;

/// <summary>A mission as content hands it out.</summary>
public class Mission : Component
{
    public enum TYPE
    {
        INVALID = -1,
        PLAY_X_GAMES = 0,
        COLLECT_X_COINS = 1,
        COLLECT_X_COINS_SECRET_AREA = 2,
        REVIVE_X_TIMES = 3,
        USE_ALL_WEAPONS_KILL_X_ENEMIES = 4,
        USE_ALL_WEAPONS_KILL_ENEMY_X_X_TIMES = 5,
        USE_WEAPON_X_KILL_X_ENEMIES = 6,
        USE_WEAPON_X_KILL_ENEMY_X_X_TIMES = 7,
        USE_COMBO_X_KILL_X_ENEMIES = 8,
        USE_COMBO_X_KILL_ENEMY_X_X_TIMES = 9,
        SPEND_X_COINS = 10,
        CHANGE_HAT = 11,
        KILL_X_ENEMIES = 12,
        KILL_X_ENEMIES_WITH_MINER_HELPER = 13,
        KILL_ENEMY_X_X_TIMES = 14,
        WIN_SECRET_AREA_X_TIMES = 15,
        DESTROY_X_BOXES = 16,
        CHANGE_CHARACTER = 17,
        DEATH_BY_ENEMY_X_X_TIMES = 18,
        GET_X_COINS_WITH_SPIN_WHEEL = 19,
        UPGRADE_ANY_COMBO_TO_MAX = 20,
        UPGRADE_ANY_COMBO = 21,
        UNLOCK_ALL_COMBO = 22,
        UNLOCK_COMBO_X = 23,
        COLLECT_X_HELPER = 24,
        COLLECT_HELPER_X_X_TIMES = 25,
        WIN_BOSS_X_X_TIMES = 26,
        WIN_BOSS_X_WITHOUT_REVIVE = 27,
        ASK_X_FRIENDS = 28,
        PLAYER_REACH_LEVEL_X = 29,
        UPGRADE_ANY_WEAPON = 30,
        UPGRADE_ANY_SUPPORT = 31,
        COUNT = 32,    // no mission yet. Saved games keep this number: the next kind is 33
    }

    public int m_id, m_groupID;
    public MissionDesc m_desc = new(TYPE.INVALID);
}
