namespace Halvanes;

/// <summary>What belongs to a whole map. Its levels stand in its loading scene, its drawings in "scenery-" with its number.</summary>
/// <param name="Bed">Of the earth below the grass.</param>
/// <param name="Falls">How fast leaves, rain or snow come down, in units a second.</param>
/// <param name="Flutter">How much they tumble.</param>
/// <param name="Grass">What grows on the road bends: elsewhere it is pots, gauges, ice.</param>
/// <param name="Vines">What hangs from above sways.</param>
/// <param name="Near">What stands right behind the road, "near-a" and so on, one after the other.</param>
/// <param name="LostHalf">The story after a lost fight in its fourth level.</param>
/// <param name="LostEnd">And in its eighth.</param>
public sealed record MapCfg(Colour Bed, float Falls, float Flutter, bool Grass, bool Vines, string Near, string Music, string BossMusic, string? LostHalf, string? LostEnd)
{
    private const string EPIC = "MainGame/epic-dark-hollywood-trailer", WAR = "MainGame/games-of-war", RISE = "MainGame/rise-of-the-heroes";

    /// <summary>By map index.</summary>
    public static readonly MapCfg[] ALL =
    [
        New(0x154a55, 0.7f, 0.8f, true, true, "adceb", EPIC, "MusicBoss", "TUT_STORY_LOSEBOSSLV4", "TUT_STAGE_1_1_8_LOSE"),
        New(0x1d3562, 0.8f, 0.8f, true, true, "adceb", WAR, "BattleBoss/Map2_big_boss_2", "TUT_STAGE_1_2_4_LOSE", "TUT_STAGE_1_2_8_LOSE"),
        New(0x4a2d4b, 0.3f, 0f, true, true, "adcgbef", "MusicGame", "BattleBoss/Map3_Vorimbast-Battle_RPG_Theme", "TUT_STAGE_1_3_4_LOSS_MEET_DOGE_BEGIN", "TUT_STAGE_1_3_8_LOSS_MEET_DOGE"),
        New(0x292858, 0.1f, 0f, false, true, "adcfbeg", RISE, "BattleBoss/Map4_egyptian_fortress_boss_0", "TUT_STAGE_1_4_4_LOSS_MEET_STEL", "TUT_STAGE_1_4_8_LOSS_MEET_STEL"),
        New(0x142647, 11f, 0f, false, true, "adcfbeg", EPIC, "BattleBoss/Map5_Marvodelstain-Epic_Boss_Battle_[Seamlessly_Looping]", "TUT_STAGE_1_5_4_LOSS_CATCOIN", "TUT_STAGE_1_5_8_LOSS_CATCOIN"),
        New(0x221d29, -0.9f, 0.5f, false, true, "adceb", WAR, "BattleBoss/Map6_Orbital_Colossus_0", "TUT_STAGE_1_6_4_LOSS_ASH", "TUT_STAGE_1_6_8_LOSS_ASH"),
        New(0x262332, 0.9f, 0f, false, false, "adceb", RISE, "MusicBoss", null, null),
    ];

    /// <summary>The lesson looks like the first one.</summary>
    public static MapCfg Of(int mapIndex) => ALL[IndexOf(mapIndex)];

    public static int IndexOf(int mapIndex) => Math.Clamp(mapIndex, 0, ALL.Length - 1);

    private static MapCfg New(int bed, float falls, float flutter, bool grass, bool vines, string near, string music, string bossMusic, string? lostHalf, string? lostEnd) =>
        new(new((byte)(bed >> 16), (byte)(bed >> 8), (byte)bed), falls, flutter, grass, vines, near, "event:/gameplay/Music/" + music, "event:/gameplay/Music/" + bossMusic, lostHalf, lostEnd);
}
