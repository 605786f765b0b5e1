using StateMachine;

namespace Halvanes;

/// <summary>What he lets fly, and whom he invites. His shots pass through floors: their templates meet nothing.</summary>
public partial class FinalBoss
{
    private static readonly Vector3 MIDDLE = new(0f, 1.8f, 0f);    // of the coin, from his feet

    /// <summary>Small change in all directions, as many as told, the first one to this angle.</summary>
    private void Fan(GunDesc gun, int count, float angle, int damage)
    {
        for (int i = 0; i < count; i++) Shoot(gun, damage, Object.Position + MIDDLE, WayOf(angle + i * 360f / count));
    }

    /// <summary>Spins twice, and five shots fly off each time, the second five between the first.</summary>
    private sealed class FinalBStateShot(FinalBoss boss) : State
    {
        private const int BULLET_COUNT = 5;

        public override void Init() => Spin(0f, () => Spin(180f / BULLET_COUNT, null));

        private void Spin(float angle, Action? completed) => boss.Begin(FinalBossSkel.EAnim.Shot1, _ => boss.Fan(boss.m_fanGun, BULLET_COUNT, angle, boss.m_bossCfg.m_shoot1Atk), completed);
    }

    /// <summary>Shoots into the air with his fingers, and four hats with an edge come in from the sides of the picture. A sign follows the hero until each is on its way.</summary>
    private sealed class FinalBStateShot2(FinalBoss boss) : State
    {
        private const int MISSILES = 4, RING_AFTER = 2;
        private const int LEAST_IN_RING = 5, MOST_IN_RING = 7;
        private const float TIME_FIRE = 1f, SOONER = 0.1f;            // seconds before the first sign, and the share of it before each later one
        private const float TIME_WARN = 1f, TIME_EARLY_SHOOT = 0.5f;  // seconds of both signs
        private const float INSIDE = 0.8f;                            // units from the edge to the sign

        private enum Step { None, Waiting, Warning, Last }

        private Step m_step;
        private int m_cShot, m_cMissleShot;
        private float m_cTime, m_currentTimeFire;
        private Vector2 m_currentDir;                                 // of the next hat

        public override void Init()
        {
            m_step = Step.None;
            m_cShot = m_cMissleShot = 0;
            m_cTime = 0f;
            m_currentTimeFire = TIME_FIRE;
            boss.Begin(FinalBossSkel.EAnim.Shot3, _ => Pop(), () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true));
        }

        public override void Act()
        {
            if (m_step == Step.None || CameraFollow.I is not { } camera) return;
            m_cTime += boss.Delta;
            switch (m_step)
            {
                case Step.Waiting when m_cTime >= m_currentTimeFire:
                    m_currentDir = World.Current.Dice.Int(0, 3) switch { 0 => -Vector2.UnitY, 1 => Vector2.UnitX, _ => -Vector2.UnitX };
                    Enter(Step.Warning);
                    SoundManager.PlaySoundEvent("event:/gameplay/Effect/Warning");
                    break;
                case Step.Warning when m_cTime >= TIME_WARN:
                    boss.m_shootEarly.TimeFade = TIME_EARLY_SHOOT;
                    Enter(Step.Last);
                    break;
                case Step.Last when m_cTime >= TIME_EARLY_SHOOT:
                    Fire(Edge(camera));
                    break;
            }
            if (m_step is not (Step.Warning or Step.Last)) return;
            SceneObject sign = m_step == Step.Warning ? boss.m_shootWarn.Object : boss.m_shootEarly.Object;
            sign.Position = Edge(camera) + new Vector3(m_currentDir * INSIDE, 0f);
            sign.Angle = m_currentDir.X == 0f ? -90f : 0f;
            sign.LocalScale = new Vector2(m_currentDir.X < 0f ? -1f : 1f, 1f);    // drawn pointing to the left
            sign.Children[0].LocalAngle = -sign.Angle;                            // its mark stands upright
        }

        public override bool Decision() => m_cMissleShot == MISSILES;
        public override void Reset() => Enter(Step.None);

        /// <summary>What goes up comes down beside you.</summary>
        private void Pop()
        {
            bool second = ++m_cShot == 2;
            boss.Shoot(boss.m_popGun, 0, boss.m_skel.FindBone(second ? "gun2" : "gun3").Position, new Vector2(-1f, 2f));
            boss.Shoot(boss.m_popGun, 0, boss.m_skel.FindBone(second ? "gun4" : "gun1").Position, new Vector2(1f, 2f));
            if (m_step == Step.None && m_cMissleShot == 0) Enter(Step.Waiting);
        }

        /// <summary>Level with the hero, or above him.</summary>
        private Vector3 Edge(CameraFollow camera)
        {
            Vector3 hero = boss.Hero.m_centerPos.Position;
            return m_currentDir.X == 0f ? new Vector3(hero.X, camera.m_topMarker.GetPos().Y, 0f)
                : new Vector3((m_currentDir.X > 0f ? camera.m_leftMarker : camera.m_rightMarker).GetPos().X, hero.Y, 0f);
        }

        private void Fire(Vector3 edge)
        {
            boss.Shoot(boss.m_missileGun, boss.m_bossCfg.m_shoot2Atk, edge, m_currentDir);
            SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/MissleAir", 2);
            m_currentTimeFire *= SOONER;
            m_cMissleShot++;
            Enter(m_cMissleShot < MISSILES ? Step.Waiting : Step.None);
            if (m_cMissleShot != RING_AFTER) return;
            boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.Shot1, () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true),
                _ => boss.Fan(boss.m_ringGun, World.Current.Dice.Int(LEAST_IN_RING, MOST_IN_RING + 1), 0f, boss.m_bossCfg.m_shoot2Atk));
        }

        private void Enter(Step step)
        {
            m_step = step;
            m_cTime = 0f;
            boss.m_shootWarn.Active(step == Step.Warning);
            boss.m_shootEarly.Active(step == Step.Last);
        }
    }

    /// <summary>Takes his hat off, and guests climb out. Those of the last time have to go.</summary>
    private sealed class FinalBStateSummon(FinalBoss boss) : State
    {
        /// <summary>With what they are pushed, in units per second.</summary>
        private static readonly (FinalBossSkel.EAnim Clip, Vector2[] Ways)[] SUMMONS =
        [
            (FinalBossSkel.EAnim.Summon, [new(-9f, 8f), new(9f, 8f)]),
            (FinalBossSkel.EAnim.SummonL, [new(-12f, 8f), new(-6f, 9f)]),
            (FinalBossSkel.EAnim.SummonR, [new(12f, 8f), new(6f, 9f)]),
        ];

        public override void Init()
        {
            Level.I!.KillAllEnemy(boss);
            (FinalBossSkel.EAnim clip, Vector2[] ways) = SUMMONS[World.Current.Dice.Int(0, SUMMONS.Length)];
            boss.Begin(clip, _ =>
            {
                foreach (Vector2 way in ways)
                {
                    Enemy guest = Level.I!.AddEnemy(boss.m_keyLoggerEnemy, boss.m_skel.FindBone("hat").Position, way, boss.m_platformIndex, boss.Object);
                    guest.IsForceTrace = true;
                }
            });
        }
    }
}
