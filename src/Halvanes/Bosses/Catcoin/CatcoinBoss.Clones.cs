using StateMachine;

namespace Halvanes;

/// <summary>Five of her sit in the sky, and only one is real. They drop, the real one last.</summary>
public partial class CatcoinBoss
{
    private static readonly Colour RED = new(0xFF, 0x00, 0x00), COLD = new(0x50, 0x80, 0xFF);    // her eye, and theirs

    private Slot m_eyeSlot = null!;
    private float m_posY;    // of the floor

    /// <param name="together">Copies that drop at once. 1: they go off in a row, from one side to the other.</param>
    private sealed class CcCloneAttack(CatcoinBoss boss, int together) : State
    {
        private const float TIME_TELEPORT = 0.3f, TIME_INVISIBLE = 0.3f, TIME_CLONE = 0.5f, TIME_EYE_BLINK = 0.5f, TIME_CONTINUE = 0.3f, TIME_IDLE = 0.5f;    // seconds
        private const float DISTANCE = 3f;              // units between two of them
        private const float SPEED_DOWN = -0.5f;         // units in a step
        private const float HEIGHT = 1.4f;              // units from her feet to her middle
        private const float HALF = 0.1f;                // units around the line between her paws
        private const float PAWS = -0.36f;              // units from her middle to where they land

        private readonly CatcoinBossSkel[] m_order = new CatcoinBossSkel[4];    // the copies, as they drop
        private int m_falling;                          // copies on their way down

        private int Damage => together switch { 4 => boss.m_bossCfg.m_cloneAttack, 2 => boss.m_bossCfg.m_cloneAttack2, _ => boss.m_bossCfg.m_cloneAttack3 };

        public override void Init()
        {
            m_falling = 0;
            boss.m_posY = boss.Object.Position.Y;
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.StartRoutine(Play());
        }

        public override void Reset()
        {
            ShowEyes(Colour.White, Colour.White);
            boss.m_skel.Object.LocalPosition = default;
            foreach (CatcoinBossSkel copy in boss.m_clones) copy.Object.SetActive(false);
            foreach (SceneObject mark in boss.m_marks) mark.SetActive(false);
        }

        private IEnumerator<Wait> Play()
        {
            yield return Wait.For(boss.Teleport(TIME_TELEPORT, TIME_INVISIBLE, () => boss.m_clonePos));
            yield return Wait.For(Spread());
            Hide();
            yield return Wait.Seconds(TIME_EYE_BLINK);
            ShowEyes(Colour.White, Colour.White);
            for (int i = 0; i < m_order.Length; i++)
            {
                boss.StartRoutine(Drop(m_order[i]));
                if (together == 1) yield return Wait.Seconds(TIME_CONTINUE);
                else while ((i + 1) % together == 0 && m_falling > 0) yield return Wait.Frame;
            }
            if (together > 1) yield return Wait.Seconds(TIME_IDLE);
            yield return Wait.For(Drop(boss.m_skel));
            boss.Object.Position = boss.m_skel.Object.Position;
            boss.m_skel.Object.LocalPosition = default;
            yield return Wait.For(boss.Play(boss.m_skel, CatcoinBossSkel.EAnim.PreGround));
            boss.Rest();
        }

        /// <summary>A coin that is tossed, and two pairs that fly off unseen. Only their trails tell where they are.</summary>
        private IEnumerator<Wait> Spread()
        {
            boss.SetDirection(-1);
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Replication_Loop, true);
            foreach (CatcoinBossSkel copy in boss.m_clones)
            {
                copy.Object.SetActive(true);
                copy.Object.LocalPosition = default;
                copy.SetDirection(-1);
                copy.SetAlpha(0f);
                copy.SetAnim(CatcoinBossSkel.EAnim.Replication_Loop, true);
                copy.m_shadow!.Restart(new Vector3(0f, HEIGHT, 0f), copy.Object);
            }
            Mark(0f);
            for (int i = 0; i < boss.m_clones.Length; i += 2)
            {
                if (i == 0 || together == 4) SoundManager.PlaySoundEvent("event:/gameplay/BossCat/BossCatDuplicate");
                float distance = DISTANCE * (1 + i / 2);
                for (float t = 0f; t < 1f; t += boss.Delta / TIME_CLONE)
                {
                    Place(i, t * distance);
                    yield return Wait.Frame;
                }
                Place(i, distance);
                for (int j = i; j < i + 2; j++)
                {
                    boss.m_clones[j].SetAlpha(1f);
                    boss.m_clones[j].m_shadow!.Stop(false);
                    Mark(boss.m_clones[j].Object.LocalPosition.X);
                }
            }
        }

        /// <summary>On the floor below whoever can be seen there.</summary>
        private void Mark(float place)
        {
            SceneObject mark = MarkAt(place);
            mark.LocalPosition = new Vector3(place + PAWS, boss.m_posY - boss.Object.Position.Y, 0f);
            mark.SetActive(true);
        }

        private SceneObject MarkAt(float place) => boss.m_marks[(int)MathF.Round(place / DISTANCE) + boss.m_marks.Length / 2];

        private void Place(int pair, float distance)
        {
            boss.m_clones[pair].Object.LocalPosition = new Vector3(distance, 0f, 0f);
            boss.m_clones[pair + 1].Object.LocalPosition = new Vector3(-distance, 0f, 0f);
        }

        /// <summary>She changes places with a copy. In a row she is the last one, else her eye gives her away.</summary>
        private void Hide()
        {
            Dice dice = World.Current.Dice;
            boss.m_clones.CopyTo(m_order, 0);
            if (together == 1)
            {
                int way = dice.Float(0f, 1f) >= 0.5f ? -1 : 1;
                Swap(boss.m_clones[way > 0 ? 2 : 3]);
                Array.Sort(m_order, (one, other) => way * one.Object.Position.X.CompareTo(other.Object.Position.X));
            }
            else
            {
                int place = dice.Int(0, m_order.Length + 1);
                if (place < m_order.Length) Swap(m_order[place]);
                for (int i = m_order.Length - 1; i > 0; i--)
                {
                    int other = dice.Int(0, i + 1);
                    (m_order[i], m_order[other]) = (m_order[other], m_order[i]);
                }
                ShowEyes(RED, COLD);
            }
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Idle, true);
            foreach (CatcoinBossSkel copy in m_order) copy.SetAnim(CatcoinBossSkel.EAnim.Idle, true);
        }

        /// <summary>No tail hangs before the one that tells.</summary>
        private void ShowEyes(Colour own, Colour others)
        {
            boss.m_eyeSlot.Colour = own;
            boss.m_skel.m_skel.GetSkel().Order = own == others ? 0 : 1;
            foreach (CatcoinBossSkel copy in boss.m_clones) copy.m_skel.GetSkel().FindSlot("eye")!.Colour = others;
        }

        private void Swap(CatcoinBossSkel copy) =>
            (boss.m_skel.Object.LocalPosition, copy.Object.LocalPosition) = (copy.Object.LocalPosition, boss.m_skel.Object.LocalPosition);

        /// <summary>Wiggles, then comes down claws first. She hurts whom she lands on, and a copy bursts.</summary>
        private IEnumerator<Wait> Drop(CatcoinBossSkel cat)
        {
            m_falling++;
            yield return Wait.For(boss.Play(cat, CatcoinBossSkel.EAnim.Pre_Replication_Down));
            SoundManager.PlaySoundEvent("event:/gameplay/BossCat/BossCatFallDown");
            cat.SetAnim(CatcoinBossSkel.EAnim.Replication_Down_Loop, true);
            Bone left = cat.FindBone("hand_L4"), right = cat.FindBone("hand_R4");
            for (Vector3 place = cat.Object.Position; place.Y > boss.m_posY;)
            {
                place.Y = MathF.Max(place.Y + SPEED_DOWN, boss.m_posY);
                cat.Object.Position = place;
                if (boss.Meets(left.Position, right.Position, HALF)) boss.Hurt(Damage);
                yield return Wait.Frame;
            }
            boss.Blast("RangeCatcoinBoss_Effects", Damage, cat.Object.Position with { X = (left.Position.X + right.Position.X) / 2f });
            MarkAt(cat.Object.LocalPosition.X).SetActive(false);
            if (cat != boss.m_skel) cat.Object.SetActive(false);
            m_falling--;
        }
    }
}
