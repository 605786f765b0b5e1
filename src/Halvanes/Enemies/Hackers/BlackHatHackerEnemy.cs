namespace Halvanes;

/// <summary>A Black Hat: nothing hurts him. He drops in, hovers over the hero for some seconds, strikes, and leaves. Keep moving.</summary>
public class BlackHatHackerEnemy : Enemy
{
    public enum AIState { Idle, Trace, Attack, GoAway }

    private const float HIGH = 10f, ASIDE = 5f;     // units from where he comes, and to where he goes
    private const float HOVER = 0.1f;               // of the way to his height, each step
    private const float STEP = 10f;                 // units of that way that count at most
    private const float OUT_SPEED = 10f;            // units per second
    private const float SLOW_TIME = 0.5f;           // seconds in which he slows down before he leaves
    private const float SLOWER = 0.8f;              // each step
    private const float COMES = 5f, FOLLOWS = 2.5f; // times the distance, each second

    protected AIState m_aiState;
    protected float m_stateTimer = -1f, m_speed;

    private float m_attackTimer;
    private Vector3 m_outPos;
    private bool m_waits, m_isDue;    // for the hero; for a speech to end

    public override bool ActivatesItself => true;

    /// <summary>Where he hovers: units below the upper edge of the picture.</summary>
    protected virtual float BelowTop => 2.3f;

    protected virtual int ShootSounds => 2;

    public override void OnAwake()
    {
        base.OnAwake();
        if (m_waits) return;
        m_waits = m_immortalEnemy = m_hidden = true;
        m_isCrossPlatform = true;    // whoever outruns him doesn't keep him here for ever
        Object.SetActive(false);
    }

    public override void OnStart()
    {
        base.OnStart();
        m_isEnemyFly = true;
    }

    public override void OnUpdate()
    {
        if (!OnPreOnUpdate() || IsDeath() || GetPlayer() is not { } hero) return;
        if (m_aiState is AIState.Trace or AIState.Attack) Hover(hero);
        Object.Position += m_velocity * Delta;
        if (!m_hidden) m_skelHanlder.OnUpdate();
        Think(hero);
        m_stateTimer += Delta;
    }

    public void SetAIState(AIState s)
    {
        m_aiState = s;
        m_stateTimer = 0f;
    }

    public virtual bool ShouldTracePlayer(Vector3 playerPos) =>
        IsForceTracing() || MathF.Abs(playerPos.X - Object.Position.X) < m_cfg._DISTANCE_DETECT_X;

    protected virtual void Hover(Player hero) => HoverAt((CameraFollow.I?.m_topMarker.GetPos().Y ?? Object.Position.Y) - BelowTop);

    protected void HoverAt(float y)
    {
        Vector3 place = Object.Position;
        Object.Position = place with { Y = place.Y + HOVER * KVO.Math.StepToDesiredValue(place.Y, y, STEP) };
        m_velocity.Y = 0f;
    }

    protected virtual void Think(Player hero)
    {
        Vector3 place = hero.GetCurrentPos();
        float way = place.X - Object.Position.X;
        switch (m_aiState)
        {
            case AIState.Idle:
                m_isDue |= ShouldTracePlayer(place);
                if (m_isDue && !TutorialManager.Instance.IsShowing()) DropIn();    // a speech would hide him
                break;
            case AIState.Trace:
                UpdateDir();
                m_velocity.X = way * COMES;
                if (MathF.Abs(way) >= GetDistanceAttactX()) break;
                m_attackTimer = World.Dice.Float(3f, 6f);
                Attack();
                break;
            case AIState.Attack:
                UpdateDir();
                m_velocity.X = way * FOLLOWS;
                m_attackTimer -= Delta;
                if (m_skelHanlder.IsInAttackState()) break;
                if (ShouldLeave()) GoAway();
                else if (MathF.Abs(way) < GetDistanceAttactX() && m_stateTimer >= m_cfg._TIME_EACH_ATTACK) Attack();
                break;
            default:
                FlyOut();
                break;
        }
    }

    protected virtual void DropIn()
    {
        Show();
        Object.Position += AboveOrAside();
        UpdateDir();
        SetAIState(AIState.Trace);
    }

    protected void Show()
    {
        Object.SetActive(true);
        m_hidden = false;
    }

    protected virtual bool ShouldLeave() => m_attackTimer <= 0f;

    protected virtual void Attack()
    {
        SetAIState(AIState.Attack);
        m_skelHanlder.Attack(true);
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/BlackHatShoot", ShootSounds, 1f, Object);
    }

    protected virtual void GoAway()
    {
        SetAIState(AIState.GoAway);
        m_outPos = Object.Position + AboveOrAside();
    }

    protected void GoAway(Vector3 to)
    {
        SetAIState(AIState.GoAway);
        m_outPos = to;
    }

    /// <summary>He is gone: that counts as one less to beat.</summary>
    protected virtual void Leave()
    {
        Level.I?.OnEnemyDeath(this, false);
        if (this.Exists()) Level.I?.OnEnemyDestroy(this);
    }

    private void FlyOut()
    {
        if (m_stateTimer < SLOW_TIME)
        {
            m_velocity *= SLOWER;
            return;
        }
        Vector3 way = m_outPos - Object.Position;
        if (way.LengthSquared() < 1f) Leave();
        else m_velocity = Vector3.Normalize(way) * OUT_SPEED;
    }

    private Vector3 AboveOrAside() => new(World.Dice.Int(-1, 1) * ASIDE, HIGH, 0f);
}
