namespace Halvanes;

/// <summary>He holds a box until he drops it. Without one he shoots with his finger.</summary>
public class BlackHatHackerBoxThroughSkel : BlackHatHackerEnemySkel
{
    private static readonly (string Clip, State Next)[] BOX = Rows("state3_Idle_Loop",
        (State.PreAttack, "state3_PreAttack"), (State.PreIdleAttack, "state3_PreAttack"), (State.PreAttackGun, "state3_PreAttack"), (State.PreIdleAttackGun, "state3_PreAttack"),
        (State.AttackGun, "state3_Attack"), (State.Attack, "state3_Attack2"));

    private const float ASIDE = 0.2f;    // units from right below him: who stands at a wall gets it, not the wall's top

    private bool m_thrown;

    protected override (string Clip, State Next)[] Table => BOX;

    public override void OnStart()
    {
        base.OnStart();
        m_skel.GetSkel().Posed += ShowBox;
    }

    public override void SetAnimation(State s)
    {
        m_thrown = false;
        base.SetAnimation(s);
    }

    protected override void OnShotNew(Bullet b)
    {
        base.OnShotNew(b);
        if (!b.IsBoxBullet()) return;
        b.Object.Position = b.Object.Position with { X = Object.Position.X - ASIDE };
        m_thrown = true;
        SoundManager.PlaySoundEvent("event:/gameplay/BossBlackHat/BossBlackHatInitTv");
    }

    private void ShowBox(Puppet puppet)
    {
        if (puppet.FindSlot("box") is { } box) box.Hidden = m_thrown || m_state is not (State.PreAttackGun or State.PreIdleAttackGun or State.AttackGun);
    }
}
