namespace Halvanes;

/// <summary>She vanishes and stands beside the hero, takes him by the collar, carries him up and throws him down.</summary>
public partial class CatcoinBoss
{
    private const float FALL = -20f;    // units per second, each second, after she has been in the air

    /// <summary>Plays a clip to its end.</summary>
    private IEnumerator<Wait> Play(CatcoinBossSkel cat, CatcoinBossSkel.EAnim clip, Action<ClipEvent>? onEvent = null)
    {
        cat.SetAnimNoLoop(clip, null, onEvent);
        Playing playing = cat.m_skel.GetSkel().Current!;
        while (!playing.IsDone) yield return Wait.Frame;
    }

    /// <summary>Fades out, is nowhere, and fades in elsewhere. There she hangs in the air.</summary>
    /// <param name="fade">Seconds.</param>
    /// <param name="gone">Seconds.</param>
    private IEnumerator<Wait> Teleport(float fade, float gone, Func<Vector3> place)
    {
        m_velocity = Vector2.Zero;
        m_skel.SetAnim(CatcoinBossSkel.EAnim.Jump_Loop, true);
        for (float t = 0f; t < 1f; t += Delta / fade)
        {
            m_skel.SetAlpha(1f - t * t);
            yield return Wait.Frame;
        }
        m_skel.SetAlpha(0f);
        yield return Wait.Seconds(gone);
        Object.Position = place();
        m_velocity = Vector2.Zero;
        m_gravity = 0f;
        SetDirection();
        for (float t = 0f; t < 1f; t += Delta / fade)
        {
            m_skel.SetAlpha(t * t);
            yield return Wait.Frame;
        }
        m_skel.SetAlpha(1f);
    }

    private sealed class CcAttackHold(CatcoinBoss boss) : Stalk(boss, 1f, 0.2f, 1f)
    {
        private const int TELEPORT_TIMES = 3;                           // at most
        private const int WHOOSHES = 3;                                 // variants of the sounds
        private const float AGAIN = 0.5f;                               // how often she only teases
        private const float TIME_TELEPORT = 0.5f, TIME_INVISIBLE = 0.5f, TIME_DELAY_FLY = 0.5f;    // seconds
        private const float BESIDE = 1.4f;                              // units from the hero
        private const float JUMP = 10f, THROW = 40f;                    // units per second
        private static readonly Vector2 CLAWS = new(1.8f, 1.8f);        // units
        private static readonly Vector3 COLLAR = new(0f, -1.5f, 0f);    // from her paw to his feet

        private bool m_isAttack, m_isSuccessHold;

        public override void Init()
        {
            m_isAttack = m_isSuccessHold = false;
            base.Init();
        }

        public override void Act()
        {
            base.Act();
            Vector3 paw = Boss.m_handLBone.Position;
            Boss.m_attackLTransform.Position = paw with { Y = MathF.Max(paw.Y, Boss.Object.Position.Y - COLLAR.Y) };    // his feet stay above the floor
            if (!m_isAttack || !Boss.Hero.CanBeCarried || !Boss.Meets(paw, CLAWS)) return;
            m_isAttack = false;
            m_isSuccessHold = true;
            Boss.Hero.FollowTargetOffset = COLLAR;
            Boss.Hero.SetFollowTarget(Boss.m_attackLTransform);
        }

        /// <summary>Whoever hangs in her claws is free.</summary>
        public override void Reset() => Release(default);

        protected override void Run()
        {
            base.Run();
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossCat/BossCatWhoosh", WHOOSHES);
        }

        protected override void Arrive() => Boss.StartRoutine(Grab());

        private IEnumerator<Wait> Grab()
        {
            int teleports = 0;
            do yield return Wait.For(Boss.Teleport(TIME_TELEPORT, TIME_INVISIBLE, Beside));
            while (++teleports < TELEPORT_TIMES && Boss.World.Dice.Float(0f, 1f) <= AGAIN);

            Boss.SetDirection();
            SoundManager.PlaySoundEvent("event:/gameplay/BossCat/BossCatCatch");
            yield return Wait.For(Boss.Play(Boss.m_skel, CatcoinBossSkel.EAnim.Attack_hold, _ => m_isAttack = true));
            m_isAttack = false;
            if (m_isSuccessHold)
            {
                Boss.m_gravity = FALL;
                Boss.m_velocity.Y = JUMP;
                Boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Attack_hold_loop, true);
                SoundManager.PlaySoundEvent("event:/gameplay/BossCat/BossCatJumpUp");
                do yield return Wait.Frame;
                while (Boss.m_velocity.Y > 0f);
                Boss.m_gravity = Boss.m_velocity.Y = 0f;
                yield return Wait.Seconds(TIME_DELAY_FLY);
                yield return Wait.For(Boss.Play(Boss.m_skel, CatcoinBossSkel.EAnim.Attack_hold_through, _ => Throw()));
            }
            Boss.m_gravity = FALL;
            Boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.DownLoop, true);
            do yield return Wait.Frame;
            while (!Boss.m_controller.m_collisionInfo.below);
            yield return Wait.For(Boss.Play(Boss.m_skel, CatcoinBossSkel.EAnim.PreGround));
            Boss.Rest();
        }

        /// <summary>On the hero's outer side, or on the other one where a wall is in the way.</summary>
        private Vector3 Beside()
        {
            Vector3 hero = Boss.Hero.Object.Position;
            float side = Boss.Object.Position.X < Boss.m_clonePos.X ? -BESIDE : BESIDE;
            if (MathF.Abs(hero.X + side - Boss.m_clonePos.X) > ROOM) side = -side;
            return hero + new Vector3(side, 0f, 0f);
        }

        private void Throw()
        {
            Release(new Vector3(Boss.m_direction, -1f, 0f) * THROW);
            Boss.Hurt(Boss.m_bossCfg.m_blow, Boss.m_direction);
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/BossCatWhoosh", WHOOSHES);
        }

        private void Release(Vector3 way)
        {
            m_isAttack = false;
            if (!m_isSuccessHold) return;
            m_isSuccessHold = false;
            Boss.Hero.FollowTargetOffset = default;
            Boss.Hero.UnFollowTarget(way);
        }
    }
}
