using System.Numerics;

namespace Halvanes.Tests;

// Moves of several keys, which the levels teach.
public sealed partial class Bot
{
    private const int TAPS = 6, DASH = 24;                   // steps of three taps, and of the whole move
    private const float GUN_RANGE = 8f, SHOT_HEIGHT = 0.8f;        // units ahead, and up or down, at which a shot meets
    private const float TOO_HIGH = 0.9f, KICK_HEIGHT = 3.6f, KICK_WAY = 2.4f;    // units up to somebody whom no fist reaches, but a high kick
    private const float HALF_LIGHT = 1.45f, RUN_UP = 2.3f;   // units from the middle of a steady light: there it hurts, and from there a dash gets through

    private const float FAN = 1.3f;                          // units to the side of one at which a jump passes it

    internal const float CAGE = 1.7f;                        // units before a fan on the floor from which a jump gets over it
    private const float TOO_NEAR = 1f;                       // units before it from which none does

    private readonly List<FanTrap> m_fans = [];
    private int m_trick, m_trickSide;                        // steps of a dash so far
    private bool m_shoots;

    /// <summary>Three taps and a blow: through light and shields, unhurt.</summary>
    private void Dash(int side)
    {
        (m_trick, m_trickSide) = (1, side);
        GoOnWithTrick();
    }

    private bool GoOnWithTrick()
    {
        if (m_trick == 0) return false;
        int step = m_trick++;
        if (m_trick > DASH || !Hero.IsOnGround()) m_trick = 0;
        Want(step <= TAPS && step % 2 == 0 ? m_trickSide : 0, false, step == TAPS + 1, false);
        return true;
    }

    /// <summary>A weapon in his hand, and somebody before it.</summary>
    private bool IsInRange(Enemy foe) =>
        Hero.HaveActivedWeapon() && Way(foe) is var way && MathF.Abs(way.Y) < SHOT_HEIGHT && way.X * Hero.GetDirection() is > REACH and < GUN_RANGE;

    /// <summary>Up to a flyer that keeps out of his reach: a jump, and once more when he is as high as it.</summary>
    private bool HighKick(Enemy foe)
    {
        Vector2 way = Way(foe);
        if (foe is not SpaceHacker || MathF.Abs(way.X) > KICK_WAY || way.Y > KICK_HEIGHT || m_steps / PATIENCE % 3 == 0) return false;    // now and then he goes on
        bool ground = Hero.IsRealOnGround();
        if (ground && way.Y < TOO_HIGH) return false;
        if (ground && FanNear(MathF.Sign(way.X)) is { } fan)
        {
            Want(fan > 0f ? -1 : 1, false, false, false);    // first to where he can jump
            return true;
        }
        Want(MathF.Sign(way.X), ground || way.Y < SHOT_HEIGHT, false, false);
        return true;
    }

    /// <returns>The way to a fan that hangs where a jump to that side would go.</returns>
    private float? FanNear(int side)
    {
        foreach (FanTrap fan in Find(m_fans))
            if (Way(fan) is { Y: > 0f and < 5f, X: var way } && MathF.Abs(way - side * KICK_WAY / 2f) < FAN + MathF.Abs(side) * KICK_WAY / 2f) return way;
        return null;
    }

    /// <returns>Units to a fan in a cage that stands on his way.</returns>
    internal static float? CageAhead(HeadlessGame game, Vector2 place, int side) =>
        game.World.Physics.Ray(place + new Vector2(0f, 0.5f), new Vector2(side, 0f), 2f * CAGE, Hero.GetController().m_collisionMask, out RayHit hit, Hero.GetCollider())
            && hit.Box.Object.Get<FanNoThroughTrap>() is not null ? hit.Distance : null;

    /// <summary>Light as hard as a wall would stop him on his way through it: he waits until it has gone out.</summary>
    internal static bool IsRed(HeadlessGame game, Vector2 place, int side)
    {
        const float SPEED = 6f, HALF = 1f, FAR = 3.2f, EVERY = 0.05f, LATE = 0.1f;    // units a second, units, seconds
        List<LazerNoThroughTrap> lights = [];
        game.World.FindAll(lights);
        foreach (LazerNoThroughTrap trap in lights)
        {
            LazerAppear light = trap.Object.Get<LazerAppear>()!;
            float way = (light.Object.Position.X - place.X) * side, high = light.Object.Position.Y - place.Y;
            if (light.m_isAlwayShow || way is < HALF - 0.1f or > FAR || high is < 0f or > 6f) continue;
            (float at, float round) = Foresight.Beat(light);
            for (float time = (way - HALF) / SPEED; time < (way + HALF) / SPEED + LATE; time += EVERY)
                if ((at + time) % round is var then && (then < light.m_timeActive + light.m_timeTransite || then > round - light.m_timeTransite)) return true;
        }
        return false;
    }

    /// <summary>Over it, or first a step back.</summary>
    private (int Side, bool Jump) PassCage(int side, bool jump)
    {
        if (side != 0 && IsRed(game, Place, side)) return (0, false);
        if (side == 0 || !Hero.IsRealOnGround() || CageAhead(game, Place, side) is not { } cage) return (side, jump);
        return cage < TOO_NEAR ? (-side, false) : (side, cage < CAGE);
    }

    /// <summary>Nobody fights in it.</summary>
    private bool LeaveLight(Enemy foe)
    {
        if (!Hero.IsRealOnGround() || SteadyLight(HALF_LIGHT) is not { } way) return false;
        int side = MathF.Abs(Way(foe).X) < REACH ? -MathF.Sign(way) : MathF.Sign(Way(foe).X);
        Want(side == 0 ? 1 : side, false, false, false);
        return true;
    }

    private bool IsLightAhead(int side) => Hero.IsRealOnGround() && SteadyLight(RUN_UP) is { } way && way * side > HALF_LIGHT;

    /// <returns>The way to its middle, if that is near.</returns>
    private float? SteadyLight(float near)
    {
        foreach (LazerAppear light in Find(m_lights))
        {
            if (!light.m_isAlwayShow) continue;
            Bounds place = light.Object.Get<BoxCollider>()!.Bounds;
            float way = (place.Min.X + place.Max.X) / 2f - Place.X;
            if (MathF.Abs(way) < near && Place.Y > place.Min.Y - 1f && Place.Y < place.Max.Y) return way;
        }
        return null;
    }
}
