using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Every event of a clip counts, whatever its name: a blast, a shot, or a hit window that opens and shuts.</summary>
public partial class StellarBoss
{
    private const string BLAST = "RangeSTLBoss_Effects", HARD_BLAST = "StellarHardBlast", DUST = "StellarDust";
    private const string BANG = "event:/gameplay/BossXrp/XrpGroundBlast";
    private const int EFFORTS = 3, SHOTS = 4;                  // variants of the sounds

    private static readonly string[] BULLETS = ["bullet", "bullet2", "bullet3", "bullet4"];

    /// <summary>Plays a clip, then rests.</summary>
    private void Begin(StellarBossSkel.EAnim clip, Action<ClipEvent> onEvent)
    {
        m_stateController.SetNextState(OrderState.Idle);
        m_skel.SetAnimNoLoop(clip, Rest, onEvent);
    }

    private static void Groan() => SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpEffort", EFFORTS);

    /// <summary>On the floor, below that part of him.</summary>
    private Vector3 Below(string bone) => m_skel.FindBone(bone).Position with { Y = Object.Position.Y };

    /// <summary>One foot, once.</summary>
    private sealed class STLAttack(StellarBoss boss) : State
    {
        public override void Init()
        {
            boss.Begin(StellarBossSkel.EAnim.Attack, _ =>
            {
                SoundManager.PlaySoundEvent(BANG);
                boss.Blast(BLAST, boss.m_bossCfg.m_attack, boss.Below("footIK_R"));
            });
            Groan();
        }
    }

    /// <summary>Four steps on the spot, and a fifth blow with all his weight, which runs through the whole arena.</summary>
    /// <param name="last">What strikes the fifth.</param>
    private abstract class Series(StellarBoss boss, StellarBossSkel.EAnim clip, string last) : State
    {
        private const int LAST = 4;

        private int m_cAttack;

        protected StellarBoss Boss => boss;
        protected abstract int Damage { get; }

        public override void Init()
        {
            m_cAttack = 0;
            boss.Begin(clip, Strike);
            Groan();
        }

        private void Strike(ClipEvent e)
        {
            bool isLast = m_cAttack == LAST;
            if (isLast) SoundManager.PlaySoundEvent(BANG);
            boss.Blast(isLast ? HARD_BLAST : BLAST, Damage, boss.Below(isLast ? last : m_cAttack % 2 == 0 ? "footIK_R" : "footIK_L"), isLast ? 2f : 0.5f);
            m_cAttack++;
        }
    }

    private sealed class STLAttack2(StellarBoss boss) : Series(boss, StellarBossSkel.EAnim.Attack2, "footIK_R")
    {
        protected override int Damage => Boss.m_bossCfg.m_attack2;
    }

    /// <summary>The fifth comes from his hand.</summary>
    private sealed class STLAttack3(StellarBoss boss) : Series(boss, StellarBossSkel.EAnim.Attack3, "hand_R2")
    {
        protected override int Damage => Boss.m_bossCfg.m_attack3;
    }

    /// <summary>Parts of him, or on his lines, that hurt from one event to the next.</summary>
    /// <param name="size">Of the box around each, in units.</param>
    private abstract class Swing(StellarBoss boss, StellarBossSkel.EAnim clip, Vector2 size, params string[] bones) : State
    {
        private Bone[] m_bones = [];
        private bool m_isAttack;

        protected StellarBoss Boss => boss;
        protected abstract int Damage { get; }

        public override void Init()
        {
            m_isAttack = false;
            if (m_bones.Length == 0) m_bones = Array.ConvertAll(bones, boss.m_skel.FindBone);
            boss.Begin(clip, Turn);
        }

        public override void Act()
        {
            if (!m_isAttack) return;
            foreach (Bone bone in m_bones)
                if (boss.Meets(bone.Position, size) && boss.Hurt(Damage, -1f)) OnHit();
        }

        protected virtual void OnOpened() { }
        protected virtual void OnHit() { }

        private void Turn(ClipEvent e)
        {
            m_isAttack = !m_isAttack;
            if (m_isAttack) OnOpened();
        }
    }

    /// <summary>All of his near leg. Whoever it meets flies.</summary>
    private sealed class STLAttack4(StellarBoss boss) : Swing(boss, StellarBossSkel.EAnim.Attack4, new Vector2(1.4f, 1.2f), "footIK_L")
    {
        private const float THROW = -70f;    // units per second

        protected override int Damage => Boss.m_bossCfg.m_attack4;

        public override void Init()
        {
            base.Init();
            Groan();
        }

        protected override void OnHit() => Boss.Hero.SetImpulse(new Vector3(THROW, 0f, 0f));
    }

    /// <summary>A receiver on its cord, out along the floor and back.</summary>
    private sealed class STLAttack5(StellarBoss boss) : Swing(boss, StellarBossSkel.EAnim.Attack5, new Vector2(1f, 0.8f), BULLETS[0])
    {
        protected override int Damage => Boss.m_bossCfg.m_attack5;
        protected override void OnOpened() => SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarImpactBox");
    }

    /// <summary>Four lines from the sky. They drop one after the other.</summary>
    private sealed class STLSkill(StellarBoss boss) : Swing(boss, StellarBossSkel.EAnim.Skill, new Vector2(1f, 0.8f), BULLETS)
    {
        protected override int Damage => Boss.m_bossCfg.m_skill;

        public override void Init()
        {
            base.Init();
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarIntro");
        }
    }

    /// <summary>He sends: two waves, a pause, two waves.</summary>
    private sealed class STLSkill2(StellarBoss boss) : Swing(boss, StellarBossSkel.EAnim.Skill2, new Vector2(0.6f, 0.8f), BULLETS)
    {
        protected override int Damage => Boss.m_bossCfg.m_skill2;

        protected override void OnOpened()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarEarthquakeImpact");
            Boss.Blast(DUST, 0, Boss.Below("hand_R2"));
        }
    }

    /// <summary>Both dishes at once, three times.</summary>
    private sealed class STLShoot(StellarBoss boss) : State
    {
        public override void Init()
        {
            boss.Begin(StellarBossSkel.EAnim.Shoot, _ =>
            {
                SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", SHOTS);
                boss.Shoot(boss.m_missileGun, boss.m_bossCfg.m_shoot, boss.m_skel.FindBone("gun_L").Position, -Vector2.UnitX);
                boss.Shoot(boss.m_missileGun, boss.m_bossCfg.m_shoot, boss.m_skel.FindBone("gun_R").Position, -Vector2.UnitX);
            });
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarCock");
        }
    }

    /// <summary>It is for you: a telephone, to where the hero stands. The nearer he is, the faster it comes.</summary>
    private sealed class STLShoot2(StellarBoss boss) : State
    {
        public override void Init()
        {
            boss.Begin(StellarBossSkel.EAnim.Shoot2, Throw);
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarWhooshTV");
        }

        private void Throw(ClipEvent e)
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarTVHandOn");
            (StellarBossCfg cfg, GunDesc gun) = (boss.m_bossCfg, boss.m_bulletGun);
            float near = (Math.Clamp(boss.HeroDistance, cfg.m_minDistance, cfg.m_maxDistance) - cfg.m_maxDistance) / (cfg.m_minDistance - cfg.m_maxDistance);
            gun.m_speed = float.Lerp(cfg.m_minGunSpped, cfg.m_maxGunSpeed, near);
            Vector3 hand = boss.m_skel.FindBone("hand_L").Position, way = boss.Hero.m_centerPos.Position - hand;
            float time = way.Length() / gun.m_speed;
            boss.Shoot(gun, cfg.m_shoot2, hand, new Vector2(way.X, way.Y - gun.m_gravity * time * time / 2f));
        }
    }
}
