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
    private const float JUMP = 4.6f, JUMP_HEIGHT = 3.5f;     // units
    private const float SPRING = 6f;                         // units to the side in which he looks for a way up
    private const float STOREY = 4f, HOUSE = 36f;            // units up to somebody upstairs; from one end of a floor to its other one
    private const float EDGE = 0.5f;                         // units ahead where his floor may end
    private const int TUNNEL = 90;                           // steps that he tries an end of it, and on the way back
    private const float BOSS_REACH = 2.4f;                   // units from his middle in which a blow meets him
    private const int VAIN = 150, OVER = 40;                 // steps of blows without effect, and of the way over him

    private const int SECOND_LIFE = 40;                      // coins; who saves them pays no more
    private const int THROWN = 1200;                         // steps after which he may need the same pad again
    private const int STUCK = 360, BACK_AGAIN = 90;          // steps at one place, and of the way back
    private const float HERE = 2.5f;                         // units round him that are one place

    private readonly List<StormTrap> m_storms = [];
    private readonly List<LazerAppear> m_lights = [];
    private readonly List<MassTrap> m_presses = [];
    private readonly List<SpringPlatformSkel> m_springs = [];
    private readonly List<TiledInfo> m_branches = [];
    private readonly List<BrokenPlatform> m_bags = [];
    private readonly List<PlatformController> m_lifts = [];

    private readonly Dictionary<SpringPlatformSkel, int> m_pads = [];    // that have thrown him up, and in which step
    private SpringPlatformSkel? m_pad;                       // to which he goes

    private int m_steps;
    private int m_waited;                                    // steps since he last moved on
    private TiledInfo? m_branch;                             // on to which he jumps
    private Bullet? m_box;                                   // the same
    private int m_off, m_stuck, m_back;                      // the side on which he leaves his floor; steps at a wall without a way up, and on the way back from it
    private bool m_climbs;                                   // from branch to branch
    private Enemy? m_foe;                                    // whom he strikes
    private float m_health;                                  // of his
    private Enemy? m_safe;                                   // whom he went over last
    private int m_strikes, m_over;                           // steps without any effect; the side on which he goes over him
    private float m_place;                                   // round which he has been
    private int m_since;                                     // for so many steps
    private float m_floor;                                   // on which he last stood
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
        string? chosen = UIHandler.I?.ActivedMenus switch
        {
            [UIMapPlayPopup { m_panelContinue.IsActive: true }, ..] when !UserStorageHandler.Instance.CanBuyByCoins(GameCfg.I!.m_shopCfgs.m_items[0].m_amount) => "ResetButton",    // takes down the flag from which he can't pay to go on
            [UIMessageBox, ..] => "SecondaryButton",    // he means it
            _ => null,
        };
        if (chosen is not null) game.World.Input.Chosen = game.World.Find(chosen)?.Get<Button>();    // with the arrow keys: Enter alone would do something else
        Hold(Key.Enter, !leaves && m_steps % READ == 0);
        Hold(Key.Escape, leaves && m_steps % READ == 0);
    }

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
        if (TutorialManager.Instance.IsShowing())
        {
            Want(0, false, beat, false);    // he has read it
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
        if (foe is null && game.Find<BossEntity>() is { m_isStartIntro: true } boss && boss.Object.IsOn && !boss.IsDead() && !level.IsMeetBoss() && MathF.Abs(boss.Object.Position.X - Place.X) < 24f)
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

    /// <summary>A lesson asks for one button.</summary>
    private void Follow(UIHud hud, EventButton asked, bool beat) =>
        Want(!beat ? 0 : asked == hud.MoveRightButton ? 1 : asked == hud.MoveLeftButton ? -1 : 0, beat && asked == hud.JumpButton, beat && asked == hud.AttackButton, beat && asked == hud.PickupButton);

    /// <summary>Whoever is in the picture and must be fought. Nothing hurts a Black Hat: from him one runs.</summary>
    private Enemy? Nearest(Level level)
    {
        Enemy? nearest = null;
        foreach (Enemy enemy in level.m_activeList)
        {
            if (enemy.IsDeath() || enemy is BlackHatHackerEnemy || !enemy.Object.IsActive || (enemy.IsDontNeedToKill() && !FightsAll) || CameraFollow.I!.IsOutSideScreen(enemy.Object.Position, 0f)) continue;
            if (m_isChased && Way(enemy).X < -REACH) continue;
            if (IsUpstairs(enemy)) continue;
            if (nearest is null || Way(enemy).LengthSquared() < Way(nearest).LengthSquared()) nearest = enemy;
        }
        return nearest;
    }

    /// <summary>No jump gets there, but a pad does.</summary>
    private bool IsUpstairs(Enemy enemy) => enemy.Object.Position.Y - (Place.Y > m_floor + STOREY ? Place.Y : m_floor) > STOREY && !enemy.IsEnemyFly() && NextPad() is not null;

    /// <summary>In a house, the next pad of his own floor: whoever lives upstairs is reached by it, and so is the way on.</summary>
    private SpringPlatformSkel? NextPad()
    {
        foreach (SpringPlatformSkel pad in Find(m_springs))
        {
            Vector3 place = pad.Object.Position;
            if (MathF.Abs(place.X - Place.X) < 1f && Place.Y - place.Y > STOREY) m_pads[pad] = m_steps;    // it has thrown him up
        }
        if (!Hero.IsRealOnGround()) return m_pad;    // he keeps to it in the air
        if (m_pad is not null && IsNext(m_pad)) return m_pad;
        return m_pad = HasCeiling() ? m_springs.Find(IsNext) : null;

        bool IsNext(SpringPlatformSkel pad) => m_steps - m_pads.GetValueOrDefault(pad, -THROWN) >= THROWN && MathF.Abs(pad.Object.Position.Y - Place.Y) < 0.5f && MathF.Abs(pad.Object.Position.X - Place.X) < HOUSE;
    }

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
        float on = light.m_timeActive, change = light.m_timeTransite, round = on + light.m_timeFade + 2f * change;
        float at = light.m_timeCount + light.m_state switch
        {
            LazerAppear.LazerState.Active => 0f,
            LazerAppear.LazerState.Hide => on + change,
            _ => light.m_isActive ? on : round - change,
        };
        return (at + (way - HALF) / SPEED) % round < on || (at + (way + HALF) / SPEED) % round < on;
    }

    private bool IsAhead(SceneObject thing, int side) => (thing.Position.X - Place.X) * side is > 0.9f and < WAY + 1f && MathF.Abs(thing.Position.Y - Place.Y) < 6f;

    /// <summary>Somewhere a jump from here ends on a floor.</summary>
    private bool CanLand(int side)
    {
        for (float way = 1.2f; way < JUMP; way += 0.4f)
            if (Sees(Place + new Vector2(side * way, JUMP_HEIGHT), -Vector2.UnitY, JUMP_HEIGHT + 2.5f, out RayHit floor) && !IsTrap(floor)) return true;
        return false;
    }

    /// <summary>A jump doesn't reach its top.</summary>
    private bool IsTooHigh(int side) => IsWallAt(side, 0.3f, 5f) && IsWallAt(side, JUMP_HEIGHT, 5f);

    private bool IsWallAt(int side, float height, float length) => Sees(Place + new Vector2(0f, height), new Vector2(side, 0f), length, out RayHit wall) && wall.Box.Object.Tag == "";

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
            bool isBelow = foe is not null && floor.Tag == GameDef.TAG_THROUGH && Way(foe).Y < -SAME_HEIGHT && (m_off != 0 || MathF.Abs(Way(foe).X) < SPRING);
            m_off = !isBelow ? 0 : m_off != 0 ? m_off : side;
        }
        if (m_off == 0) return false;
        bool waits = floor?.Get<HidenPlatformSkel>() is not null;
        Want(waits ? 0 : m_off, !waits && floor is not null && IsWall(m_off), false, false);
        return true;
    }

    private bool HasCeiling() => Sees(Place + Vector2.UnitY, Vector2.UnitY, STOREY, out RayHit ceiling) && ceiling.Box.Object.Tag == "";

    /// <summary>The one at the wall.</summary>
    private MassTrap? LastPress(int side)
    {
        MassTrap? last = null;
        foreach (MassTrap press in Find(m_presses))
            if (MathF.Abs(press.Object.Position.X - Place.X) < SPRING && MathF.Abs(press.Object.Position.Y - Place.Y) < SPRING && (last is null || (press.Object.Position.X - last.Object.Position.X) * side > 0f)) last = press;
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
            if (!Sees(Place - new Vector2(0f, down), new Vector2(side, 0f), 10f, out _)) return true;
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

    /// <summary>It hurts only from below, and lifts him.</summary>
    private bool IsOnPress() => Sees(Place + new Vector2(0f, 0.5f), -Vector2.UnitY, DEEPEST, out RayHit floor) && floor.Box.Object.Get<MassTrap>() is not null;

    private bool Sees(Vector2 from, Vector2 way, float length, out RayHit hit) =>
        game.World.Physics.Ray(from, way, length, Hero.Object.Get<Controller2D>()!.m_collisionMask, out hit, Hero.Object.Get<BoxCollider>());

    private void Want(int side, bool jump, bool strike, bool skill)
    {
        if (side != 0 && m_trick == 0 && IsLightAhead(side))
        {
            Dash(side);
            return;
        }
        if (Minds is not null && m_trick == 0 && Level.I is not null) (side, jump) = Minds(side, jump);
        m_side = side;
        Hold(Key.Left, side < 0);
        Hold(Key.Right, side > 0);
        Hold(Key.Up, jump && !game.World.Input.IsDown(Key.Up));    // pressed anew if it was missed
        Hold(Key.Space, strike);
        Hold(Key.Down, skill || m_shoots);
    }

    private void Hold(Key key, bool down)
    {
        if (down) game.Hold(key);
        else game.Release(key);
    }
}
