using StateMachine;

namespace Halvanes;

/// <summary>Caretaker Catcoin, keeper of the fifth map. She sits and does not care; then she is everywhere at once.</summary>
public sealed partial class CatcoinBoss : Keeper<CatcoinBoss.OrderState>
{
    public enum OrderState { Idle, Intro, Attack1, Attack2, Attack3, AttackHold, RunAttack, CloneAttack, CloneAttack2, CloneAttack3, Death, Rivive }

    private const float GRAVITY = -10f;                  // units per second, each second
    private const float ROOM = 12f;                      // units to both sides of the arena's middle in which she has room

    public CatcoinBossCfg m_bossCfg = null!;
    public EntityEffect m_moveEffect = null!;            // dust, while she runs
    public SceneObject m_attackLTransform = null!;       // her left paw: who is caught hangs on it
    public CatcoinBossSkel[] m_clones = [];              // four copies
    public SceneObject[] m_marks = [];                   // on the floor, from left to right: where the five of her will land
    public Vector3 m_clonePos;                           // high above the arena's middle, where she splits; in content, from where she stands
    public float m_speed = 16f, m_walkSpeed = 6f;        // units per second

    private CatcoinBossSkel m_skel = null!;
    private Bone m_handLBone = null!, m_handRBone = null!;
    private float m_cameraRise;                          // units, for the fight

    public CatcoinBoss() => m_stateController = new(this)
    {
        Reenters = false,
        [OrderState.Idle] = new CcIdle(this),
        [OrderState.Intro] = new CcIntro(this),
        [OrderState.Attack1] = new CcAttack1(this),
        [OrderState.Attack2] = new CcAttack2(this),
        [OrderState.Attack3] = new CcAttack3(this),
        [OrderState.AttackHold] = new CcAttackHold(this),
        [OrderState.RunAttack] = new CcRunAttack(this),
        [OrderState.CloneAttack] = new CcCloneAttack(this, 4),
        [OrderState.CloneAttack2] = new CcCloneAttack(this, 2),
        [OrderState.CloneAttack3] = new CcCloneAttack(this, 1),
        [OrderState.Death] = new CcDeath(this, CatcoinBossSkel.EAnim.Death),
        [OrderState.Rivive] = new CcDeath(this, CatcoinBossSkel.EAnim.Outro),
    };

    /// <summary>Nobody hits who cannot be seen, nor one of five.</summary>
    public override bool IsAttacking() => CurrentState is null or OrderState.Intro or OrderState.CloneAttack or OrderState.CloneAttack2 or OrderState.CloneAttack3 || m_skel.IsGone;

    /// <summary>All five of her, until the real one has come down, and the left one not behind the hero's portrait.</summary>
    protected override (float Left, float Right) Room => IsSplit ? (10.5f, 8.5f) : base.Room;

    private bool IsSplit => m_skel.Object.LocalPosition != default || Array.Exists(m_clones, static copy => copy.Object.IsActive);

    /// <summary>One doesn't see her go.</summary>
    protected override float LeavePace => 3f;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (CatcoinBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_handLBone = m_skel.FindBone("hand_L4");
        m_handRBone = m_skel.FindBone("hand_R4");
        m_eyeSlot = m_skel.m_skel.GetSkel().FindSlot("eye")!;
        m_clonePos += Object.Position;
        foreach (CatcoinBossSkel copy in m_clones) copy.OnStart();
    }

    public override void SetDirection(int direction)
    {
        base.SetDirection(direction);
        m_skel.SetDirection(direction);
    }

    public override void OnFinishIntro()
    {
        base.OnFinishIntro();
        if (CameraFollow.I is not { } camera) return;
        m_cameraRise = m_bossCfg.m_offsetYCam - camera.verticalOffset;
        camera.verticalOffset += m_cameraRise;
    }

    public override void OnDead()
    {
        Stop();
        m_gravity = FALL;
        if (CameraFollow.I is { } camera) camera.verticalOffset -= m_cameraRise;
        base.OnDead();
    }

    public override void Attack(OrderState attack)
    {
        Stop();
        m_stateController.ActiveFirstState(OrderState.Idle);    // the same one may have been cut short
        m_stateController.ActiveFirstState(attack);
    }

    protected override string Cry => "event:/gameplay/BossCat/CatHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.Intro);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.Idle);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(m_isMidBoss ? OrderState.Rivive : OrderState.Death);

    /// <summary>She has tossed herself out of the picture already.</summary>
    protected override void Leave() { }

    /// <summary>Nothing goes on of what she has begun.</summary>
    private void Stop()
    {
        StopRoutines();
        m_stateController.Reset();
        m_moveEffect.Stop(false);
        m_skel.SetAlpha(1f);
    }
}
