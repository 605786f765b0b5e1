namespace Halvanes.Tests;

/// <summary>Against a keeper he knows the answers, but gives them a little too early or too late, and now and then none at all.</summary>
public sealed partial class Person
{
    private const float KEEPER_REACH = 2.4f;    // units from his middle in which a blow meets him
    private const float GUEST = 3f;             // units in which somebody else comes first

    private Playing? m_clip;                    // that he answers
    private int m_watched;                      // steps since it began
    private float m_slip;                       // steps
    private float m_strength;                   // health, a step ago
    private bool m_isAttack, m_forgets;         // it wants an answer; he has none

    private BossEntity? Keeper => game.Find<BossEntity>() is { Phase: BossPhase.Fights } boss ? boss : null;

    private BossEntity? FindKeeper()
    {
        if (Keeper is not { } boss) return null;
        return m_pictures.Peek().Exists(foe => MathF.Abs(foe.Place.X - Place.X) < GUEST) ? null : boss;
    }

    private void Duel(BossEntity boss)
    {
        if (Hero.m_skelHanlder.IsInHoldState() || boss is FinalBoss { CurrentState: FinalBoss.OrderState.Fly })
        {
            m_bot.Step();    // whoever is held hammers away, and on the way up nobody fights
            return;
        }
        Playing clip = boss.m_skelHanlder.m_skel.GetSkel().Current!;
        if (clip != m_clip)
        {
            (m_clip, m_slip) = (clip, Slip());
            if (!m_isAttack) (m_watched, m_forgets) = (0, m_dice.Float(0f, 1f) < kind.Muddle);    // else one attack goes on in another clip
        }
        float way = boss.Object.Position.X - Place.X, away = MathF.Abs(way), step = clip.Time / STEP;
        int side = way < 0f ? -1 : 1;
        bool jump = false;
        m_strikes = m_shoots = false;
        m_watched++;
        float health = Hero.m_skelHanlder.m_health.m_fCurrValue;
        if (health < m_strength) m_forgets = false;    // that hurt: now he is awake
        m_strength = health;
        (int Run, bool Jump)? answer = Fencer.Answer(boss, Hero, away, step + m_slip);
        m_isAttack = answer is not null;
        if (!m_forgets && m_watched > kind.Delay && answer is var (run, jumps))
        {
            m_side = run * side;
            jump = jumps && Hero.IsRealOnGround();
        }
        else
        {
            m_strikes = away < KEEPER_REACH && !boss.IsAttacking();
            m_side = m_strikes && way * Hero.GetDirection() >= 0f ? 0 : side;
        }
        m_tap = m_strikes ? m_tap - 1 : 0;
        Hold(Key.Left, m_side < 0);
        Hold(Key.Right, m_side > 0);
        Hold(Key.Up, jump && !game.World.Input.IsDown(Key.Up));
        Hold(Key.Space, m_strikes && m_tap < 0);
        if (m_tap < 0) m_tap = m_dice.Int(kind.Tap * 3 / 4, kind.Tap * 5 / 4 + 1);
        Hold(Key.Down, false);
        game.Step();
    }
}
