using StateMachine;

namespace Halvanes;

/// <summary>What he does with his hands, his maw and his breath. Each attack warns by its clip and strikes at the clip's events.</summary>
public partial class FinalBoss
{
    private const string SLAM = "RangeFinalBoss_Effects", HEAVY_SLAM = "RangeFinalBoss_Effects02";

    /// <summary>A hand comes down on one of three places to each side, and the floor jumps.</summary>
    private sealed class FinalBStateHandAtk(FinalBoss boss, int m_handAtkId) : State
    {
        private static readonly Vector2 HAND = new(2f, 1.4f);    // units

        private Bone? m_handBone;
        private bool m_isAtk;    // it falls

        public override void Init()
        {
            m_handBone ??= boss.m_skel.FindBone(m_handAtkId < 3 ? "hand_L" : "hand_R");
            m_isAtk = false;
            boss.Begin(FinalBossSkel.EAnim.HandAtkL1 + m_handAtkId, _ =>
            {
                m_isAtk = !m_isAtk;
                if (m_isAtk) return;
                Vector3 place = boss.Object.Position + new Vector3(boss.m_bossCfg.m_handAtkPos[m_handAtkId], 0f, 0f);
                boss.Blast(m_handAtkId is 2 or 5 ? HEAVY_SLAM : SLAM, boss.m_bossCfg.m_handAtk, place);
            });
        }

        public override void Act()
        {
            if (m_isAtk && boss.Meets(m_handBone!.Position, HAND)) boss.Hurt(boss.m_bossCfg.m_handAtk, 1f);
        }
    }

    /// <summary>Both hands meet before him.</summary>
    private sealed class FinalBStateHandCenterAtk(FinalBoss boss) : State
    {
        public override void Init() => boss.Begin(FinalBossSkel.EAnim.HandAtkCenter, _ => boss.Blast(HEAVY_SLAM, boss.m_bossCfg.m_handCenterAtk, boss.Object.Position));
    }

    /// <summary>The maw comes down on who stands below it, and chews until he shakes himself free.</summary>
    private sealed class FinalBStateBiteAtk(FinalBoss boss) : State
    {
        private const float TIME_TAKE_DAMAGE = 0.2f;                // seconds between two small bites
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
            else if ((m_cTime += boss.Delta) >= TIME_TAKE_DAMAGE)
            {
                m_cTime = 0f;
                boss.HurtHeld(1, PlayerSkel.DamageType.Hold);
            }
        }

        /// <summary>Whoever is still in the maw is free.</summary>
        public override void Reset()
        {
            if (m_isBiteSuccess && boss.Hero.m_skelHanlder.IsDamageHoldState()) boss.Hero.m_skelHanlder.EscapeHold(true);
            m_isAtk = m_isBiteSuccess = m_isBite = false;
        }
    }

    /// <summary>Breathes from below him to the left. Then the fire below all rises, and after the third time he flies before it.</summary>
    private sealed class FinalBStateFireAtk(FinalBoss boss) : State
    {
        private const int LAST = 3;              // breath on the ground
        private const float SHAKE_EACH = 0.4f;   // seconds
        private const float BESIDE = 0.5f;       // units between its three rays

        private readonly List<Particles> m_flames = [];
        private Bone? m_gunBone;
        private bool m_isAtk, m_isAppearFire;    // he breathes; the fire rises
        private float m_currentAngle, m_rayLength, m_cTime, m_cTimeShakeCamera, m_risen;

        public override void Init()
        {
            m_gunBone ??= boss.m_skel.FindBone("GUN_center");
            m_isAtk = m_isAppearFire = false;
            m_currentAngle = boss.m_bossCfg.m_angle;
            m_rayLength = m_cTime = m_cTimeShakeCamera = m_risen = 0f;
            boss.m_cFireAtk++;
            if (m_flames.Count == 0) boss.m_fireEffect.Object.GetAllBelow(m_flames);
            foreach (Particles flame in m_flames) flame.Floor = boss.Object.Position.Y;
            boss.Begin(FinalBossSkel.EAnim.FireAtk, _ => Turn(), () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true));
        }

        public override void Act()
        {
            if (m_isAtk) Breathe();
            if (!m_isAppearFire) return;
            m_cTime += boss.Delta;
            m_cTimeShakeCamera += boss.Delta;
            if (m_cTimeShakeCamera >= SHAKE_EACH)
            {
                m_cTimeShakeCamera = 0f;
                CameraFollow.I?.Shake(1f);
            }
            Rise(boss.m_bossCfg.m_increaseY * MathF.Min(m_cTime / boss.m_bossCfg.m_timeAppearFire, 1f));
        }

        public override bool Decision()
        {
            if (!m_isAppearFire || m_cTime < boss.m_bossCfg.m_timeAppearFire) return false;
            m_isAppearFire = false;
            if (boss.m_cFireAtk < LAST) return true;
            boss.HealthPhase = EHealthPhase.Phase3;
            boss.m_stateController.SetNextState(OrderState.Fly);
            return true;
        }

        public override void Reset() => boss.m_fireEffect.Stop(false);

        private void Turn()
        {
            m_isAtk = !m_isAtk;
            if (m_isAtk)
            {
                boss.m_fireEffect.Restart(m_gunBone!.Position);
                SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeShotFire");
                return;
            }
            boss.m_fireEffect.Stop(false);
            m_isAppearFire = true;
            CameraFollow.I?.Shake(1f);
            SoundManager.PlaySoundEvent("event:/gameplay/BossDragon/RockEarthquakeFallDown");
        }

        private void Breathe()
        {
            m_rayLength += boss.m_bossCfg.m_speedRaycast * boss.Delta;
            m_currentAngle -= boss.m_bossCfg.m_increaseAngle * boss.Delta;
            Vector3 mouth = m_gunBone!.Position, way = new(WayOf(m_currentAngle) * m_rayLength, 0f);
            boss.m_fireEffect.Object.Position = mouth;
            boss.m_fireEffect.Object.Angle = m_currentAngle;
            foreach (Particles flame in m_flames) flame.Life = new Vector2(m_rayLength / flame.Speed.Y);    // they end where it burns
            for (int side = -1; side <= 1; side++)
            {
                Vector3 from = mouth + new Vector3(side * BESIDE, 0f, 0f);
                if (!boss.Meets(from, from + way, 0f)) continue;
                boss.Hurt(boss.m_bossCfg.m_fireAtk, -1f);
                return;
            }
        }

        /// <param name="height">Units since this breath.</param>
        private void Rise(float height)
        {
            boss.RaiseFire(height - m_risen);
            m_risen = height;
        }
    }

    /// <summary>Claps, and four columns break through the floor, one after the other. Between them there is room.</summary>
    private sealed class FinalBStateFireEruption(FinalBoss boss) : State
    {
        private const float TIME_ERUPTION = 0.5f;             // seconds between two columns
        private const float TIME_RAY = 0.9f;                  // seconds that a column grows
        private const float MAX_LENGTH = 5f, OFFSET = 2.5f;   // units: its height, and how far below the floor it begins
        private const float LEAN = 5f;                        // degrees that its edges lean to its middle

        private int m_idFire;                                 // columns so far
        private float m_cTime;

        public override void Init()
        {
            m_idFire = 0;
            m_cTime = 0f;
            boss.m_fireMarks.SetActive(true);
            boss.Begin(FinalBossSkel.EAnim.HandAtkCenter, _ => Erupt(), () => boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true));
        }

        public override void Act()
        {
            if (m_idFire == 0) return;
            m_cTime += boss.Delta;
            if (m_cTime >= TIME_ERUPTION && m_idFire < boss.m_fireEruption.Count) Erupt();
            for (int i = 0; i < m_idFire; i++)
            {
                EntityEffect column = boss.m_fireEruption[i];
                if (column.CTime > TIME_RAY || !column.Object.IsActive) continue;
                if (Burns(column.Object.Position, MAX_LENGTH * column.CTime / TIME_RAY)) boss.Hurt(boss.m_bossCfg.m_fireEruption, 1f);
            }
        }

        public override bool Decision()
        {
            if (m_idFire < boss.m_fireEruption.Count || m_cTime <= TIME_RAY) return false;
            boss.m_fireMarks.SetActive(false);
            return true;
        }

        public override void Reset()
        {
            boss.m_fireMarks.SetActive(false);
            foreach (EntityEffect column in boss.m_fireEruption) column.Stop(false);
        }

        private void Erupt()
        {
            m_cTime = 0f;
            EntityEffect column = boss.m_fireEruption[m_idFire++];
            column.Restart(column.Object.Position);
            CameraFollow.I?.Shake(1f);
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeShotFire");
        }

        private bool Burns(Vector3 from, float length)
        {
            from.Y += OFFSET;
            for (int side = -1; side <= 1; side++)
            {
                Vector3 foot = from + new Vector3(side, 0f, 0f);
                if (boss.Meets(foot, foot + new Vector3(WayOf(90f + side * LEAN) * length, 0f), 0f)) return true;
            }
            return false;
        }
    }
}
