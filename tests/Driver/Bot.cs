using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Plays a level with keys alone, like somebody who looks at the picture: fights who is near, jumps over what hurts or stands in the way, and goes on.</summary>
public sealed partial class Bot(HeadlessGame game)
{
    private const float REACH = 1.5f, SAME_HEIGHT = 1.6f;    // units around him in which he strikes
    private const float LOOK_AHEAD = 0.9f;                   // units from his middle
    private const float CLOSE = 0.2f;                        // units in which somebody is neither left nor right of him
    private const float WAIT = 5f;                           // units to the side of somebody in the air
    private const float DEEPEST = 5f;                        // units that he drops without fear
    private const int TAP = 8;                               // steps between two blows

    private const int READ = 40;                             // steps that a page gets

    private const int PATIENCE = 240;                        // steps that he waits for a light, a press or a floor
    private const float WAY = 2.4f;                          // units that he covers in the moment that a machine needs
    private const float EDGE = 0.5f;                         // units ahead where his floor may end

    private const int SECOND_LIFE = 40;                      // coins; who saves them pays no more
    private const int STUCK = 360, BACK_AGAIN = 90;          // steps at one place, and of the way back
    private const float HERE = 2.5f;                         // units round him that are one place

    private readonly List<StormTrap> m_storms = [];
    private readonly List<LazerAppear> m_lights = [];
    private readonly List<MassTrap> m_presses = [];

    private int m_steps;
    private int m_waited;                                    // steps since he last moved on
    private float m_place;                                   // round which he has been
    private int m_since;                                     // for so many steps
    private int m_side;                                      // -1: he runs to the left
    private bool m_isChased;                                 // no way back

    /// <summary>Has the last word on where he runs and whether he jumps.</summary>
    public Func<int, bool, (int Side, bool Jump)>? Minds { get; set; }

    /// <summary>Also who may stay: guards of secret rooms.</summary>
    public bool FightsAll { get; set; }

    private static Player Hero => Player.I!;
    private Vector2 Place => new(Hero.Object.Position.X, Hero.Object.Position.Y);

    /// <summary>One step of the game, with the keys as he wants them.</summary>
    public void Step()
    {
        m_steps++;
        if (Level.I is { } level && !level.IsFinshed()) Act(level);
        else Answer();
        game.Step();
    }

    public void Release()
    {
        m_shoots = false;
        Hold(Key.Enter, false);    // else the next press of whoever plays on is none
        Hold(Key.R, false);
        Hold(Key.Escape, false);
        Want(0, false, false, false);
    }

    /// <summary>On a page: what most players want next.</summary>
    private void Answer()
    {
        Release();
        bool leaves = UIHandler.I?.ActivedMenus switch
        {
            [UIUpgradePage or UIShopPage or UIComboPreviewPage, ..] => true,    // he has come to play
            [UIRevivePage page, ..] => !UserStorageHandler.Instance.CanBuyByCoins((int)page.m_reviveItem.m_price) || (Collects && page.m_reviveItem.m_price > SECOND_LIFE),
            _ => false,
        };
        if (UIHandler.I?.ActivedMenus is [UIMessageBox, ..]) game.World.Input.Chosen = game.World.Find("SecondaryButton")?.Get<Button>();    // he means it; Enter alone would do something else
        Hold(UIHandler.I?.ActivedMenus is [UIRevivePage, ..] ? Key.R : Key.Enter, !leaves && m_steps % READ == 0);
        Hold(Key.Escape, leaves && m_steps % READ == 0);
    }

    /// <summary>The narrator's words stay until they are tried: he has read them, and goes on.</summary>
    private static bool IsLeftToTry() => UITutorialPage.instance is { IsRead: true } page && page.m_ash_Skel.Object.IsOn && !page.m_nextKey.IsActive;

    private void Act(Level level)
    {
        bool beat = m_steps % TAP == 0;
        m_isChased = level.m_activeList.Exists(static foe => foe is BlackHatHackerEnemy && foe.Object.IsOn) || Find(m_storms).Exists(static storm => storm.m_state == StormTrap.State.Started);
        if (Hero.IsRealOnGround()) (m_branch, m_box, m_floor) = (null, null, Place.Y);
        if (TutorialManager.Instance.m_currButton is { } asked && level.m_hud.IsEnabled())
        {
            Follow(level.m_hud, asked, beat);
            return;
        }
        if (game.HasOnlyThumbs) game.Release(Key.Enter);
        if (TutorialManager.Instance.IsShowing() && !IsLeftToTry())
        {
            Want(0, false, beat && !game.HasOnlyThumbs, false);    // he has read it
            if (game.HasOnlyThumbs) Hold(Key.Enter, beat);
            return;
        }
        if (Hero.m_skelHanlder.IsInHoldState())
        {
            Want(0, false, m_steps % 4 < 2, false);    // shakes him off
            return;
        }
        if (GoOnWithTrick()) return;
        if (m_side != 0 && Hurts(0f))    // no place to turn, but before a high wall
        {
            Want(IsWallAt(m_side, 0.3f, LOOK_AHEAD) && IsWallAt(m_side, JUMP_HEIGHT, LOOK_AHEAD) && !IsOnPress() ? -m_side : m_side, Hero.IsRealOnGround() || Hero.IsOnGround(), false, false);
            return;
        }
        Enemy? foe = Nearest(level);
        m_shoots = foe is not null && IsInRange(foe);
        if (foe is not null && (LeaveLight(foe) || HighKick(foe))) return;
        if (foe is not null && IsInVain(foe))
        {
            if (!foe.IsBigEnemy() && Hero.IsRealOnGround() && MathF.Abs(Way(foe).X) < REACH && Way(foe).X * m_over > 0f)
            {
                Dash(m_over);
                return;
            }
            Want(m_over, Hero.IsRealOnGround(), false, false);    // over him, to where his shield isn't
            return;
        }
        if (foe is not null && Way(foe) is var way && MathF.Abs(way.X) < REACH && MathF.Abs(way.Y) < SAME_HEIGHT)
        {
            bool turned = way.X * Hero.GetDirection() < -CLOSE;
            Want(turned ? MathF.Sign(way.X) : 0, false, beat && !turned, false);
            return;
        }
        if (foe is { } high && high.IsEnemyFly() && MathF.Abs(Way(high).X) < WAIT && m_steps / PATIENCE % 3 != 0)
        {
            Want(0, false, false, false);    // it comes down to him; now and then he goes to it
            return;
        }
        if (foe is { } above && Way(above) is { Y: >= SAME_HEIGHT and < 4.5f } up && MathF.Abs(up.X) < 1.2f && Hero.IsRealOnGround())
        {
            Want(0, true, false, false);
            return;
        }
        if (foe is null && game.Find<BossEntity>() is { Phase: BossPhase.Fights } boss && boss.Object.IsOn && MathF.Abs(boss.Object.Position.X - Place.X) < 24f)
        {
            Fight(boss, beat);
            return;
        }
        if (Collects && foe is null && Collect(level, beat)) return;
        SpringPlatformSkel? pad = foe is null ? NextPad() : null;
        float goal = foe is not null ? foe.Object.Position.X : pad is not null ? pad.Object.Position.X : level.m_gateServer.IsOpened() && level.m_LevelPlatform.m_outroMarker is { } home ? home.Object.Position.X
            : !m_isChased && level.m_indicator?.GetCurrTarget() is { } lost ? lost.Position.X : float.MaxValue;    // the arrow knows who is left
        int side = goal < Place.X ? -1 : 1;
        if (IsStuck())
        {
            int away = m_since / STUCK % 2 == 0 ? side : -side;
            Want(away, Hero.IsRealOnGround() && (IsWall(away) || Hurts(away * LOOK_AHEAD)), false, false);
            return;
        }
        SceneObject? floor = Hero.IsRealOnGround() ? Hero.GetController().collisions.GroundBox?.Object : null;
        if (GoDown(foe, floor, side)) return;
        if (m_back > 0 && m_back-- > 0) side = -side;
        if (IsTooHigh(side) && (floor?.Get<PlatformTrap>() is not null || (floor?.Get<HidenPlatformSkel>() is not null && IsWayBelow(side))))
        {
            m_climbs = false;
            Want(0, false, false, false);    // it takes him down
            return;
        }
        m_climbs |= floor?.Get<HidenPlatformSkel>() is not null && IsWallAt(side, 0.3f, HOUSE / 2f) && IsWallAt(side, JUMP_HEIGHT, HOUSE / 2f) && !IsWayBelow(side);    // signs are stairs
        m_climbs &= floor is null || floor.Tag == GameDef.TAG_THROUGH;
        if ((m_branch is not null || m_box is not null || m_climbs || IsTooHigh(side) || MathF.Abs(goal - Place.X) < (pad is null ? 0f : SPRING)) && Climb(side)) return;
        bool ground = Hero.IsRealOnGround(), hurts = Hurts(side * LOOK_AHEAD);
        if (ground && m_waited < PATIENCE && (IsMachineReady(side) || (hurts && !CanLand(side))))
        {
            m_waited++;
            Want(0, false, false, false);
            return;
        }
        if (!ground) m_waited = 0;
        if (foe is null && IsWall(side) && HasCeiling() && ++m_stuck % TUNNEL == 0) m_back = TUNNEL;    // no way out at this end
        bool edge = !Sees(Place + new Vector2(side * EDGE, 0.5f), -Vector2.UnitY, 1.2f, out _) && IsWallAt(side, 0.3f, 3f);    // from a branch on to a wall
        Want(side, ground && (IsWall(side) || hurts || edge), false, false);
    }

    /// <summary>He has been here for some seconds: back a little, then he tries again.</summary>
    private bool IsStuck()
    {
        if (MathF.Abs(Place.X - m_place) > HERE) (m_place, m_since) = (Place.X, 0);
        int patience = Find(m_lifts).Exists(IsHere) || Find(m_springs).Exists(IsHere) ? 3 * STUCK : STUCK;
        return ++m_since > patience && m_since % STUCK < BACK_AGAIN;

        bool IsHere(Component thing) => MathF.Abs(thing.Object.Position.X - Place.X) < SPRING;
    }

    /// <summary>A lesson asks for one button.</summary>
    private void Follow(UIHud hud, EventButton asked, bool beat) =>
        Want(!beat ? 0 : asked == hud.MoveRightButton ? 1 : asked == hud.MoveLeftButton ? -1 : 0, beat && asked == hud.JumpButton, beat && asked == hud.AttackButton, beat && asked == hud.PickupButton);

    private Vector2 Way(Component enemy) => new Vector2(enemy.Object.Position.X, enemy.Object.Position.Y) - Place;

    /// <summary>Light that is on or about to be, or a press that falls.</summary>
    private bool IsMachineReady(int side)
    {
        foreach (LazerAppear light in Find(m_lights))
            if (!light.m_isAlwayShow && Shines(light, side)) return true;
        return IsPressReady(side);
    }

    public bool IsPressReady(int side)
    {
        foreach (MassTrap press in Find(m_presses))
            if (IsAhead(press.Object, side) && press.Object.Get<MoveFollowWaypoints>() is { IsFalling: true } path && (path.IsMoving || path.TimeToMove < 0.6f)) return true;
        return false;
    }

    /// <summary>When he would come through it: he knows its beat.</summary>
    private bool Shines(LazerAppear light, int side)
    {
        const float SPEED = 6f, NEAR = 0.9f, FAR = 5.5f, HALF = 0.8f;    // units a second, units
        Bounds place = light.Object.Get<BoxCollider>()!.Bounds;
        float way = ((place.Min.X + place.Max.X) / 2f - Place.X) * side;
        if (way is < NEAR or > FAR || Place.Y < place.Min.Y - 1f || Place.Y > place.Max.Y) return false;
        (float at, float round) = Foresight.Beat(light);
        return (at + (way - HALF) / SPEED) % round < light.m_timeActive || (at + (way + HALF) / SPEED) % round < light.m_timeActive;
    }

    private bool IsAhead(SceneObject thing, int side) => (thing.Position.X - Place.X) * side is > 0.9f and < WAY + 1f && MathF.Abs(thing.Position.Y - Place.Y) < 6f;

    /// <summary>Somewhere a jump from here ends on a floor.</summary>
    private bool CanLand(int side)
    {
        for (float way = 1.2f; way < JUMP; way += 0.4f)
            if (Sees(Place + new Vector2(side * way, JUMP_HEIGHT), -Vector2.UnitY, JUMP_HEIGHT + 2.5f, out RayHit floor) && !IsTrap(floor)) return true;
        return false;
    }

    private bool IsWallAt(int side, float height, float length) => Sees(Place + new Vector2(0f, height), new Vector2(side, 0f), length, out RayHit wall) && wall.Box.Object.Tag == "";

    private List<T> Find<T>(List<T> found) where T : class
    {
        found.Clear();
        game.World.FindAll(found);
        return found;
    }

    private static bool IsTrap(in RayHit floor) => floor.Box.Object.Get<Trap>() is { } trap && trap is not PlatformTrap;

    private bool IsWall(int side) => Sees(Place + new Vector2(0f, 0.3f), new Vector2(side, 0f), LOOK_AHEAD, out _);

    /// <summary>Thorns, or nothing to stand on.</summary>
    private bool Hurts(float away) =>
        !Sees(Place + new Vector2(away, 0.5f), -Vector2.UnitY, DEEPEST, out RayHit floor) || IsTrap(floor);

    private bool Sees(Vector2 from, Vector2 way, float length, out RayHit hit) =>
        game.World.Physics.Ray(from, way, length, Hero.Object.Get<Controller2D>()!.m_collisionMask, out hit, Hero.Object.Get<BoxCollider>());

    private void Want(int side, bool jump, bool strike, bool skill)
    {
        if (side != 0 && m_trick == 0 && IsLightAhead(side))
        {
            Dash(side);
            return;
        }
        if (m_trick == 0 && Level.I is not null && Player.I is not null) (side, jump) = PassCage(side, jump);
        if (Minds is not null && m_trick == 0 && Level.I is not null) (side, jump) = Minds(side, jump);
        m_side = side;
        Hold(Key.Left, side < 0);
        Hold(Key.Right, side > 0);
        Hold(Key.Up, jump && !game.IsHeld(Key.Up));    // pressed anew if it was missed
        Hold(Key.Space, strike);
        Hold(Key.Down, skill || m_shoots);
    }

    private void Hold(Key key, bool down)
    {
        if (down) game.Hold(key);
        else game.Release(key);
    }
}
