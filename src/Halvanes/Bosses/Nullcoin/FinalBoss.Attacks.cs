using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Each one warns by its clip and strikes at the clip's event.</summary>
public partial class FinalBoss
{
    private const string SLAM = "RangeFinalBoss_Effects";

    /// <summary>A hand comes down on one of three places to each side.</summary>
    private sealed class HandAtk(FinalBoss boss) : State
    {
        private const float FIRST = 3.8f, EACH = 2.8f;    // units from him to the middle of the nearest place, and between two

        public override void Init()
        {
            int place = Math.Clamp((int)MathF.Round((boss.HeroDistance - FIRST) / EACH), 0, 2);
            boss.SetDirection();
            FinalBossSkel.EAnim first = boss.m_direction < 0 ? FinalBossSkel.EAnim.HandAtkL1 : FinalBossSkel.EAnim.HandAtkR1;
            Vector3 at = boss.Object.Position + new Vector3(boss.m_direction * (FIRST + EACH * place), 0f, 0f);
            boss.Begin(first + place, e =>
            {
                if (e.Name == "hit") boss.Blast(SLAM, boss.m_bossCfg.m_handAtk, at);
            });
        }
    }

    /// <summary>Both hands meet before him.</summary>
    private sealed class HandCenterAtk(FinalBoss boss) : State
    {
        public override void Init() => boss.Begin(FinalBossSkel.EAnim.HandAtkCenter, _ => boss.Blast(SLAM, boss.m_bossCfg.m_handCenterAtk, boss.Object.Position));
    }

    /// <summary>The maw comes down on who stands below it, and chews until he shakes himself free.</summary>
    private sealed class BiteAtk(FinalBoss boss) : State
    {
        private const float CHEW = 0.2f;                            // seconds between two small bites
        private static readonly Vector2 MOUTH = new(2.6f, 1.8f);    // units

        private Bone? m_mouthBone;
        private bool m_isAtk, m_isBiteSuccess, m_isBite;    // the maw comes down; somebody is in it; it chews
        private float m_cTime;

        public override void Init()
        {
            m_mouthBone ??= boss.m_skel.FindBone("head2");
            m_isAtk = m_isBiteSuccess = m_isBite = false;
            m_cTime = 0f;
            boss.Begin(FinalBossSkel.EAnim.Pre_BiteAtk, _ => m_isAtk = true, () =>
            {
                m_isAtk = false;
                m_isBite = m_isBiteSuccess;
                if (m_isBite) boss.m_skel.SetAnim(FinalBossSkel.EAnim.Loop_BiteAtk, true);
                else boss.Begin(FinalBossSkel.EAnim.Close_BiteAtk);
            });
        }

        public override void Act()
        {
            if (m_isAtk && boss.Meets(m_mouthBone!.Position, MOUTH) && boss.Hurt(boss.m_bossCfg.m_biteAtk, 0f, PlayerSkel.DamageType.Hold, true))
            {
                m_isAtk = false;
                m_isBiteSuccess = true;
            }
            if (!m_isBite) return;
            if (!boss.Hero.m_skelHanlder.IsDamageHoldState())
            {
                Reset();
                boss.Begin(FinalBossSkel.EAnim.Close_BiteAtk);
            }
            else if ((m_cTime += boss.Delta) >= CHEW)
            {
                m_cTime = 0f;
                boss.Hurt(1, 0f, PlayerSkel.DamageType.Hold, true);
            }
        }

        /// <summary>Whoever is still in the maw is free.</summary>
        public override void Reset()
        {
            if (m_isBiteSuccess && boss.Hero.m_skelHanlder.IsDamageHoldState()) boss.Hero.m_skelHanlder.EscapeHold(true);
            m_isAtk = m_isBiteSuccess = m_isBite = false;
        }
    }

    /// <summary>Drums until the ceiling answers: four pieces, each above where the hero is.</summary>
    private sealed class WindAtk(FinalBoss boss) : State
    {
        private const float EACH = 0.5f, TIME = 2.5f, ABOVE = 1f;    // seconds, seconds, units above the picture

        private float m_cTime, m_cAtkTime;

        public override void Init()
        {
            m_cTime = m_cAtkTime = 0f;
            boss.m_states.SetNextState(OrderState.Idle);
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.WindAtk, true);
        }

        public override bool Decision()
        {
            m_cTime += boss.Delta;
            m_cAtkTime += boss.Delta;
            if (m_cTime >= TIME) return true;
            if (m_cAtkTime < EACH || CameraFollow.I is not { } camera) return false;
            m_cAtkTime = 0f;
            Vector3 hero = boss.Hero.m_centerPos.Position;
            boss.Shoot(boss.m_windGun, boss.m_bossCfg.m_windAtk, hero with { Y = camera.m_topMarker.GetPos().Y + ABOVE }, -Vector2.UnitY);
            return false;
        }
    }

    /// <summary>Spins twice, and five shots fly off each time, the second five between the first.</summary>
    private sealed class Shot(FinalBoss boss) : State
    {
        private const int COUNT = 5;
        private static readonly Vector3 MIDDLE = new(0f, 1.8f, 0f);

        public override void Init() => Spin(0f, () => Spin(180f / COUNT, null));

        private void Spin(float angle, Action? completed) => boss.Begin(FinalBossSkel.EAnim.Shot1, _ =>
        {
            for (int i = 0; i < COUNT; i++) boss.Shoot(boss.m_fanGun, boss.m_bossCfg.m_shoot1Atk, boss.Object.Position + MIDDLE, WayOf(angle + i * 360f / COUNT));
        }, completed);
    }

    /// <summary>Four hats with an edge, from the side of the picture. A sign follows the hero, then stays where the hat will come.</summary>
    private sealed class Shot2(FinalBoss boss) : State
    {
        private const int COUNT = 4;
        private const float WARN = 1f, LAST = 0.5f, INSIDE = 0.8f;    // seconds, seconds, units from the edge to the sign

        private int m_cMissleShot, m_side;
        private float m_cTime, m_height;

        public override void Init()
        {
            m_cMissleShot = 0;
            boss.Begin(FinalBossSkel.EAnim.Shot3, null, () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true));
            Warn();
        }

        public override bool Decision()
        {
            if (CameraFollow.I is not { } camera) return false;
            m_cTime += boss.Delta;
            if (m_cTime < WARN) m_height = boss.Hero.m_centerPos.Position.Y;
            Vector3 edge = (m_side < 0 ? camera.m_leftMarker : camera.m_rightMarker).GetPos() with { Y = m_height, Z = 0f };
            boss.m_shootWarn.Position = edge - new Vector3(m_side * INSIDE, 0f, 0f);
            if (m_cTime < WARN + LAST) return false;
            boss.Shoot(boss.m_missileGun, boss.m_bossCfg.m_shoot2Atk, edge, new Vector2(-m_side, 0f));
            SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/MissleAir", 2);
            if (++m_cMissleShot < COUNT) Warn();
            else Reset();
            return m_cMissleShot == COUNT;
        }

        public override void Reset() => boss.m_shootWarn.SetActive(false);

        private void Warn()
        {
            m_cTime = 0f;
            m_side = World.Current.Dice.Int(0, 2) * 2 - 1;
            boss.m_shootWarn.SetActive(true);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/Warning");
        }
    }
}
