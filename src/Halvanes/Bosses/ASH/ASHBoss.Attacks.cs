using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Each one warns by its clip and strikes at the clip's event.</summary>
public partial class ASHBoss
{
    private const string ATTACK = "attack", SHOT = "shot", HOLD = "hold";    // events of his clips
    private const int VARIANTS = 4;                                         // of a sound

    /// <summary>While he takes a swing, nobody slips behind him.</summary>
    private void LookAfter()
    {
        const float LOOKS = 0.36f;    // seconds
        if (m_skel.m_skel.GetSkel().Current!.Time < LOOKS) SetDirection();
    }

    /// <summary>His fist hurts from the first "attack" to the second.</summary>
    private abstract class Swing(ASHBoss boss, ASHBossSkel.EAnim clip, string bone, string sound) : State
    {
        private static readonly Vector2 SIZE = new(1.6f, 1.6f);    // units

        private bool m_attacking, m_damage;    // the fist is under way; it has met him

        protected ASHBoss Boss => boss;
        protected abstract int Damage { get; }

        /// <summary>Whoever steps out and back in is hit again.</summary>
        protected virtual bool HitsAgain => false;

        public override void Init()
        {
            m_attacking = m_damage = false;
            boss.SetDirection();
            SoundManager.PlaySoundEvent(sound);
            boss.Begin(clip, e => m_attacking ^= e.Name == ATTACK);
        }

        public override void Act()
        {
            boss.LookAfter();
            if (!m_attacking) return;
            if (!boss.Meets(boss.m_skel.FindBone(bone).Position, SIZE)) m_damage &= !HitsAgain;
            else if (!m_damage)
            {
                m_damage = true;
                if ((HitsAgain || boss.Hero.IsVisible()) && boss.Hurt(Damage, 0f, PlayerSkel.DamageType.Big)) SoundManager.PlaySoundEvent(sound + "_Hit");
            }
        }
    }

    /// <summary>Sweeps the floor.</summary>
    private sealed class ASHAttack_1(ASHBoss boss) : Swing(boss, ASHBossSkel.EAnim.Attack, "IK_hand_L", "event:/gameplay/ASHBoss/ASH_Attack_01")
    {
        protected override int Damage => Boss.m_bossCfg.m_attack1Damage;
    }

    /// <summary>A fist from above.</summary>
    private sealed class ASHAttack_2(ASHBoss boss) : Swing(boss, ASHBossSkel.EAnim.Attack2, "hand_L4", "event:/gameplay/ASHBoss/ASH_Attack_02")
    {
        protected override int Damage => Boss.m_bossCfg.m_attack2Damage;
        protected override bool HitsAgain => true;
    }

    /// <summary>Coughs embers.</summary>
    private sealed class ASHShoot(ASHBoss boss) : State
    {
        public override void Init()
        {
            boss.SetDirection();
            boss.Begin(ASHBossSkel.EAnim.Shoot, e =>
            {
                if (e.Name != SHOT) return;
                boss.Shoot(boss.m_emberGun, boss.m_bossCfg.m_shootDamage, boss.m_skel.FindBone(e.Text).Position, new Vector2(boss.m_direction, 0f));
                SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", VARIANTS);
            });
        }
    }

    /// <summary>Reaches into his furnace, and somebody comes out. The last time his hand is empty.</summary>
    private sealed class ASHSummon(ASHBoss boss) : State
    {
        private int m_summonNumber, m_summonCount;    // of this wave, and how many of them have come

        public override void Init()
        {
            ASHBossCfg cfg = boss.m_bossCfg;
            int room = cfg.m_maxSummonEnemyOnScreen - boss.GetOnScreenSummonEnemyCount();
            int left = cfg.m_totalEnemyCount - boss.CurrentSummonCount;
            int most = Math.Min(cfg.m_maxEnemyPerWave, Math.Min(room, left));
            int least = Math.Min(cfg.m_minEnemyPerWave, most);
            m_summonNumber = World.Current.Dice.Int(least, most + 1);
            m_summonCount = 0;
            boss.SetDirection();
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/Summon");
            boss.Begin(ASHBossSkel.EAnim.Attack_Summon, null, Fetch);
        }

        private void Fetch() => boss.Begin(ASHBossSkel.EAnim.Attack_Summon_Loop, null, () =>
        {
            if (m_summonCount >= m_summonNumber)
            {
                boss.Begin(ASHBossSkel.EAnim.Attack_Summon_Back);
                return;
            }
            m_summonCount++;
            SpawnEnemy();
            Fetch();
        });

        private void SpawnEnemy()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeInitDog");
            Template guest = boss.m_enemies[World.Current.Dice.Int(0, boss.m_enemies.Length)];
            Enemy enemy = Level.I!.AddEnemy(guest, boss.m_skel.FindBone("IK_hand_R").Position, default, boss.m_platformIndex, boss.Object);
            enemy.IsForceTrace = true;
            boss.AddSummonedEnemy(enemy);
        }
    }

    /// <summary>Walks to the end of his floor on the hero's side, and over whoever stands there. Each step shakes the ground, and he stands for a moment.</summary>
    private sealed class ASHWalk(ASHBoss boss) : State
    {
        private const float GROUND_TIME = 0.15f;                  // seconds that he stands after a step
        private static readonly Vector2 FOOT = new(2f, 0.8f), LEGS = new(1.2f, 1.6f);    // units; one can jump over him

        private float m_timeTick;    // seconds left of that

        public override void Init()
        {
            m_timeTick = 0f;
            boss.SetDirection();
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.m_skel.SetAnimLoop(ASHBossSkel.EAnim.Walk, Step);
            boss.Say(theLocalizer.GetText("ASH_WALK"), AWAKE);
        }

        public override bool Decision()
        {
            float way = (boss.m_direction < 0 ? boss.MarkerLeftPos : boss.MarkerRightPos).X - boss.Object.Position.X;
            bool isThere = way * boss.m_direction <= 0f;
            bool stands = m_timeTick > 0f;
            m_timeTick -= boss.Delta;
            boss.m_velocity.X = stands || isThere ? 0f : boss.m_direction * boss.m_bossCfg.m_walkSpeed;
            if (!isThere && boss.Meets(boss.Object.Position + new Vector3(0f, LEGS.Y / 2f, 0f), LEGS) && boss.Hurt(boss.m_bossCfg.m_walkDamage, sticks: true))
                SoundManager.PlayRandomSoundEvent("event:/gameplay/ASHBoss/HitDamageSound", VARIANTS);
            return isThere;
        }

        private void Step(ClipEvent e)
        {
            if (e.Name != "ground") return;
            m_timeTick = GROUND_TIME;
            Vector3 foot = boss.m_skel.FindBone(e.Text).Position;
            CameraFollow.I?.Shake(1f);
            SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ExplosionSmall", VARIANTS);
            boss.m_footStepEffect.Restart(foot with { Y = boss.Object.Position.Y });
            if (!boss.Meets(foot, FOOT) || !boss.Hurt(boss.m_bossCfg.m_stompDamage, 0f, PlayerSkel.DamageType.Big, sticks: true)) return;
            SoundManager.PlayRandomSoundEvent("event:/gameplay/ASHBoss/StepSound", VARIANTS);
        }
    }
}
