using System.Numerics;

namespace Halvanes.Tests;

// What he makes of springs, scales and presses.
public sealed partial class Person
{
    private const int STUCK = 180, IDEA = 600;               // steps without a way on, and those for which he then does the right thing
    private const float ON = 3f;                             // units that count as a way on
    private const float HOUSE = 22f;                         // units to a wall at which stairs end
    private const float SHADOW = 1.5f, WARNED = 0.5f;        // units from a press's middle that are safe; seconds before it falls

    private readonly List<MassTrap> m_presses = [];
    private readonly List<SpringPlatformSkel> m_pads = [];
    private readonly List<HidenPlatformSkel> m_signs = [];
    private bool m_takesPad, m_takesStairs, m_knowsPads;
    private float m_floor;                                   // the height of the last one that he stood on
    private Vector2 m_place;                                 // where he last got on
    private int m_stays;                                     // steps since then

    /// <summary>Springs, scales, lifts and floors overhead: sooner or later everybody finds out.</summary>
    private bool HasIdea()
    {
        if (Hero.IsRealOnGround())
        {
            if (Place.Y - m_floor > HIGHEST + 1f) (m_knowsPads, m_stays) = (true, 0);    // no jump leads that high
            m_floor = Place.Y;
        }
        if (Hero.IsRealOnGround() && (Place - m_place).Length() > ON && m_stays < STUCK) (m_place, m_stays) = (Place, 0);
        if (++m_stays > STUCK + IDEA) m_stays = 0;
        return m_stays > STUCK;
    }

    /// <summary>There is a floor between them.</summary>
    private bool IsUpstairs(Enemy foe)
    {
        float up = foe.Object.Position.Y - Place.Y;
        return up > SAME_HEIGHT && !foe.IsEnemyFly() && Sees(Place + Vector2.UnitY, Vector2.UnitY, up - 1f, out RayHit ceiling) && ceiling.Box.Object.Tag == "";
    }

    private bool HasCeiling() => Sees(Place + Vector2.UnitY, Vector2.UnitY, SAME_HEIGHT + HIGHEST, out RayHit ceiling) && ceiling.Box.Object.Tag == "";

    /// <summary>In a house nobody knows where the way goes on: the coins do.</summary>
    private static float? FindCoin(Level level)
    {
        float? nearest = null;
        foreach (Pickup item in level.m_activeListItem)
        {
            Vector2 way = Flat(item.Object.Position) - Place;
            if (item.m_type == Pickup.TYPE.Coin && !item.m_scecetItem && item.CanEat() && MathF.Abs(way.Y) < 1f && MathF.Abs(way.X) > TOUCH && IsInPicture(item.Object) && !(MathF.Abs(way.X) >= MathF.Abs(nearest ?? float.MaxValue))) nearest = way.X;
        }
        return nearest;
    }

    /// <summary>The way to a heart that has jumped out of its box. Only whoever is hurt cares.</summary>
    private float? FindHeart(Level level)
    {
        if (Hero.IsHealthFull()) return null;
        foreach (Pickup item in level.m_activeListItem)
        {
            Vector2 way = Flat(item.Object.Position) - Place;
            if (item.IsHealthPickup() && MathF.Abs(way.Y) < 1f && MathF.Abs(way.X) is > TOUCH and < WIDEST && IsInPicture(item.Object) && !HurtsAt(way.X, MathF.Sign(way.X))) return way.X;
        }
        return null;
    }

    /// <summary>Here is a spring, and they are all upstairs, or the way is.</summary>
    private bool TakesPad(Level level)
    {
        if (!Hero.IsRealOnGround()) return m_takesPad;
        m_pads.Clear();
        game.World.FindAll(m_pads);
        if (m_knowsPads && IsWall(WIDEST) && Sees(Place + new Vector2(0f, HIGHEST), Vector2.UnitX, WIDEST, out _)
            && m_pads.Exists(pad => Flat(pad.Object.Position) - Place is { X: > -1f and < WIDEST, Y: > -1f and < 1f })) return m_takesPad = !level.m_activeList.Exists(IsOnHisFloor);
        return m_takesPad = m_pads.Exists(pad => IsInPicture(pad.Object) && MathF.Abs(pad.Object.Position.Y - Place.Y) < 1f)
            && (HasCeiling() || level.m_activeList.Exists(IsUpstairs)) && !level.m_activeList.Exists(IsOnHisFloor);
    }

    private static bool IsOnHisFloor(Enemy foe) => IsInPicture(foe.Object) && MathF.Abs(foe.Object.Position.Y - Place.Y) < SAME_HEIGHT;

    /// <summary>The way ends at a high wall, and floors that come and go lead up to it.</summary>
    private bool TakesStairs()
    {
        if (!Hero.IsRealOnGround()) return m_takesStairs;
        m_signs.Clear();
        game.World.FindAll(m_signs);
        return m_takesStairs = m_signs.Exists(sign => IsInPicture(sign.Object) && sign.Object.Position.Y > Place.Y + 2f)
            && Sees(Place + new Vector2(0f, 0.3f), Vector2.UnitX, HOUSE, out _)
            && (Hero.GetController().collisions.GroundBox?.Object.Get<HidenPlatformSkel>() is not null || Sees(Place + new Vector2(0f, HIGHEST), Vector2.UnitX, HOUSE, out _));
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
}
