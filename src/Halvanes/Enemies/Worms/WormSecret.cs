namespace Halvanes;

/// <summary>The crowned worm. Every few seconds it sinks into the floor and comes up behind the hero. Turn round at once.</summary>
public class WormSecret : GroundEnemy
{
    private const float PAUSE = 1f;               // seconds below the floor, and after it has come up
    private const float EYES = 1f;                // units above the floor from where it looks for walls
    private const float FLOOR_BELOW = 3f;         // units that the floor may be lower than he
    private const float STEP = 0.2f;              // units above the floor from where it looks once more

    public DeadEffect? m_deadEffect, landExplosion;
    public float distanceFromPlayer = 4f;         // units behind him
    public int percentTele = 20;                  // chance, each step once it may
    public float MaxTeleTimer = 5f;               // seconds between two dives, at least
    public Vector2 attackRangeDefine;             // units around it, and around its place, in which he is followed

    private float teleTimer;
    private bool isTeleporting;
    private Vector3 originPos;

    public override void OnStart()
    {
        base.OnStart();
        originPos = Object.Position;
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon) =>
        !isTeleporting && base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);

    public override void Death(Vector3 attackDir)
    {
        if (IsDeath()) return;
        base.Death(attackDir);
        m_deadEffect?.ShowDeadEffect(null);
    }

    protected override bool IsBusy()
    {
        if (isTeleporting)
        {
            m_directionalInput.X = m_speed = 0f;
            return true;
        }
        teleTimer += LevelDelta;
        if (teleTimer < MaxTeleTimer || World.Dice.Int(0, 100) >= percentTele || !IsPlayerInAttackRange()) return false;
        teleTimer = 0f;
        if (m_skelHanlder.IsInAttackState() || !IsOnGround() || FindPlace() is null) return false;
        StartRoutine(TelePort());
        return true;
    }

    protected override void Attack()
    {
        base.Attack();
        RandomTypeAttack();
    }

    private bool IsPlayerInAttackRange()
    {
        if (GetPlayer() is not { } hero) return false;
        Vector3 place = hero.GetCurrentPos();
        Vector2 distance = GetDistanceTo(place);
        return distance.X < attackRangeDefine.X && distance.Y < attackRangeDefine.Y && MathF.Abs(place.X - originPos.X) < attackRangeDefine.X;
    }

    private IEnumerator<Wait> TelePort()
    {
        isTeleporting = true;
        SetAIState(AIState.Idle);
        try
        {
            m_skelHanlder.SetAnimation(EnemySkel.State.Outro);
            while (m_skelHanlder.IsAnimating()) yield return Wait.Frame;
            yield return Wait.Seconds(PAUSE);
            if (FindPlace() is { } place) Object.Position = place;
            m_groundTiled = null;
            UpdateDir();
            landExplosion?.ShowDeadEffect(null);
            m_skelHanlder.SetAnimation(EnemySkel.State.Intro);
            yield return Wait.Seconds(PAUSE);
        }
        finally
        {
            isTeleporting = false;    // also when its segment is hidden meanwhile
        }
    }

    /// <summary>Behind the hero, on a floor, with room on both sides. Null when there is none, or when he has none himself.</summary>
    private Vector3? FindPlace()
    {
        if (GetPlayer() is not { } hero || !hero.IsRealOnGround() || !IsPlayerCorrectPos(hero)) return null;
        Vector3 place = BehidePlayerPos(hero);
        Vector2 eyes = new(place.X, place.Y + EYES);
        float room = distanceFromPlayer / 2f;
        if (!HasRoom(eyes, room) || !World.Physics.Ray(eyes, -Vector2.UnitY, FLOOR_BELOW, m_controller.m_collisionMask, out RayHit floor)) return null;
        return HasRoom(floor.Point + new Vector2(0f, STEP), room) ? place with { Y = floor.Point.Y } : null;
    }

    private Vector3 BehidePlayerPos(Player hero) => hero.GetCurrentPos() - new Vector3(hero.GetDirection() * distanceFromPlayer, 0f, 0f);

    /// <summary>He can get away from it: no wall near him, and no trap below.</summary>
    private bool IsPlayerCorrectPos(Player hero)
    {
        Vector2 eyes = new(hero.GetCurrentPos().X, hero.GetCurrentPos().Y + EYES);
        return World.Physics.Ray(eyes, -Vector2.UnitY, float.MaxValue, m_controller.m_collisionMask, out RayHit floor)
            && floor.Box.Object.Tag != GameDef.TAG_TRAP && HasRoom(eyes, distanceFromPlayer * 1.5f);
    }

    private bool HasRoom(Vector2 from, float room) =>
        !World.Physics.Ray(from, Vector2.UnitX, room, m_controller.m_collisionMask, out _) && !World.Physics.Ray(from, -Vector2.UnitX, room, m_controller.m_collisionMask, out _);
}
