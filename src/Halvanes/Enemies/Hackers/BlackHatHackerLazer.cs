namespace Halvanes;

/// <summary>The first chase: he runs behind the hero with a burning lens. It burns viruses, too.</summary>
public class BlackHatHackerLazer : BlackHatHackerEnemy
{
    private const float AHEAD = 1.25f;        // units before the beam to which it pushes the hero
    private const float BEHIND = 10f;         // units that he falls back at most
    private const float OUT = 5f;             // units
    private const float DOWN = 0.01f;         // units that a push goes down, so that the hero feels his floor

    public SceneObject? m_beginMarker, m_endMarker;    // from where to where he chases

    public override bool ShouldTracePlayer(Vector3 playerPos) => m_beginMarker.Exists() && playerPos.X >= m_beginMarker.Position.X;

    public override void OnUpdate()
    {
        if (Level.I?.IsFinshed() == true || GetPlayer()?.m_skelHanlder.IsState(PlayerSkel.State.Revive) == true) return;
        base.OnUpdate();
    }

    protected override void Hover(Player hero)
    {
        Vector3 centre = hero.m_centerPos.Position;
        m_velocity.X = m_speed * hero.m_moveSpeed;
        if (!hero.m_skelHanlder.IsReady || Level.I?.m_hud.IsEnabled() != true)
        {
            m_velocity.X = 0f;
        }
        else if (m_aiState == AIState.Attack && m_skelHanlder.m_attackPoint.Object.Position.X + AHEAD - centre.X is > 0f and float push)
        {
            m_velocity.X = 0f;
            hero.GetController().Move(new Vector2(push, -DOWN), false);    // never into a wall: there he must jump
            centre = hero.m_centerPos.Position;
        }
        if (Object.Position.X < centre.X - BEHIND) Object.Position = Object.Position with { X = centre.X - BEHIND };
        HoverAt(centre.Y);
    }

    protected override void Think(Player hero)
    {
        switch (m_aiState)
        {
            case AIState.Trace:
                m_speed = 0f;
                if (!m_skelHanlder.IsState(EnemySkel.State.Idle) || TutorialManager.Instance.IsShowing()) break;
                Level.I?.EnableHud(true);
                SetAIState(AIState.Attack);
                m_skelHanlder.Attack(false);
                break;
            case AIState.Attack:
                m_speed = m_cfg._SPEED_RUN;
                Burn();
                if (m_endMarker.Exists() && Object.Position.X >= m_endMarker.Position.X) GoAway(Object.Position - new Vector3(OUT, 0f, 0f));
                break;
            default:
                base.Think(hero);
                break;
        }
    }

    /// <summary>Viruses stand no chance, whatever their size.</summary>
    private void Burn()
    {
        if (Level.I is not { } level || !m_skelHanlder.IsAttackActived()) return;
        foreach (Enemy enemy in level.m_activeList)
            if (!enemy.IsImmrotal() && enemy.Object.IsActive && m_skelHanlder.GetAttackBoxHelper().IsOverlap(enemy.m_boxHelper)) enemy.SetDead();
    }

    protected override void Leave()
    {
        MusicManager.Instance.SwitchMusic(Level.I?.m_musicCurrent);
        base.Leave();
    }

    protected override void DropIn()
    {
        Show();
        MusicManager.Instance.SwitchMusic("event:/gameplay/MusicFinal/MusicBossBlackHatPhase1");
        m_skelHanlder.Intro();
        ChangeDir(Entity.FaceDir.Right);
        Level.I?.EnableHud(false);
        SetAIState(AIState.Trace);
    }
}
