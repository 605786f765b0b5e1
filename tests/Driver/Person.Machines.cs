using System.Numerics;

namespace Halvanes.Tests;

// What he makes of springs, scales and presses.
public sealed partial class Person
{
    private const int STUCK = 180, IDEA = 300;               // steps without a way on, and those for which he then does the right thing
    private const float ON = 3f;                             // units that count as a way on
    private const float SHADOW = 1.5f, WARNED = 0.5f;        // units from a press's middle that are safe; seconds before it falls

    private const float FIRST = 1.6f, CLEAR = 2.8f, LAST = 3.6f;    // units before a pendulum from which he goes in any case, that it doesn't reach, and where he begins to watch it
    private const float BEYOND = 10f;                        // degrees past its middle
    private const float SMALL = 7f, SKIP = 6f;               // units from a pivot to the floor at most, else it sweeps a hall; from its bob when he skips it

    private readonly List<MassTrap> m_presses = [];
    private readonly List<PendulumRotation> m_pendulums = [];
    private readonly Dictionary<PendulumRotation, float> m_angles = [];    // a step ago
    private Vector2 m_place;                                 // where he last got on
    private int m_stays;                                     // steps since then

    /// <summary>Springs, scales, lifts and floors overhead: sooner or later everybody finds out.</summary>
    private bool HasIdea()
    {
        if (Hero.IsRealOnGround() && (Place - m_place).Length() > ON && m_stays < STUCK) (m_place, m_stays) = (Place, 0);
        if (++m_stays > STUCK + IDEA) m_stays = 0;
        return m_stays > STUCK;
    }

    /// <summary>Out from under a press that shakes, as soon as he has seen it.</summary>
    private void LeaveShadow()
    {
        m_presses.Clear();
        game.World.FindAll(m_presses);
        foreach (MassTrap press in m_presses)
        {
            Vector2 way = Place - Flat(press.Object.Position);
            if (MathF.Abs(way.X) >= SHADOW || way.Y is > 0f or < -6f || press.Object.Get<MoveFollowWaypoints>() is not { IsFalling: true } path || path.TimeToMove >= WARNED - kind.Delay * STEP) continue;
            m_side = way.X < 0f ? -1 : 1;
            m_strikes = false;
        }
    }

    /// <summary>Goes when it has just swung away from him; skips one that sweeps the whole hall.</summary>
    private void MindPendulums(ref bool skips)
    {
        m_pendulums.Clear();
        game.World.FindAll(m_pendulums);
        foreach (PendulumRotation pendulum in m_pendulums)
        {
            Vector2 pivot = Flat(pendulum.Object.Position) - Place;
            float angle = MathF.IEEERemainder(pendulum.Object.LocalAngle, 360f), turn = angle - m_angles.GetValueOrDefault(pendulum, angle);    // above 0 to the right
            m_angles[pendulum] = angle;
            if (pivot.Y < 0f || !Hero.IsRealOnGround()) continue;
            if (pivot.Y > SMALL)
            {
                float bob = pivot.X + pivot.Y * MathF.Sin(angle * MathF.PI / 180f);
                skips |= pivot.Y < 2f * SMALL + 1f && bob * turn < 0f && MathF.Abs(bob) < SKIP + m_takeOff;
            }
            else if (m_side * pivot.X is > FIRST and < LAST && (angle * m_side < BEYOND || turn * m_side < 0f) && ++m_waits < PATIENCE)
            {
                m_side = m_side * pivot.X < CLEAR ? -m_side : 0;
            }
        }
    }
}
