namespace Halvanes;

/// <summary>One enemy's own numbers: no two of a kind are quite alike.</summary>
public class EnemyCfgRandom
{
    public readonly float _DISTANCE_DETECT_X, _SPEED_WALK, _SPEED_RUN, _TIME_EACH_ATTACK, _DISTANCE_ATTACK_RANGE, _DISTANCE_ATTACK_MELEE;

    public EnemyCfgRandom(EnemyCfg cfg, Dice dice)
    {
        _DISTANCE_DETECT_X = cfg.DISTANCE_DETECT_X + dice.Float(-1f, 1f) * cfg.DISTANCE_DETECT_X_RAN;
        _SPEED_WALK = cfg.SPEED_WALK + dice.Float(-1f, 1f) * cfg.SPEED_WALK_RAN;
        _SPEED_RUN = cfg.SPEED_RUN + dice.Float(-1f, 1f) * cfg.SPEED_RUN_RAN;
        _TIME_EACH_ATTACK = cfg.TIME_EACH_ATTACK + dice.Float(-1f, 1f) * cfg.TIME_EACH_ATTACK_RAN;
        _DISTANCE_ATTACK_RANGE = cfg.DISTANCE_ATTACK_RANGE + dice.Float(-1f, 1f) * cfg.DISTANCE_ATTACK_RANGE_RAN;
        _DISTANCE_ATTACK_MELEE = cfg.DISTANCE_ATTACK_MELEE + dice.Float(0f, 1f) * cfg.DISTANCE_ATTACK_MELEE_RAN;
    }
}
