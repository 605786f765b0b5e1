using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Whether a way leads into a machine: fans, lights, buoys and pendulums that are in the picture, where they will be by then.</summary>
public sealed class Foresight
{
    private const float EVERY = 0.03f;                       // seconds
    private const float FAR = 10f;                           // units
    private const float SURE = 0.2f;                         // seconds ahead for which nobody errs much
    private const float HALF = 0.45f, TALL = 1.8f;            // units of the hero

    private readonly Dictionary<PendulumRotation, float> m_angles = [];    // a step ago
    private readonly Dictionary<PendulumRotation, int> m_turns = [];
    private SceneObject? m_floor;                            // that may carry him
    private Vector2 m_floorPlace, m_carry;                   // units a second

    /// <summary>Seconds by which he takes each machine to be further on than it is, and units by which he takes it to be elsewhere.</summary>
    public Vector2 Error { get; set; }

    /// <summary>Units that he keeps from each.</summary>
    public float Care { get; set; }

    /// <summary>Seconds before a light comes on from which he knows it.</summary>
    public float Warned { get; set; } = float.MaxValue;

    /// <summary>What he would have met last.</summary>
    public bool IsPendulum { get; private set; }

    private static Player Hero => Player.I!;

    /// <summary>Once a step.</summary>
    public void Look()
    {
        SceneObject? floor = Hero.IsRealOnGround() ? Hero.GetController().collisions.GroundBox?.Object : null;
        Vector2 place = floor is null ? default : Flat(floor.Position);
        m_carry = floor is not null && floor == m_floor ? (place - m_floorPlace) * 60f : Vector2.Zero;
        (m_floor, m_floorPlace) = (floor, place);
        foreach (Trap trap in Level.I!.m_activeTraps)
        {
            if (trap is not PendulumTrap || Swing(trap) is not { } swing) continue;
            float angle = MathF.IEEERemainder(swing.Object.LocalAngle, 360f), before = m_angles.GetValueOrDefault(swing, angle);
            if (angle != before) m_turns[swing] = MathF.Sign(angle - before);
            m_angles[swing] = angle;
        }
    }

    /// <param name="side">Where he runs.</param>
    /// <param name="jumps">He takes off now.</param>
    /// <param name="ahead">Units to there from which he does it.</param>
    /// <param name="room">Units to where he stops.</param>
    /// <returns>Seconds until something hits him, or the limit.</returns>
    public float Meets(int side, bool jumps, float limit, float ahead = 0f, bool steady = true, float room = FAR)
    {
        bool ground = Hero.IsRealOnGround();
        Vector2 from = Flat(Hero.Object.Position) + new Vector2(ahead * side, 0f), carry = ground ? m_carry : Vector2.Zero;
        float gravity = Hero.GetGravity(), up = jumps ? -gravity * Hero.m_timeToJumpApex : ground ? 0f : Hero.Vel.Y;
        if (side != 0 && !jumps && Hero.World.Physics.Ray(from + Vector2.UnitY, new Vector2(side, 0f), FAR, Hero.GetController().m_collisionMask, out RayHit wall, Hero.GetCollider())) room = MathF.Max(wall.Distance - HALF, 0f);
        for (float time = 0f; time < limit; time += EVERY)
        {
            float height = up * time + gravity * time * time / 2f;
            Vector2 place = from + carry * time + new Vector2(side * MathF.Min(Hero.m_moveSpeed * time, room), ground && !jumps ? 0f : ground ? MathF.Max(height, 0f) : height);
            foreach (Trap trap in Level.I!.m_activeTraps)
            {
                if (!Hurts(trap, place, time, steady)) continue;
                IsPendulum = trap is PendulumTrap;
                return time;
            }
        }
        return limit;
    }

    /// <returns>Seconds until he is out of all that touches him now, if he runs there.</returns>
    public float Leaves(int side, float limit)
    {
        for (float time = 0f; time < limit; time += EVERY)
        {
            Vector2 place = Flat(Hero.Object.Position) + new Vector2(side * Hero.m_moveSpeed * time, 0f);
            if (!Level.I!.m_activeTraps.Exists(trap => Hurts(trap, place, time, true))) return time;
        }
        return limit;
    }

    /// <summary>Seconds since a light has come on, and from there to the next time.</summary>
    public static (float At, float Round) Beat(LazerAppear light)
    {
        float on = light.m_timeActive, change = light.m_timeTransite, round = on + light.m_timeFade + 2f * change;
        return (light.m_timeCount + light.m_state switch
        {
            LazerAppear.LazerState.Active => 0f,
            LazerAppear.LazerState.Hide => on + change,
            _ => light.m_isActive ? on : round - change,
        }, round);
    }

    private bool Hurts(Trap trap, Vector2 place, float time, bool steady)
    {
        if (trap is not (FanTrap or LazerTrap or LazerNoThroughTrap or BoomTrap or PendulumTrap)) return false;
        Bounds box = trap.m_boxHelper.GetBounds();
        float wrong = MathF.Min(time / SURE, 1f);
        Vector2 shift = new(Error.Y * wrong, 0f);
        if (trap is PendulumTrap && Swing(trap) is { } swing) shift += Shift(swing, Flat(trap.Object.Position), time + Error.X * wrong);
        else if (trap is BoomTrap buoy) shift += Flat(buoy.WayAt(time + Error.X * wrong) - buoy.WayAt(0f));
        else if (trap is LazerTrap or LazerNoThroughTrap && !Shines(trap.Object.Get<LazerAppear>()!, time, steady)) return false;
        float half = HALF + Care * wrong;
        return place.X + half > box.Min.X + shift.X && place.X - half < box.Max.X + shift.X && place.Y + TALL > box.Min.Y + shift.Y && place.Y < box.Max.Y + shift.Y;
    }

    private bool Shines(LazerAppear light, float time, bool steady)
    {
        if (light.m_deactived) return false;
        if (light.m_isAlwayShow) return steady;
        (float at, float round) = Beat(light);
        if (at >= light.m_timeActive && round - at > Warned) return false;
        return (at + time + Error.X * MathF.Min(time / SURE, 1f) + round) % round < light.m_timeActive;
    }

    /// <summary>From where the bob is to where it will be.</summary>
    private Vector2 Shift(PendulumRotation swing, Vector2 bob, float time)
    {
        float widest = MathF.Abs(swing.m_angle), angle = m_angles.GetValueOrDefault(swing);
        int turn = m_turns.GetValueOrDefault(swing, 1);
        float part = Math.Clamp((angle * turn + widest) / (2f * widest), 0f, 1f);
        float at = (part < 0.5f ? MathF.Sqrt(2f * part) : 2f - MathF.Sqrt(2f * (1f - part))) / 2f * swing.m_time + MathF.Max(time, 0f);
        if ((int)(at / swing.m_time) % 2 == 1) turn = -turn;
        float later = turn * PendulumRotation.EaseInOutQuad(-widest, widest, at % swing.m_time / swing.m_time);
        Vector2 arm = bob - Flat(swing.Object.Position);
        (float sin, float cos) = MathF.SinCos((later - angle) * MathF.PI / 180f);
        return new Vector2(arm.X * cos - arm.Y * sin, arm.X * sin + arm.Y * cos) - arm;
    }

    private static PendulumRotation? Swing(Trap bob) => bob.Object.Parent?.Get<PendulumRotation>();

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
