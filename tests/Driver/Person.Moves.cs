using System.Numerics;

namespace Halvanes.Tests;

// What every player learns: under a leap, over a shield, through light, and a kick at what flies.
public sealed partial class Person
{
    private const float ROOM = 2.2f;                         // units that he keeps from a raised shield
    private const float RUN_UP = 3.8f;                       // units from which a jump ends in a dive at him
    private const float DIVE = 0.9f;                         // units ahead for each unit down
    private const float UNDER_IT = 0.6f;                     // units beside somebody in the air at which he stops
    private const float KICK = 1.8f, TOP = 5f;               // units from his middle that a high kick reaches, and up to which he jumps for it

    private const float EDGE_OF_LIGHT = 1.2f;                // units from it where he begins to dash
    private const float ROOM_TO_TAP = 0.95f;                  // units from it that he needs for two taps
    private const int CALM = 60;                             // steps after which a reel has forgotten two blows
    private const int DASH = 13;                             // steps for two taps and the blow

    private readonly List<LazerAppear> m_lights = [];
    private int m_dash;                                      // steps left of it
    private bool m_fumbles;
    private Enemy? m_reel;                                   // whom he strikes by twos
    private float m_reelHealth;
    private int m_blows, m_sinceBlow;
    private Enemy? m_prey;                                   // for whom he has jumped
    private float m_early;                                   // units by which he dives too soon

    /// <summary>Does what this one asks for. False: blows will do, as for a worm in its tube: whoever leaps at it meets its rocket.</summary>
    private bool Outwit(Foe foe, Vector2 way)
    {
        float away = MathF.Abs(way.X);
        if (foe.Who is Dog && foe.Pose is EnemySkel.State.PreAttackGun or (>= EnemySkel.State.PreJump and <= EnemySkel.State.DownLoop))
        {
            m_side = foe.Side == 0 ? 0 : -foe.Side;    // it comes down where he was
            return away > REACH || way.Y > 0.5f;
        }
        if (!Hero.IsRealOnGround()) return false;
        if (foe.Who is VirusMacroEnemy) return LeaveReel(foe, way.X);
        if (foe.Who.IsEnemyFly())
        {
            if (way.Y is < SAME_HEIGHT or > TOP || away > KICK || !Hero.m_skelHanlder.ComboAvailable(ComboEnum.COMBO_HIGH_KICK)) return false;
            m_side = MathF.Sign(way.X);
            return Leap(foe.Who);
        }
        if (foe.Who is not EnemyBlock or WormRocketEnemy || MathF.Abs(way.Y) >= SAME_HEIGHT || foe.Side * way.X > 0f || !Hero.m_skelHanlder.ComboAvailable(ComboEnum.COMBO_AIR)) return false;
        if (away > RUN_UP || (away < REACH && !foe.Guards)) return false;
        m_side = away < ROOM ? -MathF.Sign(way.X) : foe.Guards ? 0 : MathF.Sign(way.X);
        return away < ROOM || foe.Guards || Leap(foe.Who);
    }

    /// <summary>Two blows, and a step back: at the third it rolls itself up. Then it is left alone.</summary>
    private bool LeaveReel(Foe foe, float way)
    {
        float health = foe.Who.m_skelHanlder.m_health.m_fCurrValue;
        if (foe.Who != m_reel || m_sinceBlow > CALM) (m_reel, m_reelHealth, m_blows) = (foe.Who, health, 0);
        if (health < m_reelHealth) (m_reelHealth, m_sinceBlow, m_blows) = (health, 0, m_blows + 1);
        bool rolled = foe.Pose is EnemySkel.State.PreDefence or EnemySkel.State.Defence or EnemySkel.State.AfterDefence;
        if (!rolled && (m_blows < 2 || m_dice.Float(0f, 1f) < kind.Muddle)) return false;
        m_side = MathF.Abs(way) < ROOM ? -MathF.Sign(way) : 0;
        return true;
    }

    private bool Leap(Enemy prey)
    {
        if (m_foresight.Meets(m_side, true, FLIGHT) < FLIGHT)
        {
            if (!prey.IsEnemyFly()) m_dash = DASH;    // no jump here: past him on the ground
            else if (m_foresight.Meets(0, true, FLIGHT) >= FLIGHT) m_side = 0;
            else m_side = m_foresight.Meets(1, true, FLIGHT, 1f) > m_foresight.Meets(-1, true, FLIGHT, 1f) ? 1 : -1;    // first to where he can
            if (m_side != 0 || m_dash > 0) return true;
        }
        m_prey = prey;
        m_early = Slip() * Hero.m_moveSpeed * STEP;
        return m_climbs = true;
    }

    /// <summary>In the air, as soon as he can reach him: down at whoever stands, up at whoever flies.</summary>
    private void StrikeInAir(out bool kick, out bool dive)
    {
        kick = dive = false;
        if (m_prey is null || Hero.IsOnGround()) return;
        Vector2 way = Flat(m_prey.Object.Position) - Place;
        if (m_prey.IsEnemyFly() && MathF.Abs(way.X) < UNDER_IT) m_side = 0;    // not past below it
        if (m_prey.IsDeath() || Hero.Vel.Y < 0f && way.Y > 0f) m_prey = null;
        else if (m_prey.IsEnemyFly()) kick = way.Length() < KICK + m_early;
        else dive = way.Y < -1f && way.X * m_side > 0f && MathF.Abs(way.X) < -way.Y * DIVE + m_early;
        if (kick || dive) m_prey = null;
    }

    /// <summary>Through light that never goes out. Now and then he forgets the blow, and pays.</summary>
    private bool Dash()
    {
        if (m_dash == 0 && m_side != 0 && Hero.IsRealOnGround() && Light() is { } way)
        {
            if (way < ROOM_TO_TAP) m_side = -m_side;    // first a step back
            else (m_dash, m_fumbles) = (DASH, m_dice.Float(0f, 1f) < kind.Muddle);
        }
        if (m_dash == 0) return false;
        m_dash--;
        bool taps = m_dash is (> 6 and < 10) or < 4;
        Hold(Key.Left, taps && m_side < 0);
        Hold(Key.Right, taps && m_side > 0);
        Hold(Key.Up, false);
        Hold(Key.Space, m_dash == 1 && !m_fumbles);
        return true;
    }

    /// <summary>Units to the next one, when he is about to touch it.</summary>
    private float? Light()
    {
        m_lights.Clear();
        game.World.FindAll(m_lights);
        foreach (LazerAppear light in m_lights)
        {
            Bounds place = light.Object.Get<BoxCollider>()!.Bounds;
            float way = m_side > 0 ? place.Min.X - Place.X : Place.X - place.Max.X;
            if (light.m_isAlwayShow && way is > 0f and < EDGE_OF_LIGHT && Place.Y < place.Max.Y && Place.Y > place.Min.Y - 1f) return way;
        }
        return null;
    }
}
