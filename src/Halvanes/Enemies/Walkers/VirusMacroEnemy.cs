namespace Halvanes;

/// <summary>A reel of tape. Three quick hits, and it rolls itself up: then nothing hurts it, it hurts whoever touches it, and strikes back when it comes out. Hit twice, wait a second.</summary>
public class VirusMacroEnemy : GroundEnemy
{
    private enum Phase { None, In, Shell, Out }

    public int m_attackCountBeforeDefense = 3;       // hits
    public float m_attackCountResetTime = 1f;        // seconds after which they are forgotten
    public float m_defenseDamageInterval = 1f;       // seconds from one touch that hurts to the next
    public float m_defenseTime = 3f;                 // seconds in the shell
    public float m_defenseInTime = 0.36f, m_defenseOutTime = 0.36f;

    private Phase m_phase;
    private int m_attackCount;
    private float m_defenseTimeTick, m_damageTimeTick, m_attackCountTimeTick;
    private bool m_isReturnAttackDefensing;

    public bool IsDefending() => m_phase != Phase.None || m_isReturnAttackDefensing;

    /// <summary>Its blow throws him, and so does its shell.</summary>
    public override PlayerSkel.DamageType GetCurrentDamageType() =>
        IsDefending() || m_skelHanlder.IsInAttackState() ? PlayerSkel.DamageType.Big : base.GetCurrentDamageType();

    public override void OnUpdate()
    {
        if (m_attackCount > 0 && (m_attackCountTimeTick -= LevelDelta) < 0f) m_attackCount = 0;
        if (m_isReturnAttackDefensing && !m_skelHanlder.IsInAttackState()) m_isReturnAttackDefensing = false;    // the blow is over, however it ended
        base.OnUpdate();
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (IsDefending() || !base.TakeDamage(nDamage, dir, bigOverride, false)) return false;
        m_attackCountTimeTick = m_attackCountResetTime;
        if (IsDeath() || ++m_attackCount < m_attackCountBeforeDefense) return true;
        m_attackCount = 0;
        SetAIState(AIState.Defense);
        Enter(Phase.In, m_defenseInTime, EnemySkel.State.PreDefence);
        return true;
    }

    protected override bool IsBusy()
    {
        if (m_phase == Phase.None) return false;
        m_directionalInput.X = m_speed = 0f;
        if (m_phase == Phase.Shell && (m_damageTimeTick += LevelDelta) >= m_defenseDamageInterval) Flare();
        m_defenseTimeTick -= LevelDelta;
        if (m_defenseTimeTick > 0f) return true;
        switch (m_phase)
        {
            case Phase.In:
                Enter(Phase.Shell, m_defenseTime, EnemySkel.State.Defence);
                Flare();
                break;
            case Phase.Shell:
                Enter(Phase.Out, m_defenseOutTime, EnemySkel.State.AfterDefence);
                m_skelHanlder.ResetAttackBone();
                break;
            default:
                ComeOut();
                break;
        }
        return true;
    }

    private void Enter(Phase phase, float time, EnemySkel.State state)
    {
        m_phase = phase;
        m_defenseTimeTick = time;
        m_skelHanlder.SetAnimation(state);
    }

    private void Flare()
    {
        m_damageTimeTick = 0f;
        ((VirusMacroSkel)m_skelHanlder).ActiveDefenseAttack();
    }

    private void ComeOut()
    {
        m_phase = Phase.None;
        m_skelHanlder.SetAnimation(EnemySkel.State.Idle);
        SetAIState(AIState.Idle);
        if (GetPlayer() is not { } hero || !ShouldAttackPlayer(hero.GetCurrentPos())) return;
        UpdateDir();
        Strike(GetDistanceTo(hero.GetCurrentPos()).X);
        m_isReturnAttackDefensing = true;
    }
}
