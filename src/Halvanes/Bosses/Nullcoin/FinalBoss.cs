using StateMachine;

namespace Halvanes;

/// <summary>Nullcoin, the last of them. He never leaves his place; his hands go where the hero is.</summary>
public sealed partial class FinalBoss : BossEntity
{
    public enum OrderState { Intro, Idle, Death, WindAtk, BiteAtk, HandAtk, HandAtkCenter, Damaged, Shot1, Shot2 }

    public FinalBossCfg m_bossCfg = null!;
    public GunDesc m_fanGun = null!, m_windGun = null!, m_missileGun = null!;
    public SceneObject m_shootWarn = null!;    // at the edge of the picture, where a missile will come

    private readonly StateController<OrderState> m_states;
    private FinalBossSkel m_skel = null!;

    public FinalBoss() => m_states = new(this)
    {
        [OrderState.Intro] = new Intro(this),
        [OrderState.Idle] = new Idle(this),
        [OrderState.Death] = new Death(this),
        [OrderState.WindAtk] = new WindAtk(this),
        [OrderState.BiteAtk] = new BiteAtk(this),
        [OrderState.HandAtk] = new HandAtk(this),
        [OrderState.HandAtkCenter] = new HandCenterAtk(this),
        [OrderState.Damaged] = new Damaged(this),
        [OrderState.Shot1] = new Shot(this),
        [OrderState.Shot2] = new Shot2(this),
    };

    public OrderState? CurrentState => m_states.m_currentOrderState;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (FinalBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    public override void OnDead()
    {
        m_states.Reset();
        base.OnDead();
    }

    /// <summary>He leaves no coin: his was blank.</summary>
    public override void FinishWinBossTut() => Finish();

    /// <summary>For tests and the scene in which bosses are tried: this attack now.</summary>
    public void Attack(OrderState attack) => m_states.ActiveFirstState(attack);

    protected override void BeginIntro() => m_states.ActiveFirstState(OrderState.Intro);
    protected override void BeginFight() => m_states.ActiveFirstState(OrderState.Idle);
    protected override void BeginDeath() => m_states.ActiveFirstState(OrderState.Death);
    protected override void Think() => m_states.OnUpdate();
    protected override void Leave() { }

    private void Rest() => m_states.TransitionToState();

    /// <summary>Plays a clip, then rests.</summary>
    private void Begin(FinalBossSkel.EAnim clip, Action<ClipEvent>? onEvent = null, Action? completed = null)
    {
        m_states.SetNextState(OrderState.Idle);
        m_skel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
    }
}
