using StateMachine;

namespace Halvanes;

/// <summary>Two ways to hold a friend. However one of them ends, the hero is free then.</summary>
public partial class ASHBoss
{
    private static readonly Vector3 IN_HAND = new(0f, -0.7f, 0f);    // units from his glove to the hero's feet

    /// <summary>Opens his arms, presses the hero to his side and falls asleep over him. Whoever strikes and strikes gets away.</summary>
    private sealed class ASHAttack_Hold_1(ASHBoss boss) : State
    {
        private const float EACH = 0.367f;                                              // seconds between two squeezes
        private static readonly Vector2 SIZE = new(3f, 2f), OFFSET = new(-1f, -0.8f);    // units; he closes his arms only once

        private float m_damageTimeTick;

        public override void Init()
        {
            boss.SetDirection();
            boss.Begin(ASHBossSkel.EAnim.Attack_Hold_1_Prev, e =>
            {
                if (e.Name != HOLD || !boss.Catches("hand_L3", SIZE, OFFSET)) return;
                m_damageTimeTick = 0f;
                boss.HurtHeld(boss.m_bossCfg.m_attackHold1Damage, PlayerSkel.DamageType.Hold);
            }, () =>
            {
                if (boss.IsHolding) boss.m_skel.SetAnim(ASHBossSkel.EAnim.Attack_Hold_1_Loop, true);
                else boss.Begin(ASHBossSkel.EAnim.Attack_Hold_1_Back);
            });
        }

        public override void Act()
        {
            if (!boss.IsHolding)
            {
                if (boss.m_skel.Is(ASHBossSkel.EAnim.Attack_Hold_1_Prev)) boss.LookAfter();
                return;
            }
            m_damageTimeTick += boss.Delta;
            if (m_damageTimeTick >= EACH)
            {
                m_damageTimeTick = 0f;
                boss.HurtHeld(boss.m_bossCfg.m_attackHold1Damage, PlayerSkel.DamageType.Hold);
            }
            if (boss.Hero.m_skelHanlder.IsDamageHoldState() && !boss.Hero.IsImmortal()) return;
            boss.LetGo();
            boss.Begin(ASHBossSkel.EAnim.Damage_Hold);
        }
    }

    /// <summary>Waves, takes the hero by the head and knocks at his own door with him. Nobody opens.</summary>
    private sealed class ASHAttack_Hold_2(ASHBoss boss) : State
    {
        private static readonly Vector2 SIZE = new(1.6f, 2f);    // units

        private bool m_holding;    // his hand is open, and comes down

        public override void Init()
        {
            m_holding = false;
            boss.SetDirection();
            boss.Begin(ASHBossSkel.EAnim.Attack_Hold_2_Prev, e => m_holding |= e.Name == HOLD, () =>
            {
                m_holding = false;
                if (boss.IsHolding) boss.Begin(ASHBossSkel.EAnim.Attack_Hold_2_Loop, Knock, Back);
                else Back();
            });
        }

        public override void Act()
        {
            if (boss.m_skel.Is(ASHBossSkel.EAnim.Attack_Hold_2_Prev)) boss.LookAfter();
            if (boss.IsHolding && boss.Hero.IsDeath()) boss.LetGo();
            if (!m_holding || boss.IsHolding || !boss.Catches("hand_L4", SIZE, default)) return;
            if (CameraFollow.I is { } camera) camera.IsActive = false;
            SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpCock");
        }

        private void Knock(ClipEvent e)
        {
            if (e.Name == HOLD) boss.LetGo();
            if (e.Name != ATTACK || !boss.IsHolding) return;
            CameraFollow.I?.Shake(1f);
            boss.HurtHeld(boss.m_bossCfg.m_attackHold2Damage, PlayerSkel.DamageType.Normal);
        }

        private void Back()
        {
            boss.LetGo();
            boss.Begin(ASHBossSkel.EAnim.Attack_Hold_2_Back);
        }
    }

    public bool IsHolding => m_hand.IsActive;

    /// <summary>Closes his hand.</summary>
    /// <param name="offset">Units from the bone to the middle of where it reaches, while he looks to the right.</param>
    /// <returns>True when the hero is in it.</returns>
    private bool Catches(string bone, Vector2 size, Vector2 offset)
    {
        Vector3 middle = m_skel.FindBone(bone).Position + new Vector3(offset.X * m_direction, offset.Y, 0f);
        if (!Meets(middle, size) || !Hero.CanBeHeld) return false;
        m_hand.SetActive(true);
        Carry();
        Hero.FollowTargetOffset = IN_HAND;
        Hero.SetFollowTarget(m_hand);
        return true;
    }

    private void Carry()
    {
        m_hand.Position = m_glove.Position;
        m_hand.Angle = m_glove.Angle;
    }

    private void LetGo()
    {
        if (!IsHolding) return;
        m_hand.SetActive(false);
        Vector3 place = Hero.Object.Position;
        Hero.Object.Position = place with { Y = MathF.Max(place.Y, Object.Position.Y) };    // not below his floor
        Hero.FollowTargetOffset = default;
        Hero.UnFollowTarget(new Vector3(MathF.Sign(place.X - Object.Position.X), -1f, 0f));
        if (CameraFollow.I is { } camera) camera.IsActive = true;
    }
}
