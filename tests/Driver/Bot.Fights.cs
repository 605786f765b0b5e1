using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Whom he fights, and how he meets a keeper.</summary>
public partial class Bot
{
    private const float BOSS_REACH = 2.4f;                   // units from his middle in which a blow meets him
    private const int VAIN = 150, OVER = 40;                 // steps of blows without effect, and of the way over him

    private Enemy? m_foe;                                    // whom he strikes
    private float m_health;                                  // of his
    private Enemy? m_safe;                                   // whom he went over last
    private int m_strikes, m_over;                           // steps without any effect; the side on which he goes over him

    /// <summary>At him while he rests; away, and over what he sends, while he strikes.</summary>
    private void Fight(BossEntity boss, bool beat)
    {
        float way = boss.Object.Position.X - Place.X;
        int side = way < 0f ? -1 : 1;
        bool close = MathF.Abs(way) < BOSS_REACH, ground = Hero.IsRealOnGround();
        if (boss is FinalBoss { CurrentState: FinalBoss.OrderState.Fly } flying)
        {
            Fly(flying, side, ground);
            return;
        }
        if (boss.m_skelHanlder.m_skel.GetSkel().Current is { } clip && Fencer.Answer(boss, Hero, MathF.Abs(way), clip.Time * 60f) is var (run, jump))
        {
            Want(run * side, jump && ground, false, false);
            return;
        }
        if (boss.IsAttacking()) Want(close ? -side : 0, ground && MathF.Abs(way) < 2f * BOSS_REACH, false, false);
        else if (!close) Want(side, false, false, false);
        else Want(side == (int)Hero.GetDirection() ? 0 : side, false, beat, false);
    }

    /// <summary>Up before the fire, from floor to floor. Where the next one isn't there yet, he minds what falls and flies.</summary>
    private void Fly(FinalBoss boss, int side, bool ground)
    {
        const float ROOM = 1f;    // units to the side of a piece
        int aside = ground ? Fencer.UnderPiece(boss, Hero, ROOM) : 0;
        if (aside == 0 && Climb(side)) return;
        if (aside != 0 && Hurts(aside * EDGE)) aside = -aside;
        Want(aside, ground && Arena.NearestShot(Hero) < BOSS_REACH, false, false);
    }

    /// <summary>Whoever is in the picture and must be fought. Nothing hurts a Black Hat: from him one runs.</summary>
    private Enemy? Nearest(Level level)
    {
        Enemy? nearest = null;
        foreach (Enemy enemy in level.m_activeList)
        {
            if (enemy.IsDeath() || enemy is BlackHatHackerEnemy or SteelDummy || !enemy.Object.IsActive || (enemy.IsDontNeedToKill() && !FightsAll && !(Collects && IsInTheWay(enemy))) || CameraFollow.I!.IsOutSideScreen(enemy.Object.Position, 0f)) continue;
            if (m_isChased && Way(enemy).X < -REACH) continue;
            if (IsUpstairs(enemy)) continue;
            if (nearest is null || Way(enemy).LengthSquared() < Way(nearest).LengthSquared()) nearest = enemy;
        }
        return nearest;
    }

    /// <summary>One could run past him, but he pays.</summary>
    private bool IsInTheWay(Enemy enemy) => !enemy.IsSecretArea() && MathF.Abs(Way(enemy).X) < WAIT && MathF.Abs(Way(enemy).Y) < SAME_HEIGHT;

    /// <summary>No jump gets there, but a pad does.</summary>
    private bool IsUpstairs(Enemy enemy) => enemy.Object.Position.Y - (Place.Y > m_floor + STOREY ? Place.Y : m_floor) > STOREY && !enemy.IsEnemyFly() && NextPad() is not null;

    /// <summary>He strikes and strikes, and it costs nothing.</summary>
    private bool IsInVain(Enemy foe)
    {
        float health = foe.m_skelHanlder.m_health.m_fCurrValue;
        if (foe != m_foe || health != m_health || MathF.Abs(Way(foe).X) > REACH + 1f)
        {
            (m_foe, m_health, m_strikes) = (foe, health, 0);
            return false;
        }
        m_strikes++;
        if (m_strikes == VAIN) (m_safe, m_over) = (foe, foe == m_safe ? -m_over : Way(foe).X < 0f ? -1 : 1);    // a border may have been in the way
        if (m_strikes > VAIN + OVER) m_strikes = 0;
        return m_strikes >= VAIN;
    }
}
