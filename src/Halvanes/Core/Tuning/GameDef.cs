namespace Halvanes;

/// <summary>Names and limits that the whole game shares.</summary>
public static class GameDef
{
    public const int DAMAGE_AMOUNT = 5;
    public const int COMBO_MAX = 3;                    // hits that raise a combo's damage
    public const float GROUND_FRICTION = 0.75f;        // of a push, per step
    public const float AIR_FRICTION = 0.99f;           // per step
    public const float INVISIBLE_TIMER = 1f;           // seconds
    public const float COMBO_DELTA_TIMER = 0.3f;       // seconds
    public const float CAN_JUMP_HEIGHT = 4f;           // units
    public const float SHIELD_SKILL_TIMER = 10f;       // seconds
    public const float FREEZETIME_SKILL_TIMER = 10f;   // seconds
    public const float WEAPON_SKILL_MAX_BULLET = 10f;
    public const float FREEOBJ_GRAVITY = -45f;         // of debris
    public const float INDICATOR_TIMER = 10f;          // seconds
    public const float STOP_TIME_SCALE = 0.35f;        // how fast enemies are while time stands still
    public const float STEPS = 60f;    // a second. What moves by the step multiplies them with its Delta, so that slow motion slows it

    // Tags of colliders.
    public const string TAG_NOTAG = "Untagged";
    public const string TAG_THROUGH = "Through";
    public const string TAG_TRAP = "Trap";
    public const string TAG_BULLET = "Bullet";
    public const string TAG_BULLET_THROUGH = "BulletThrough";
    public const string TAG_SPRING_PLATFROM = "SpringPlatform";
    public const string TAG_SECRET_AREA = "SecretArea";
    public const string TAG_EXIT_SECRET_AREA = "ExitSecretArea";
    public const string TAG_CONVEYOR = "Conveyor";
    public const string TAG_BROKEN_PLATFORM = "BrokenPlatform";

    public const int MINUTE_FOR_ONE_LIFE = 15;         // until a key has grown
    public const int MAX_KEYS = 5;
    public const int LEVELS_PER_MAP = 8;
    public const int MAPS_PER_STAGE = 8;
    public const int VIDEO_ADS_REFILL_STAMINA = 3;     // videos for a key

    // Levels from which the menus show something.
    public const int SHOW_FACEBOOK_AT_LEVEL = 3;
    public const int SHOW_BOOSTER_AT_LEVEL = 2;
    public const int SHOW_MISSION_AT_LEVEL = 1;
    public const int SHOW_ARENA_AT_LEVEL = 3;
}
