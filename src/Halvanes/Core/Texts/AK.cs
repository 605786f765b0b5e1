namespace Halvanes;

/// <summary>The words from which the names of analytics events are made.</summary>
public static class AK
{
    public const string
        SOCIAL = "SOCIAL", ACTION = "ACTION", TYPE = "TYPE", RESULT = "RESULT", SUCCESSFUL = "SUCCESSFUL", FAIL = "FAIL",
        TIWTTER = "TIWTTER", FACEBOOK = "FACEBOOK", FB_SEND_LIFE = "FB_SEND_LIFE", FB_ASK_LIFE = "FB_ASK_LIFE",
        FB_GOT_LIFE = "FB_GOT_LIFE", FB_SEND_COINS = "FB_SEND_COINS", FB_ASK_COINS = "FB_ASK_COINS",
        FB_GOT_COINS = "FB_GOT_COINS", SHARE = "SHARE", ITEM = "ITEM", VALUE = "VALUE", PRICE = "PRICE",
        ONBUYXITEM = "ONBUYXITEM", CURRENCY = "CURRENCY", ADD = "ADD", SPEND = "SPEND", COINS = "COINS", VIDEOADS = "VIDEOADS",
        KEYS = "KEYS", LVL = "LVL", NAME = "NAME", COMBO = "COMBO", SKILL = "SKILL", WEAPON = "WEAPON", UPGRADE = "UPGRADE",
        PLAYER = "PLAYER", ALL = "ALL", REVIVE = "REVIVE", BY = "BY", LAST_LEVEL_FINISHED = "LAST_LEVEL_FINISHED",
        MAP_FINISHED = "MAP_FINISHED", LEVEL_FINISHED = "LEVEL_FINISHED", LEVEL_FAILED = "LEVEL_FAILED", MAP = "MAP",
        GAME = "GAME", DURATION = "DURATION", TIMER = "TIMER", SHOP = "SHOP", STAMINA = "STAMINA", TVADS = "TVADS",
        INGAME = "INGAME", INGAME_SHOP = "INGAME_SHOP", CHECKPOINT = "CHECKPOINT", BUYHAT = "BUYHAT", DIAMOND = "DIAMOND",
        GOT = "GOT", COUNT = "COUNT", DAILY_REWARD = "DAILY_REWARD_CLAMP", FINISH_MISSION = "FINISH_MISSION",
        PLAY_ARENA = "PLAY_ARENA";

    /// <summary>Joined with "_". Nothing follows an empty first word.</summary>
    public static string GetString(params string[] s) => s.Length == 0 || s[0].Length == 0 ? "" : string.Join('_', s);
}
