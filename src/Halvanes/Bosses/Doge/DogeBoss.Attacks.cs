using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Each one warns by its clip and strikes at the clip's event.</summary>
public partial class DogeBoss
{
    private const string ATTACK = "attack", SHOT = "shot";    // events of his clips
    private const int SHOTS = 4;                              // variants of the sound

    /// <summary>How many are with him.</summary>
    private int Enemies => Level.I!.m_LevelPlatform.m_rootPlatforms[m_platformIndex].m_enemys.Count;

    /// <summary>Plays a clip, then rests.</summary>
    private void Begin(DogeBossSkel.EAnim clip, string? sound, Action<ClipEvent> onEvent, Action? completed = null)
    {
        m_stateController.SetNextState(OrderState.Idle);
        m_skel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
        if (sound is not null) SoundManager.PlaySoundEvent(sound);
    }

    private Bullet? Fire(GunDesc gun, int damage, string bone, Vector2 way)
    {
        SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", SHOTS);
        return Shoot(gun, damage, m_skel.FindBone(bone).Position, way);
    }

    /// <summary>His teeth hurt from "attack" on, until the clip says something else or ends.</summary>
    private abstract class Teeth(DogeBoss boss, DogeBossSkel.EAnim clip) : State
    {
        private static readonly Vector2 SIZE = new(1.6f, 1.6f);    // units

        private bool m_isBite;

        protected DogeBoss Boss => boss;

        public override void Init()
        {
            m_isBite = false;
            boss.Begin(clip, "event:/gameplay/BossDoge/DogeAttack", e => m_isBite = e.Name == ATTACK);
        }

        public override void Act()
        {
            if (m_isBite && boss.Meets(boss.m_mouth.Position, SIZE)) Bite();
        }

        protected abstract void Bite();
    }

    /// <summary>Flies as far as his chain was long.</summary>
    private sealed class DGBite(DogeBoss boss) : Teeth(boss, DogeBossSkel.EAnim.AttackBite)
    {
        protected override void Bite() => Boss.Hurt(Boss.m_bossCfg.m_biteFar, -1f);
    }

    /// <summary>Scoops up whoever stands before him, and throws him far.</summary>
    private sealed class DGBiteClose(DogeBoss boss) : Teeth(boss, DogeBossSkel.EAnim.AttackBite2)
    {
        private const float THROW = -100f;    // units per second

        protected override void Bite()
        {
            if (Boss.Hurt(Boss.m_bossCfg.m_biteClose, -1f)) Boss.Hero.SetImpulseVel(new Vector3(THROW, 0f, 0f));
        }
    }

    /// <summary>Two barrels behind his teeth.</summary>
    private sealed class DGShoot(DogeBoss boss) : State
    {
        public override void Init() => boss.Begin(DogeBossSkel.EAnim.Shoot, "event:/gameplay/BossXrp/XrpCock", e =>
        {
            if (e.Name != SHOT) return;
            boss.Fire(boss.m_missilGun, boss.m_bossCfg.m_shoot, "gun1", -Vector2.UnitX);
            boss.Shoot(boss.m_missilGun, boss.m_bossCfg.m_shoot, boss.m_skel.FindBone("gun2").Position, -Vector2.UnitX);
        });
    }

    /// <summary>A rocket into the sky. It breaks into three, which fly side by side to where the hero is.</summary>
    private sealed class DGShoot2(DogeBoss boss) : State
    {
        private static readonly Vector2 UP = new(-1f, 1.6f);

        private readonly Bullet?[] m_bulletMachine = new Bullet?[3];    // above, in the middle, below
        private Bullet? m_bullet;                                       // the rocket
        private float m_cTimeDetach;                                    // seconds since it broke; below 0 it is whole

        public override void Init()
        {
            m_bullet = null;
            m_cTimeDetach = -1f;
            boss.Begin(DogeBossSkel.EAnim.Shoot2, "event:/gameplay/BossXrp/XrpCock", e =>
            {
                if (e.Name == SHOT) m_bullet = boss.Fire(boss.m_rocketDesc, boss.m_bossCfg.m_shoot2, "machinegun", UP);
            }, () => boss.m_skel.SetAnim(DogeBossSkel.EAnim.Idle, true));
        }

        public override void Act()
        {
            if (m_bullet is { } rocket && !rocket.GetCollider().Enabled)
            {
                for (int i = 0; i < m_bulletMachine.Length; i++)
                    m_bulletMachine[i] = boss.Shoot(boss.m_machineDesc, boss.m_bossCfg.m_shoot2, rocket.Object.Position, -Vector2.UnitX);
                m_bullet = null;
                m_cTimeDetach = 0f;
            }
            if (m_cTimeDetach < 0f) return;
            m_cTimeDetach += boss.Delta;
            float step = boss.m_bossCfg.m_distancDetachY / boss.m_bossCfg.m_timeDetach * boss.Delta;
            for (int i = 0; i < m_bulletMachine.Length; i++) m_bulletMachine[i]!.Object.Position += new Vector3(0f, (1 - i) * step, 0f);
        }

        public override bool Decision()
        {
            if (m_cTimeDetach < boss.m_bossCfg.m_timeDetach) return false;
            Vector3 way = boss.Hero.m_centerPos.Position - m_bulletMachine[1]!.Object.Position;
            way = way == Vector3.Zero ? -Vector3.UnitY : Vector3.Normalize(way);
            foreach (Bullet? bullet in m_bulletMachine) bullet!.SetVel(way * boss.m_bossCfg.m_speedMachineDesc);
            SoundManager.PlaySoundEvent("event:/gameplay/BossEthereum/EthereumLazerShot");
            return true;
        }
    }

    /// <summary>A cannon that is too large for his mouth.</summary>
    private sealed class DGShoot3(DogeBoss boss) : State
    {
        public override void Init() => boss.Begin(DogeBossSkel.EAnim.Shoot3, "event:/gameplay/BossXrp/XrpCock", e =>
        {
            if (e.Name == SHOT) boss.Fire(boss.m_rocketGun, boss.m_bossCfg.m_shoot3, "machinegun", -Vector2.UnitX);
        });
    }

    /// <summary>Heartburn. The flame grows until the second "shot".</summary>
    private sealed class DGShootFire(DogeBoss boss) : State
    {
        private Vector3 m_originRay;
        private float m_rayLength;
        private bool m_isFirstShot, m_isShooted;

        public override void Init()
        {
            m_isFirstShot = true;
            m_isShooted = false;
            m_rayLength = 0f;
            boss.Begin(DogeBossSkel.EAnim.ShootFire, "event:/gameplay/BossXrp/XrpCock", Turn);
        }

        public override void Act()
        {
            if (!m_isShooted) return;
            m_rayLength += boss.m_bossCfg.m_speedRaycast * boss.Delta;
            if (Burns(boss.m_bossCfg.m_angelInDegWithXAxis) || Burns(180f) || Burns(boss.m_bossCfg.m_angelDownIndegWithXAxis)) boss.Hurt(boss.m_bossCfg.m_shootFire, -1f);
        }

        public override void Reset() => boss.m_fireEffect.ResetMe();

        private void Turn(ClipEvent e)
        {
            if (e.Name != SHOT) return;
            m_isShooted = m_isFirstShot;
            m_isFirstShot = false;
            if (!m_isShooted)
            {
                boss.m_fireEffect.Stop(false);
                return;
            }
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeShotFire");
            m_originRay = boss.m_skel.FindBone("shotfire").Position;
            boss.m_fireEffect.Restart(m_originRay);
        }

        private bool Burns(float degrees) => boss.Meets(m_originRay, m_originRay + new Vector3(WayOf(degrees) * m_rayLength, 0f), 0f);
    }

    /// <summary>Digs up what he has buried for later. The fewer are left, the more come.</summary>
    private sealed class DGMakeEnemy(DogeBoss boss) : State
    {
        private const string NOISE = "event:/gameplay/BossDoge/DogeInitingLoop";

        public override void Init()
        {
            int most = Math.Clamp(boss.m_bossCfg.m_mostEnemies - boss.Enemies + 1, 1, 3);
            DogeBossSkel.EAnim clip = World.Current.Dice.Int(0, most) switch
            {
                0 => DogeBossSkel.EAnim.MakeEnemy,
                1 => DogeBossSkel.EAnim.MakeEnemy2,
                _ => DogeBossSkel.EAnim.MakeEnemy3,
            };
            boss.Begin(clip, null, Spit, End);
            SoundManager.PlaySoundLoop(NOISE);
        }

        public override void Reset() => SoundManager.StopSoundLoop(NOISE);

        private void Spit(ClipEvent e)
        {
            if (e.Name != ATTACK)
            {
                Reset();
                return;
            }
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeInitDog");
            Template child = World.Current.Dice.Int(0, 2) == 1 ? boss.m_childDog : boss.m_childBug;
            Level.I!.AddEnemy(child, boss.m_skel.FindBone("end8").Position, boss.m_bossCfg.m_initVel, boss.m_platformIndex, boss.Object);
        }

        private void End()
        {
            Reset();
            boss.Rest();
        }
    }
}
