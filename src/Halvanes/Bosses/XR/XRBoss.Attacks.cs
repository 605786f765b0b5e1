using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Both forms have the same ones, with other clips.</summary>
public partial class XRBoss
{
    private const int SHOTS = 4, EFFORTS = 3, PUNCHES = 3;    // variants of the sounds
    private const float WAY = 15f;                            // units that the wheel rolls

    /// <summary>While he rolls, his whole way.</summary>
    protected override (float Left, float Right) Room =>
        CurrentState is not (OrderState.TRANSFORM_ATTACK or OrderState.TRANSFORM) ? base.Room
        : m_direction < 0 ? (base.Room.Left + WAY, base.Room.Right) : (base.Room.Left, base.Room.Right + WAY);

    /// <summary>Turns to the hero, plays a clip, then rests.</summary>
    private void Begin(XRBossSkel.State clip, Action<ClipEvent> onEvent, Action? completed = null)
    {
        SetDirection();
        m_velocity.X = 0f;
        m_stateController.SetNextState(IsFinalForm ? OrderState.FINAL_IDLE : OrderState.IDLE);
        m_bossSkel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
    }

    /// <summary>Standing, he shoots through floors and walls.</summary>
    private void Fire(GunDesc gun, int damage, string bone, float dirY)
    {
        Bullet? shot = Shoot(gun, damage, m_bossSkel.FindBone(bone).Position, new Vector2(m_direction, dirY));
        if (IsFinalForm && shot is not null) shot.GetController2D().m_collisionMask = 0;
    }

    /// <summary>Hurts all on the line between two bones.</summary>
    private abstract class LineAttack(XRBoss boss, XRBossSkel.State clip, string from, string to) : State
    {
        private const float HALF = 0.1f;    // units from its middle to its edge

        private Bone? m_from, m_to;

        protected XRBoss Boss => boss;
        protected bool IsAttack { get; private set; }
        protected Vector3 OriginPos { get; private set; }
        protected abstract int Damage { get; }

        public override void Init()
        {
            IsAttack = false;
            m_from ??= boss.m_bossSkel.FindBone(from);
            m_to ??= boss.m_bossSkel.FindBone(to);
            boss.Begin(clip, e =>
            {
                if (e.Name == END) IsAttack = false;
                if (IsAttack || e.Name != SHOOT) return;
                IsAttack = true;
                UpdateOrigin();
                OnStruck();
            });
        }

        public override void Act()
        {
            if (IsAttack && boss.Meets(OriginPos, m_to!.Position, HALF)) boss.Hurt(Damage, boss.m_direction);
        }

        protected void UpdateOrigin() => OriginPos = m_from!.Position;
        protected virtual void OnStruck() { }
    }

    /// <summary>A long arm. Its shoulder stays where it was when it struck.</summary>
    private sealed class XRAttackState(XRBoss boss) : LineAttack(boss, XRBossSkel.State.Attack, "fistFrom", "handF")
    {
        protected override int Damage => Boss.m_bossCfg.m_normalAtkDamage;

        public override void Init()
        {
            base.Init();
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpHandHit", PUNCHES);
        }
    }

    /// <summary>A beam from his cap.</summary>
    private sealed class XRLazerAttackState(XRBoss boss, XRBossSkel.State clip) : LineAttack(boss, clip, "ray", "rayEnd")
    {
        protected override int Damage => Boss.m_bossCfg.m_lazerAtkDamage;

        public override void Act()
        {
            if (IsAttack) UpdateOrigin();
            base.Act();
        }

        public override void Init()
        {
            base.Init();
            if (!Boss.IsFinalForm) Hum();
        }

        protected override void OnStruck()
        {
            if (Boss.IsFinalForm) Hum();
        }

        private static void Hum() => SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpLazerShot");
    }

    /// <summary>Wheel nuts rain down ahead of him: one from the near chimney, the others from the far one.</summary>
    private sealed class XRShootAttackState(XRBoss boss, XRBossSkel.State clip) : State
    {
        private const float SLOWEST = 8f, NEAR = 9f, FASTER = 0.9f;    // units per second; what each unit beyond those near him adds

        private bool m_isFirstShoot;

        public override void Init()
        {
            m_isFirstShoot = true;
            boss.m_nutGun.m_speed = SLOWEST + FASTER * MathF.Max(boss.HeroDistance - NEAR, 0f);    // it reaches whoever waits at the wall
            boss.Begin(clip, Fire);
            SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpCock");
        }

        private void Fire(ClipEvent e)
        {
            if (e.Name != SHOOT) return;
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", SHOTS);
            boss.Fire(boss.m_nutGun, boss.m_bossCfg.m_shootAtkDamage, m_isFirstShoot ? "muzzleF" : "muzzleB", boss.m_nutGun.m_dirY);
            m_isFirstShoot = false;
        }
    }

    /// <summary>A parcel that arrives: the farther the hero, the faster.</summary>
    private sealed class XRRocketAttackState(XRBoss boss, XRBossSkel.State clip) : State
    {
        private const float SLOWEST = 15f, FASTEST = 34f, RANGE = 16.2f;    // units per second, and the distance at which it is fastest

        private bool m_isFired;

        public override void Init()
        {
            m_isFired = false;
            boss.Begin(clip, Fire);
        }

        private void Fire(ClipEvent e)
        {
            if (m_isFired || e.Name != SHOOT) return;
            m_isFired = true;
            if (boss.IsFinalForm) SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", SHOTS);
            boss.m_rocketGun.m_speed = boss.SpeedFor(SLOWEST, FASTEST, RANGE);
            boss.Fire(boss.m_rocketGun, boss.m_bossCfg.m_rocketAtkDamage, "mouth", boss.m_rocketGun.m_dirY);
        }
    }

    /// <summary>Bulbs, each lower and slower than the one before.</summary>
    private sealed class XRFinalShoot1AtkState(XRBoss boss) : State
    {
        private const float SLOWEST = 16f, FASTEST = 35f, RANGE = 16.2f;    // as of the parcel
        private const float LOWER = 0.25f, SLOWER = 4f;

        private float m_dirY;

        public override void Init()
        {
            m_dirY = boss.m_bulbGun.m_dirY;
            boss.m_bulbGun.m_speed = boss.SpeedFor(SLOWEST, FASTEST, RANGE);
            boss.Begin(XRBossSkel.State.ShootAtkEye, Fire);
            SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpCock");
        }

        private void Fire(ClipEvent e)
        {
            if (e.Name != SHOOT) return;
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpShot", SHOTS);
            boss.Fire(boss.m_bulbGun, boss.m_bossCfg.m_shootAtkDamage, "eye", m_dirY);
            m_dirY -= LOWER;
            boss.m_bulbGun.m_speed -= SLOWER;
        }
    }

    /// <summary>He folds into one wheel, crosses the arena three times, and leaves by the top. He comes down where the wheel has gone.</summary>
    private sealed class XRTransformAttackState(XRBoss boss, XRBossSkel.State fold, XRBossSkel.State unfold) : State
    {
        private const float TIME = 4.7f;                            // seconds from the roll's beginning until the game moves him: nobody sees him then
        private static readonly Vector2 SIZE = new(0.8f, 0.8f);     // of each of the four boxes
        private static readonly string[] BONES = ["disk", "circle", "circle1", "circle2"];

        private Bone[] m_boxes = [];
        private bool m_isMove, m_isHaveDamage;
        private float m_timeCount;

        public override void Init()
        {
            m_isMove = m_isHaveDamage = false;
            m_timeCount = 0f;
            if (m_boxes.Length == 0) m_boxes = Array.ConvertAll(BONES, boss.m_bossSkel.FindBone);
            boss.Begin(fold, static _ => { }, Roll);
            if (boss.RoomTo(boss.m_direction) < WAY) boss.SetDirection(boss.RoomTo(-1) > boss.RoomTo(1) ? -1 : 1);
        }

        public override void Act()
        {
            if (m_isHaveDamage)
                foreach (Bone box in m_boxes)
                    if (boss.Meets(box.Position, SIZE)) boss.Hurt(boss.m_bossCfg.m_transformAtkDamage);
            if (!m_isMove) return;
            m_timeCount += boss.Delta;
            if (m_timeCount < TIME) return;
            m_isMove = false;
            boss.Object.Position += new Vector3(boss.m_direction * MathF.Min(WAY, boss.RoomTo(boss.m_direction)), 0f, 0f);
            boss.SetDirection(-boss.m_direction);
        }

        private void Roll()
        {
            m_isMove = true;
            boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.Move, () => boss.m_bossSkel.SetAnimNoLoop(unfold, boss.Rest), e =>
            {
                if (e.Name == SHOOT) CameraFollow.I?.Shake(1f);
                else m_isHaveDamage = e.Name != END;
            });
        }
    }

    /// <summary>Shakes off who hits him too often.</summary>
    private sealed class XRFootAtkState(XRBoss boss, XRBossSkel.State clip) : State
    {
        private const int FINAL_DAMAGE = 10;

        public override void Init()
        {
            boss.Begin(clip, e =>
            {
                if (e.Name == SHOOT) boss.Blast("RangeXrBoss_Effects", boss.IsFinalForm ? FINAL_DAMAGE : boss.m_bossCfg.m_footAtkDamage, boss.Object.Position);
            });
            boss.m_isFootAtk = true;
            if (!boss.IsFinalForm) SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpEffort", EFFORTS);
        }
    }
}
