using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Plays a level with keys alone, like somebody who looks at the picture: fights who is near, jumps over what hurts or stands in the way, and goes on.</summary>
public sealed class Bot(HeadlessGame game)
{
    private const float REACH = 1.5f, SAME_HEIGHT = 1.6f;    // units around him in which he strikes
    private const float LOOK_AHEAD = 0.9f;                   // units from his middle
    private const float CLOSE = 0.2f;                        // units in which somebody is neither left nor right of him
    private const float WAIT = 5f;                           // units to the side of somebody in the air
    private const float DEEPEST = 5f;                        // units that he drops without fear
    private const int TAP = 8;                               // steps between two blows

    private const int READ = 40;                             // steps that a page gets

    private int m_steps;
    private int m_side;                                      // -1: he runs to the left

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

    public void Release() => Want(0, false, false, false);

    /// <summary>On a page: what most players want next.</summary>
    private void Answer()
    {
        Release();
        bool leaves = UIHandler.I?.ActivedMenus switch
        {
            [UIUpgradePage or UIShopPage or UIComboPreviewPage, ..] => true,    // he has come to play
            [UIRevivePage page, ..] => !UserStorageHandler.Instance.CanBuyByCoins((int)page.m_reviveItem.m_price),
            _ => false,
        };
        Hold(Key.Enter, !leaves && m_steps % READ == 0);
        Hold(Key.Escape, leaves && m_steps % READ == 0);
    }

    private void Act(Level level)
    {
        bool beat = m_steps % TAP == 0;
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
        if (m_side != 0 && Hurts(0f))    // no place to turn
        {
            Want(m_side, Hero.IsRealOnGround() || Hero.IsOnGround(), false, false);
            return;
        }
        Enemy? foe = Nearest(level);
        if (foe is not null && Way(foe) is var way && MathF.Abs(way.X) < REACH && MathF.Abs(way.Y) < SAME_HEIGHT)
        {
            bool turned = way.X * Hero.GetDirection() < -CLOSE;
            Want(turned ? MathF.Sign(way.X) : 0, false, beat && !turned, false);
            return;
        }
        if (foe is { } high && high.IsEnemyFly() && MathF.Abs(Way(high).X) < WAIT)
        {
            Want(0, false, false, false);    // it comes down to him
            return;
        }
        float goal = foe is not null ? foe.Object.Position.X : level.m_gateServer.IsOpened() && level.m_LevelPlatform.m_outroMarker is { } home ? home.Object.Position.X : float.MaxValue;
        int side = goal < Place.X ? -1 : 1;
        bool jump = Hero.IsRealOnGround() && (IsWall(side) || Hurts(side * LOOK_AHEAD));
        Want(side, jump, false, false);
    }

    /// <summary>A lesson asks for one button.</summary>
    private void Follow(UIHud hud, EventButton asked, bool beat) =>
        Want(!beat ? 0 : asked == hud.MoveRightButton ? 1 : asked == hud.MoveLeftButton ? -1 : 0, beat && asked == hud.JumpButton, beat && asked == hud.AttackButton, beat && asked == hud.PickupButton);

    /// <summary>Whoever is in the picture and must be fought.</summary>
    private Enemy? Nearest(Level level)
    {
        Enemy? nearest = null;
        foreach (Enemy enemy in level.m_activeList)
        {
            if (enemy.IsDeath() || !enemy.Object.IsActive || (enemy.IsDontNeedToKill() && !FightsAll) || CameraFollow.I!.IsOutSideScreen(enemy.Object.Position, 0f)) continue;
            if (nearest is null || Way(enemy).LengthSquared() < Way(nearest).LengthSquared()) nearest = enemy;
        }
        return nearest;
    }

    private Vector2 Way(Enemy enemy) => new Vector2(enemy.Object.Position.X, enemy.Object.Position.Y) - Place;

    private bool IsWall(int side) => Sees(Place + new Vector2(0f, 0.3f), new Vector2(side, 0f), LOOK_AHEAD, out _);

    /// <summary>Thorns, or nothing to stand on.</summary>
    private bool Hurts(float away) =>
        !Sees(Place + new Vector2(away, 0.5f), -Vector2.UnitY, DEEPEST, out RayHit floor) || floor.Box.Object.Get<Trap>() is not null;

    private bool Sees(Vector2 from, Vector2 way, float length, out RayHit hit) =>
        game.World.Physics.Ray(from, way, length, Hero.Object.Get<Controller2D>()!.m_collisionMask, out hit, Hero.Object.Get<BoxCollider>());

    private void Want(int side, bool jump, bool strike, bool skill)
    {
        m_side = side;
        Hold(Key.Left, side < 0);
        Hold(Key.Right, side > 0);
        Hold(Key.Up, jump && !game.World.Input.IsDown(Key.Up));    // pressed anew if it was missed
        Hold(Key.Space, strike);
        Hold(Key.Down, skill);
    }

    private void Hold(Key key, bool down)
    {
        if (down) game.Hold(key);
        else game.Release(key);
    }
}
