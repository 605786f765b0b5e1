using System.Numerics;

namespace Halvanes.Tests;

// Fans, lights, buoys and pendulums: he goes on when the way is free, and out of what hurts before he fights.
public sealed partial class Person
{
    private const float NEAR = 0.45f, FLIGHT = 0.8f;         // seconds that he looks ahead: on his feet, and before a jump
    private const float CROSSING = 1.1f;                     // seconds to get over a pendulum and out of its way
    private const float BRINK = 0.1f;                        // seconds before light that never goes out: there he thinks of a dash
    private const float EARLIEST = 2.6f;                     // units before a pit from which a jump still gets over it
    private const float LANDS = 4.6f;                        // units that a jump takes him

    private const int BURNT = 60;                            // thoughts for which he keeps away from what has hurt him
    private const float USUAL = 0.25f, WIDE = 0.6f;          // units

    private const float ON_TOP = 2f;                         // units to where he stands on a wall
    private const float HOP = 0.15f, TALL = 1.9f;            // seconds before a shot reaches him; units from his feet in which it does
    private const float RUNS_ON_SPOT = 0.07f;                // units a step of a belt that is nearly as fast as he

    private readonly List<(Bullet Shot, int Steps)> m_shots = [];    // how long he could see them
    private int m_onBelt;                                    // steps against it
    private readonly Foresight m_foresight = new();
    private float m_health;                                  // his, a thought ago
    private float m_late = -1f;                              // steps until he jumps; below 0: none is due
    private int m_hurt;                                      // thoughts left
    private int m_halts;                                     // steps for which he hasn't done what he wanted

    /// <summary>He misjudges each of them a little, and in a fight he knows of a light only when it warns.</summary>
    private void Misjudge()
    {
        m_foresight.Error = new Vector2(Slip() * STEP, Slip() * Hero.m_moveSpeed * STEP);
        m_hurt = Hero.m_skelHanlder.m_health.m_fCurrValue < m_health && m_foresight.Meets(0, false, BRINK) < BRINK ? BURNT : m_hurt - 1;
        m_health = Hero.m_skelHanlder.m_health.m_fCurrValue;
        m_foresight.Care = m_hurt > 0 ? WIDE : USUAL;
        m_foresight.Warned = m_strikes || m_pictures.Peek().Count > 0 ? LazerAppear.WARN_TIME - kind.Delay * STEP : float.MaxValue;
    }

    /// <summary>A shot that he has seen coming is about to reach him, or he runs on the spot: up.</summary>
    private bool IsTimeToHop()
    {
        List<Bullet> shots = Level.I!.m_shootHandler.m_activedList;
        for (int i = m_shots.Count - 1; i >= 0; i--)
            if (!shots.Contains(m_shots[i].Shot)) m_shots.RemoveAt(i);
        bool comes = false;
        foreach (Bullet shot in shots)
        {
            if (shot.GetGunDesc().m_player) continue;
            int known = m_shots.FindIndex(seen => seen.Shot == shot);
            if (known < 0) m_shots.Add((shot, 0));
            else m_shots[known] = (shot, m_shots[known].Steps + 1);
            Vector2 way = Place - Flat(shot.Object.Position);
            float left = way.X / shot.GetVel().X;    // seconds
            comes |= known >= 0 && m_shots[known].Steps > kind.Delay && left > 0f && left < HOP + m_foresight.Error.X && way.Y is < 0f and > -TALL && MathF.Abs(shot.GetVel().Y) < 1f;
        }
        foreach (Foe foe in m_pictures.Peek())    // takes aim at him
        {
            Vector2 way = foe.Place - Place;
            comes |= foe.Pose is EnemySkel.State.PreAttackGun or EnemySkel.State.PreIdleAttackGun && !foe.Who.IsEnemyFly() && foe.Who is not Dog && foe.Side * way.X < 0f && MathF.Abs(way.Y) < 1f && MathF.Abs(way.X) is > REACH and < GUN_RANGE;
        }
        m_onBelt = Hero.GetController().collisions.GroundBox?.Object.Get<ConveyorPlatform>() is { } belt && belt.m_passengerSpeed.X * m_side < -RUNS_ON_SPOT ? m_onBelt + 1 : 0;
        return Hero.IsRealOnGround() && (comes || m_onBelt > 2 * kind.Delay);
    }

    /// <summary>Does what he has understood, but jumps a little late.</summary>
    private (int Side, bool Jump) Imitate(int side, bool jump)
    {
        if (!jump || !Hero.IsRealOnGround()) return Dodge(side, jump);
        if (m_late < 0f) m_late = MathF.Abs(Slip());
        else if ((m_late -= 1f) < 0f) return Dodge(side, true);
        return Dodge(side, false);
    }

    /// <summary>What he does in place of what he wants, if that would hurt.</summary>
    private (int Side, bool Jump) Dodge(int side, bool jump)
    {
        if (!Hero.IsRealOnGround())
        {
            if (jump || side == 0 || Meets(side, false) >= NEAR || Meets(0, false) < NEAR || IsBad(Place, out _)) return (side, jump);
            return (0, false);
        }
        float wanted = Meets(side, jump);
        if (wanted >= (jump ? FLIGHT : NEAR) || m_halts > PATIENCE)
        {
            m_halts = wanted >= NEAR ? 0 : m_halts;
            return (side, jump);
        }
        m_halts++;
        if (side != 0 && !jump && !m_strikes && m_foresight.IsPendulum && m_foresight.Meets(side, true, CROSSING) >= CROSSING && !IsBad(Place + new Vector2(side * LANDS, 0f), out _)) return (side, true);
        if (m_foresight.Meets(0, false, BRINK) == 0f)
        {
            float right = m_foresight.Leaves(1, FLIGHT), left = m_foresight.Leaves(-1, FLIGHT);
            int away = right == left ? side : right < left ? 1 : -1;
            return (HurtsAt(away * TOUCH, away) ? -away : away, false);
        }
        ReadOnlySpan<(int Side, bool Jump)> ways = [(0, false), (side == 0 ? 1 : side, false), (side == 0 ? -1 : -side, false), (side, true), (-side, true)];
        (int Side, bool Jump) best = (side, jump);
        foreach ((int Side, bool Jump) way in ways)
        {
            if (way.Side != 0 && !way.Jump && HurtsAt(way.Side * TOUCH, way.Side)) continue;
            if (way.Jump && IsBad(Place + new Vector2(way.Side * LANDS, 0f), out _)) continue;
            float free = Meets(way.Side, way.Jump);
            if (free >= (way.Jump ? FLIGHT : NEAR)) return way;
            if (free <= wanted) continue;
            (best, wanted) = (way, free);
        }
        return best;
    }

    private float Meets(int side, bool jump) => MathF.Min(m_foresight.Meets(side, jump, jump ? FLIGHT : NEAR, steady: jump || !Hero.IsRealOnGround(), room: jump && IsWall(side * TAKE_OFF * 2f) ? ON_TOP : float.MaxValue), Brink(side));

    /// <summary>Steady light: he stops right before it.</summary>
    private float Brink(int side) => m_foresight.Meets(side, false, BRINK) < BRINK ? 0f : float.MaxValue;

    /// <summary>A fan hangs behind the pit, or one stands on the floor: he has to take off earlier.</summary>
    private bool IsTimeToLeap()
    {
        if (m_side == 0 || !Hero.IsRealOnGround()) return false;
        if (Bot.CageAhead(game, Place, m_side) is { } cage) return cage < Bot.CAGE + m_takeOff - TAKE_OFF;
        float pit = m_takeOff;
        while (pit < EARLIEST && !HurtsAt(m_side * pit, m_side)) pit += 0.2f;
        return pit < EARLIEST && m_foresight.Meets(m_side, true, FLIGHT, pit - m_takeOff) < FLIGHT && m_foresight.Meets(m_side, true, FLIGHT) >= FLIGHT
            && !IsBad(Place + new Vector2(m_side * LANDS, 1f), out _);
    }
}
