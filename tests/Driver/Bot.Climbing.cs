using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Up and down: by springs, branches, boxes and presses.</summary>
public partial class Bot
{
    private const float JUMP = 4.6f, JUMP_HEIGHT = 3.5f;     // units
    private const float SPRING = 6f;                         // units to the side in which he looks for a way up
    private const float STOREY = 4f, HOUSE = 36f;            // units up to somebody upstairs; from one end of a floor to its other one
    private const int TUNNEL = 90;                           // steps that he tries an end of it, and on the way back
    private const int THROWN = 1200;                         // steps after which he may need the same pad again

    private readonly List<SpringPlatformSkel> m_springs = [];
    private readonly List<TiledInfo> m_branches = [];
    private readonly List<BrokenPlatform> m_bags = [];
    private readonly List<PlatformController> m_lifts = [];

    private readonly Dictionary<SpringPlatformSkel, int> m_pads = [];    // that have thrown him up, and in which step
    private SpringPlatformSkel? m_pad;                       // to which he goes
    private TiledInfo? m_branch;                             // on to which he jumps
    private Bullet? m_box;                                   // the same
    private int m_above;                                     // steps that he has been over somebody
    private int m_off, m_stuck, m_back;                      // the side on which he leaves his floor; steps at a wall without a way up, and on the way back from it
    private bool m_climbs;                                   // from branch to branch
    private float m_floor;                                   // on which he last stood

    /// <summary>In a house, the next pad of his own floor: whoever lives upstairs is reached by it, and so is the way on.</summary>
    private SpringPlatformSkel? NextPad()
    {
        foreach (SpringPlatformSkel pad in Find(m_springs))
        {
            Vector3 place = pad.Object.Position;
            if (MathF.Abs(place.X - Place.X) >= 1f || Place.Y - place.Y <= STOREY) continue;
            m_pads[pad] = m_steps;    // it has thrown him up
            if (m_pad == pad) m_pad = null;
        }
        if (!Hero.IsRealOnGround()) return m_pad;    // he keeps to it in the air
        if (m_pad is not null && IsNext(m_pad)) return m_pad;
        return m_pad = HasCeiling() ? m_springs.Find(IsNext) : null;

        bool IsNext(SpringPlatformSkel pad) => m_steps - m_pads.GetValueOrDefault(pad, -THROWN) >= THROWN && MathF.Abs(pad.Object.Position.Y - Place.Y) < 0.5f && MathF.Abs(pad.Object.Position.X - Place.X) < HOUSE;
    }

    /// <summary>A jump doesn't reach its top.</summary>
    private bool IsTooHigh(int side) => IsWallAt(side, 0.3f, 5f) && IsWallAt(side, JUMP_HEIGHT, 5f);

    /// <summary>By a spring, or from branch to branch.</summary>
    private bool Climb(int side)
    {
        foreach (SpringPlatformSkel spring in Find(m_springs))
        {
            float way = spring.Object.Position.X - Place.X, height = Place.Y - spring.Object.Position.Y;
            if (MathF.Abs(way) > SPRING || height is < -1f or > 8f) continue;
            bool ground = Hero.IsRealOnGround();
            if (height < 1.5f && HasBag(spring))
            {
                int toBag = MathF.Abs(way) < 0.3f ? 0 : MathF.Sign(way);
                if (Level.I!.m_shootHandler.m_activedList.Count > 0) Want(-1, false, false, false);    // what was meant for him opens it
                else Want(toBag, ground && toBag != 0 && IsWall(toBag), false, false);
                return true;
            }
            if (height > 4.2f) Want(HasLedge(spring, side) || !HasLedge(spring, -side) ? side : -side, false, false, false);
            else Want(MathF.Abs(way) < 0.12f ? 0 : MathF.Sign(way), ground && MathF.Abs(way) < 0.35f, false, false);
            return true;
        }
        foreach (PlatformController lift in Find(m_lifts))
            if (MathF.Abs(lift.Object.Position.X - Place.X) < SPRING + 2f && MathF.Abs(lift.Object.Position.Y - Place.Y) < 10f) return false;    // it takes him up
        if (LastPress(side) is { } press)
        {
            Ride(press);
            return true;
        }
        bool comes = false;
        if (Hero.IsRealOnGround()) m_branch = NextBranch(ref comes);
        if (comes && m_branch is null)
        {
            Want(0, false, false, false);    // a sign that will be lit again
            return true;
        }
        if (m_branch is null)
        {
            if (ClimbBox()) return true;
            if (IsTooHigh(side) && ++m_stuck % PATIENCE == 0) m_back = 2 * PATIENCE;    // the way up begins somewhere behind him
            return false;
        }
        float aside = MiddleOf(m_branch) - Place.X;
        float edge = MathF.Abs(m_branch.GetXDistanceFrom(Place.X));
        int to = MathF.Abs(aside) < 0.4f ? 0 : MathF.Sign(aside);
        bool stands = Hero.IsRealOnGround(), ends = to != 0 && !Sees(Place + new Vector2(to * EDGE, 0.5f), -Vector2.UnitY, 1.2f, out _);
        m_waited = stands ? m_waited + 1 : 0;
        m_climbs = true;
        bool waits = stands && to != 0 && m_waited < PATIENCE && IsMachineReady(to);
        Want(waits ? 0 : to, stands && !waits && (edge < 1.3f || ends), false, false);
        return true;
    }

    /// <summary>To somebody right below: a sign lets him down, any other floor he leaves at its end.</summary>
    private bool GoDown(Enemy? foe, SceneObject? floor, int side)
    {
        if (floor is not null)
        {
            bool isBelow = foe is not null && Way(foe).Y < -SAME_HEIGHT && (m_off != 0 || MathF.Abs(Way(foe).X) < SPRING);
            m_above = isBelow ? m_above + 1 : 0;
            isBelow &= floor.Tag == GameDef.TAG_THROUGH || m_above > PATIENCE;    // under a roof
            m_off = !isBelow ? 0 : m_off != 0 ? m_off : side;
        }
        if (m_off == 0) return false;
        bool waits = floor?.Get<HidenPlatformSkel>() is not null;
        Want(waits ? 0 : m_off, !waits && floor is not null && IsWall(m_off), false, false);
        return true;
    }

    private bool HasCeiling() => Sees(Place + Vector2.UnitY, Vector2.UnitY, STOREY, out RayHit ceiling) && ceiling.Box.Object.Tag == "";

    /// <summary>The one at the wall, but none below his floor.</summary>
    private MassTrap? LastPress(int side)
    {
        const float BACK = 1.65f;    // units from its place up to where he stands on it
        MassTrap? last = null;
        foreach (MassTrap press in Find(m_presses))
            if (MathF.Abs(press.Object.Position.X - Place.X) < SPRING && press.Object.Position.Y > m_floor - BACK && press.Object.Position.Y - Place.Y < SPRING && (last is null || (press.Object.Position.X - last.Object.Position.X) * side > 0f)) last = press;
        return last;
    }

    /// <summary>He waits beside it, jumps on its back when it has landed, and lets it lift him.</summary>
    private void Ride(MassTrap press)
    {
        const float BESIDE = 1.8f;    // units from its middle
        float way = press.Object.Position.X - Place.X, aside = way - MathF.Sign(way) * BESIDE;
        bool ground = Hero.IsRealOnGround(), rides = ground && Hero.GetController().collisions.GroundBox?.Object == press.Object;
        bool rests = press.Object.Get<MoveFollowWaypoints>() is { IsFalling: false, IsMoving: false };
        if (rides) Want(0, false, false, false);
        else if (!ground) Want(MathF.Abs(way) < 0.3f ? 0 : MathF.Sign(way), false, false, false);
        else if (MathF.Abs(aside) > 0.2f) Want(MathF.Sign(aside), false, false, false);
        else Want(rests ? MathF.Sign(way) : 0, rests, false, false);
    }

    /// <summary>On to a box that was thrown at him. He lets it miss first.</summary>
    private bool ClimbBox()
    {
        List<Bullet> boxes = Level.I!.m_shootHandler.m_boxBulletList;
        m_box ??= boxes.Find(box => !box.GetController2D().Enabled && Way(box) is { Y: > 0f and < 2f, X: > -5f and < 5f });
        if (m_box is null)
        {
            bool falls = boxes.Exists(box => box.GetController2D().Enabled && MathF.Abs(Way(box).X) < 1.2f);
            if (falls) Want(-1, false, false, false);
            return falls;
        }
        float aside = Way(m_box).X;
        Want(MathF.Abs(aside) < 0.2f ? 0 : MathF.Sign(aside), Hero.IsRealOnGround(), false, false);
        return true;
    }

    /// <summary>Something lies on it that only a shot takes away.</summary>
    private bool HasBag(SpringPlatformSkel spring) =>
        Find(m_bags).Exists(bag => bag.Object.IsOn && MathF.Abs(bag.Object.Position.X - spring.Object.Position.X) < 1f && MathF.Abs(bag.Object.Position.Y - spring.Object.Position.Y) < 1f);

    private bool HasLedge(SpringPlatformSkel pad, int side) =>
        Sees(new Vector2(pad.Object.Position.X + side * 3.2f, pad.Object.Position.Y + 6f), -Vector2.UnitY, 1.5f, out RayHit ledge) && ledge.Distance > 0f;

    /// <summary>The wall ahead has a door further down.</summary>
    private bool IsWayBelow(int side)
    {
        for (float down = 2f; down < HOUSE / 2f; down += 1f)
        {
            if (!Sees(Place - new Vector2(0f, down), new Vector2(side, 0f), 10f, out _)) return true;
            if (Sees(Place - new Vector2(0f, down), -Vector2.UnitY, 1f, out RayHit floor) && floor.Box.Object.Tag == "") return false;    // below lies only earth
        }
        return false;
    }

    /// <summary>The highest that a jump from here reaches.</summary>
    private TiledInfo? NextBranch(ref bool comes)
    {
        bool isSafe = Hero.GetController().collisions.GroundBox?.Object.Get<HidenPlatformSkel>() is null;
        TiledInfo? next = null;
        foreach (TiledInfo branch in Find(m_branches))
        {
            float height = branch.GetTopPos().Y - Place.Y;
            if (branch.Object.Tag != GameDef.TAG_THROUGH || !branch.Object.IsOn || height is < 1f or > JUMP_HEIGHT || MathF.Abs(MiddleOf(branch) - Place.X) > SPRING) continue;
            if (branch.Object.Get<HidenPlatformSkel>() is { } sign && sign.TimeLeft < (isSafe ? 1f : 0.3f))
            {
                comes = true;
                continue;
            }
            if (next is null || Worth(branch) > Worth(next)) next = branch;
        }
        return next;
    }

    /// <summary>Height first, then closeness.</summary>
    private float Worth(TiledInfo branch) => 10f * branch.GetTopPos().Y - MathF.Abs(MiddleOf(branch) - Place.X);

    private static float MiddleOf(TiledInfo branch) => (branch.GetLimitLeftPos().X + branch.GetLimitRightPos().X) / 2f;

    /// <summary>It hurts only from below, and lifts him.</summary>
    private bool IsOnPress() => Sees(Place + new Vector2(0f, 0.5f), -Vector2.UnitY, DEEPEST, out RayHit floor) && floor.Box.Object.Get<MassTrap>() is not null;
}
