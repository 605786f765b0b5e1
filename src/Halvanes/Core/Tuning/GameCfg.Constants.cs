namespace Halvanes;

// Numbers that no content changes.
public sealed partial class GameCfg
{
    // What coins are worth.
    public const uint COIN = 1;
    public const uint SILVERCOIN = 2;
    public const uint GOLDCOIN = 3;
    public const uint BAGCOIN = 5;

    // What a run's deeds are worth.
    public const int TIME_RATIO = 100;
    public const int ENEMYKILL_RATIO = 220;
    public const int OBJECTSMASH_RATIO = 60;
    public const int AREASECRET_RATIO = 2000;

    public const float TIME_DELAY_MOVE_CREDITS = 1.5f;    // seconds
    public const float SPEED_MOVE_CREDITS = 2f;
    public const float SPEED_MOVE_ATTACK_PUSH = 3.5f;
    public const float TIME_ATTACK_PUSH = 2f;             // seconds

    public const string COLOR_BRASS = "#FF922DFF";
    public const string COLOR_SILVER = "#E8E8E8FF";
    public const string COLOR_GOLD = "#FFDD44FF";
    public const string COLOR_PLAYER_TAKEDAMAGE = "#F16B00";

    public const float EMENY_SPAWN_COINS_CHANCE = 0.5f;
    public const int TAP_ESCAPE_HOLD_COUNT = 10;          // attacks that free the hero from a grip
    public const int COIN_VIDEO = 100;

    // The lucky wheel.
    public const float SPEED_SPIN_ROTATE = 10f;
    public const int TURN_GET_VIDEO_ADS = 1;
    public const int TURN_GET_COIN = 1;
    public const int TURN_GET_LOGIN_SOCIAL = 1;
    public const int MAX_BUY_TURN_SPIN = 5;

    // Seconds between two shots.
    public const float TIME_REFILL_MACHINEGUN = 0.15f;
    public const float TIME_REFILL_ROCKET = 1f;
    public const float TIME_REFILL_MATRIXBOMB = 2.75f;
    public const float TIME_REFILL_AXE = 0.2f;
    public const float TIME_REFILL_DISK = 0.175f;

    public const float DAILY_REWARD_TIMER = 60f;          // seconds
    public const float SPEED_TEXT_POPUP = 3.5f;
    public const float TEXT_NOTIFICAION_SCALE = 3f;
    public const int AMOUNT_COIN_INIT_MIN = 2;
    public const int AMOUNT_COIN_INIT_MAX = 6;
    public const float BIG_TEXT_SCALE = 1.4f;

    // How hard hits shake the camera.
    public const float SHAKE_NORNAL_DAMAGE = 0.4f;
    public const float SHAKE_BIG_DAMAGE = 0.6f;
}
