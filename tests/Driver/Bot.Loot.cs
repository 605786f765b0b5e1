using System.Numerics;

namespace Halvanes.Tests;

// What lies on the way.
public sealed partial class Bot
{
    private const float SIGHT = 6f, BACK = 4f;      // units ahead, and behind, at which something is worth a few steps
    private const float BELOW = 0.6f, ABOVE = 4.4f;  // units, seen from his feet
    private const float TOUCH_HEIGHT = 1.7f;         // so high he takes it without a jump
    private const int ENOUGH = 120;                  // steps that he spends on one thing,
    private const int PATCH_TIME = 300;              // and on all that lies within so many units
    private const float PATCH = 4f;

    private readonly Dictionary<SceneObject, int> m_wanted = [];    // steps spent on each
    private float m_lootAt;                          // where he looks round, and for how many steps already
    private int m_lootFor;

    /// <summary>Smashes boxes and takes coins, as most players do: whatever costs no risk.</summary>
    public bool Collects { get; set; }

    /// <returns>False: nothing here, or the way there is none.</returns>
    private bool Collect(Level level, bool beat)
    {
        if (MathF.Abs(Place.X - m_lootAt) > PATCH) (m_lootAt, m_lootFor) = (Place.X, 0);
        if (m_lootFor > PATCH_TIME) return false;
        SceneObject? nearest = null;
        bool isBox = false;
        foreach (Pickup item in level.m_activeListItem)
            if (item.CanEat() && IsNearer(item.Object, nearest)) nearest = item.Object;
        foreach (Box box in level.m_activeListBox)
            if (!box.m_pickup.m_scecetItem && !box.CheckBreak() && IsNearer(box.Object, nearest)) (nearest, isBox) = (box.Object, true);
        if (nearest is null) return false;
        m_lootFor++;
        m_wanted[nearest] = m_wanted.GetValueOrDefault(nearest) + 1;

        Vector2 way = Way(nearest);
        int side = MathF.Sign(way.X);
        bool ground = Hero.IsRealOnGround(), high = way.Y > TOUCH_HEIGHT;
        if (isBox && !high && MathF.Abs(way.X) < REACH)
        {
            bool turned = way.X * Hero.GetDirection() < -CLOSE;
            Want(turned ? side : 0, false, beat && !turned, false);
            return true;
        }
        if (ground && (Hurts(side * LOOK_AHEAD) || IsWall(side) || (high && FanNear(0) is not null))) return false;    // the road knows better
        Want(MathF.Abs(way.X) < CLOSE ? 0 : side, ground && high && MathF.Abs(way.X) < 1.5f, false, false);
        return true;
    }

    private bool IsNearer(SceneObject thing, SceneObject? than)
    {
        Vector2 way = Way(thing);
        return way.X > (m_isChased ? 0f : -BACK) && way.X < SIGHT && way.Y is > -BELOW and < ABOVE && m_wanted.GetValueOrDefault(thing) < ENOUGH && (than is null || way.LengthSquared() < Way(than).LengthSquared());
    }

    private Vector2 Way(SceneObject thing) => new Vector2(thing.Position.X, thing.Position.Y) - Place;
}
