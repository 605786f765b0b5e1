namespace Halvanes;

/// <summary>A worm in a launch tube. Rockets from afar, its house from near. Struck from the front it holds up the tube, or hides in it.</summary>
public class WormRocketEnemy : EnemyBlock
{
    private const float HOLD_OFF = 1f;           // units inside its range where it comes nearer before it strikes
    private const float COMES_CLOSE = 1f;        // units beyond its reach

    public int percentBlock = 75;                // of the blows from the front
    public int percentHidden = 75;               // of those that are left
    public int percentHideToJoke = 30;           // each step in which it may
    public float hiddenTime = 1f;                // seconds in the tube
    public float hideJokeTime = 2f;
    public float rateJokeHideTime = 5f;          // seconds between two jokes, at least
    public float distanceToStopTrace = 5f;       // units within which it follows nobody whom it can't strike

    private float hiddenTimer, rateJokeHideTimer;

    protected override float ChaseSpeed => m_cfg._SPEED_RUN;
    protected override bool StopsAtWalls => true;

    private bool IsInTube => hiddenTimer > 0f;

    public override Vector3 GetCenterPos() => Object.Position + Vector3.UnitY;
    public override bool IsBlocking(bool isDamageWeapon) => false;    // it chooses itself

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (IsDeath() || IsInTube || m_isBlock) return false;
        bool frontal = IsFrontal();
        if (frontal && World.Dice.Int(0, 100) < percentBlock)
        {
            Block(false);
            return true;
        }
        if (frontal && World.Dice.Int(0, 100) < percentHidden)
        {
            Hide(hiddenTime);
            return true;
        }
        return base.TakeDamage(nDamage, dir, bigOverride, false);
    }

    protected override bool IsBusy()
    {
        if (!IsInTube)
        {
            if (base.IsBusy()) return true;
            rateJokeHideTimer += Delta;
            if (rateJokeHideTimer <= rateJokeHideTime || !DoPlayComeClose() || !m_skelHanlder.IsState(EnemySkel.State.Idle)) return false;
            if (World.Dice.Int(0, 100) >= percentHideToJoke) return false;
            rateJokeHideTimer = 0f;
            Hide(hideJokeTime);
            return true;
        }
        m_directionalInput.X = m_speed = 0f;
        hiddenTimer -= Delta;
        if (hiddenTimer <= 0f) m_skelHanlder.SetAnimation(EnemySkel.State.AfterDefence);
        return true;
    }

    protected override void TraceState()
    {
        if (GetPlayer() is { } hero && IsDistanceBetweenRangeAndMelee(hero)) m_speed = ChaseSpeed;
        else base.TraceState();
    }

    protected override bool HasLost(Vector2 distance) => distance.X < distanceToStopTrace || base.HasLost(distance);

    protected override bool ShouldAttackPlayer(Vector3 playerPos) =>
        GetPlayer() is { } hero && !IsDistanceBetweenRangeAndMelee(hero) && base.ShouldAttackPlayer(playerPos);

    protected override bool ShouldTracePlayer(Vector3 playerPos) =>
        (GetPlayer() is { } hero && !m_dontMove && IsDistanceBetweenRangeAndMelee(hero)) || base.ShouldTracePlayer(playerPos);

    /// <summary>Too near for a rocket, too far for a blow.</summary>
    private bool IsDistanceBetweenRangeAndMelee(Player hero)
    {
        Vector2 distance = GetDistanceTo(hero.GetCurrentPos());
        return distance.X > GetDistanceMeleeAttactX() && distance.X < GetDistanceRangeAttactX() - HOLD_OFF && distance.Y < Desc.DISTANCE_DETECT_Y
            && hero.GetController().IsSameGround(m_controller.collisions.GroundBox, false);
    }

    /// <summary>He walks up to its face.</summary>
    private bool DoPlayComeClose()
    {
        if (GetPlayer() is not { } hero || hero.GetDirection() == GetDirection()) return false;
        Vector2 distance = GetDistanceTo(hero.GetCurrentPos());
        return distance.Y < Desc.DISTANCE_DETECT_Y && distance.X > GetDistanceMeleeAttactX() && distance.X < GetDistanceMeleeAttactX() + COMES_CLOSE;
    }

    private void Hide(float time)
    {
        hiddenTimer = time;
        m_skelHanlder.SetAnimation(EnemySkel.State.PreDefence);
    }
}
