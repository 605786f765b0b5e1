using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class FinalBoss
{
    private sealed class FinalBStateIntro(FinalBoss boss) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.Intro, () =>
        {
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true);
            boss.ShowMeetBossTut();
        }, static _ => CameraFollow.I?.Shake(1f));
    }

    /// <summary>Rests, then decides by his health, by turns, and by where the hero stands.</summary>
    private sealed class FinalBStateIdle(FinalBoss boss) : State
    {
        private const float ANGRY = 0.4f, CALM = 0.7f;          // of his health: between them he sends the table down
        private const float FIRE_STEP = 0.1f;                   // of his health, from one breath to the next
        private const int HEAD_EACH = 6, HEAD_EACH_LATE = 10;   // rests
        private const int CENTER = 6;                           // the last of his hands' zones

        private int m_cUseSkillAllPhase;                        // rests so far
        private float m_cTime;

        public override void Init()
        {
            m_cTime = 0f;
            m_cUseSkillAllPhase++;
            if (boss.HealthPhase == EHealthPhase.Phase1 && boss.m_health.GetPercentage() is >= ANGRY and <= CALM)
            {
                boss.HealthPhase = EHealthPhase.Phase2;
                boss.m_isChangePlf = true;
            }
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_cTime += boss.Delta;
            if (m_cTime < boss.m_bossCfg.m_timeIdle) return false;
            boss.m_stateController.SetNextState(boss.HealthPhase switch
            {
                EHealthPhase.Phase1 => SetNextStatePhase1(),
                EHealthPhase.Phase2 => SetNextStatePhase2(),
                _ => SetNextStatePhase3(),
            });
            return true;
        }

        private OrderState SetNextStatePhase1()
        {
            if (m_cUseSkillAllPhase % HEAD_EACH == 0) return OrderState.Damaged;
            return (boss.m_cUseSkill++ % 4) switch
            {
                0 => SetNextHandAtk(),
                1 => OrderState.WindAtk,
                2 => OrderState.Shot1,
                _ => OrderState.Summon,
            };
        }

        private OrderState SetNextStatePhase2()
        {
            if (boss.m_isChangePlf)
            {
                boss.m_isChangePlf = false;
                return OrderState.ChangePlf;
            }
            if (boss.m_health.GetPercentage() <= boss.m_firePercent)
            {
                boss.m_firePercent -= FIRE_STEP;
                return OrderState.FireAtk;
            }
            if (m_cUseSkillAllPhase % HEAD_EACH == 0) return OrderState.Damaged;
            return (boss.m_cUseSkill++ % 3) switch
            {
                0 => IsIn(0f, boss.m_bossCfg.m_biteZone) ? OrderState.BiteAtk : SetNextHandAtk(),
                1 => OrderState.Summon,
                _ => OrderState.Shot1,
            };
        }

        private OrderState SetNextStatePhase3()
        {
            if (m_cUseSkillAllPhase % HEAD_EACH_LATE == 0) return OrderState.Damaged;
            return (boss.m_cUseSkill++ % 4) switch
            {
                0 => SetNextHandAtk(),
                1 => OrderState.FireEruption,
                2 => OrderState.Shot1,
                _ => OrderState.Shot2,
            };
        }

        /// <summary>The first zone that he stands in. In none of them, he is left in peace.</summary>
        private OrderState SetNextHandAtk()
        {
            float[] zones = boss.m_bossCfg.m_handAtkPos;
            for (int i = 0; i < zones.Length; i++)
                if (IsIn(zones[i], i == CENTER ? boss.m_bossCfg.m_centerZone : boss.m_bossCfg.m_handZone)) return OrderState.HandAtkL1 + i;
            return OrderState.Idle;
        }

        private bool IsIn(float middle, float half)
        {
            Bounds hero = boss.Hero.GetColliderBounds();
            middle += boss.Object.Position.X;
            return hero.Max.X > middle - half && hero.Min.X < middle + half;
        }
    }

    /// <summary>All bets are off: the table sinks, and belts come up in its place.</summary>
    private sealed class FinalBStateChangePlf(FinalBoss boss) : State
    {
        private const float SHAKE_EACH = 0.3f;    // seconds
        private const float BELOW = 0.15f;        // units that his carrier ends below the belts
        private const float ABOVE = 0.02f;        // units: who is in a belt falls through it

        private float m_cTime, m_cTimeShakeCam;

        public override void Init()
        {
            m_cTime = m_cTimeShakeCam = 0f;
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true);
            Level.I!.KillAllEnemy(boss);
            boss.m_dummyPlf.IsUpdate = true;
            CameraFollow.I?.Shake(1f);
            SoundManager.PlaySoundEvent("event:/gameplay/BossDragon/RockEarthquakeFallDown");
        }

        public override void Act()
        {
            FinalBossCfg cfg = boss.m_bossCfg;
            float part = MathF.Min(boss.Delta, cfg.m_timeMove - m_cTime) / cfg.m_timeMove;
            m_cTime += boss.Delta;
            m_cTimeShakeCam += boss.Delta;
            MoveConveyor(part * cfg.m_conveyorDistance);
            boss.m_mainSubTile.Object.Move(new Vector2(0f, part * cfg.m_mainPlfDistance));
            StandOn(boss.m_dummyPlf.Object.Position.Y);
            if (m_cTimeShakeCam < SHAKE_EACH) return;
            m_cTimeShakeCam = 0f;
            CameraFollow.I?.Shake(1f);
        }

        public override bool Decision()
        {
            if (m_cTime < boss.m_bossCfg.m_timeMove) return false;
            boss.m_dummyPlf.Enabled = false;
            boss.m_dummyPlf.Object.Move(new Vector2(0f, -BELOW));
            StandOn(boss.m_conveyors[0].Object.Position.Y + ABOVE);
            boss.EnableConveyorAnim(true);
            boss.EnableConveyor(true);
            boss.ActiveMassTrap(true);
            return true;
        }

        /// <summary>The table takes him down only to where the belts are by now.</summary>
        private void StandOn(float height)
        {
            Vector3 hero = boss.Hero.Object.Position;
            if (hero.Y < height) boss.Hero.Object.Position = hero with { Y = height };
        }

        private void MoveConveyor(float vel)
        {
            foreach (ConveyorPlatform belt in boss.m_conveyors) belt.Object.Move(new Vector2(0f, vel));
            boss.m_dummyPlf.Velocity = new Vector3(0f, vel, 0f);
        }
    }

    /// <summary>His head sinks, and his maw lies open.</summary>
    private sealed class FinalBStateDamage(FinalBoss boss) : State
    {
        private float m_cTime;
        private bool m_isDamaged;

        public override void Init()
        {
            m_cTime = 0f;
            m_isDamaged = false;
            boss.Begin(FinalBossSkel.EAnim.Pre_Damage, null, () =>
            {
                m_isDamaged = true;
                boss.m_neckCollider.Object.SetActive(true);
                boss.m_neckCollider.Object.Position = boss.m_skel.FindBone("head").Position + Vector3.UnitY;
                boss.m_skel.SetAnim(FinalBossSkel.EAnim.Loop_Damage, true);
            });
        }

        public override void Act()
        {
            if (!m_isDamaged || (m_cTime += boss.Delta) < boss.m_bossCfg.m_damageTime) return;
            m_isDamaged = false;
            boss.m_neckCollider.Object.SetActive(false);
            boss.Begin(FinalBossSkel.EAnim.Close_Damage);
        }
    }

    private sealed class FinalBStateDeath(FinalBoss boss) : State
    {
        public override void Init()
        {
            boss.m_stateController.SetNextState(null);
            boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.Death, boss.ShowWinBossTut);
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeDeath");
        }
    }
}
