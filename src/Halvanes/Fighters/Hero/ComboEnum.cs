namespace Halvanes;

/// <summary>The attacks that the player can level up.</summary>
public enum ComboEnum
{
    COMBO_H_HE_F = 0,       // on the ground with hand, head and foot
    COMBO_HE_F = 1,         // the hand is lost
    COMBO_F = 2,            // the head, too
    COMBO_RANGE_01 = 3,     // the dash
    COMBO_RANGE_02 = 4,     // the dash, hand lost
    COMBO_RANGE_03 = 5,     // the dash, head lost
    COMBO_HIGH_KICK = 6,
    COMBO_AIR = 7,          // the dive
    COMBO_HE_SKILL = 8,     // the power skill
    COMBO_PUSH_SKILL = 9,   // with a move key
    COMBO_JUMP_SKILL = 10,  // with the jump key
    COUNT = 11,
    INVALID = -1,
}
