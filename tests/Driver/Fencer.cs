using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>How somebody who has seen a boss's attacks before answers them. By clip: where to run, and when to jump.</summary>
internal static class Fencer
{
    private const float SHOT_NEAR = 2.2f, WHEEL_NEAR = 7f, COIN_NEAR = 4f, ROLL_NEAR = 6f;    // units at which one jumps over something

    /// <param name="away">Units between the two.</param>
    /// <param name="step">Of the clip.</param>
    /// <returns>1: towards him, -1: away from him, 0: stays. Null: it is safe to strike.</returns>
    public static (int Run, bool Jump)? Answer(BossEntity boss, Player hero, float away, float step) => boss.m_skelHanlder.m_skel.GetSkel().Current!.Clip switch
    {
        "EyeBeam" when step < 68f => (0, step is > 32f and < 40f),
        "Cock" or "Fines" when away > 3f => (1, Arena.NearestShot(hero) < SHOT_NEAR),
        "AntlerThrow" when step < 115f => away < 3f ? (1, false) : (0, Between(step, 8f + 4f * away, 14f)),
        "SpinUp" => (-1, false),
        "SpinLoop" => (0, away < COIN_NEAR && boss.m_direction * (hero.Object.Position.X - boss.Object.Position.X) > 0f),
        "Stamp" when boss is StellarBoss && step < 60f => (0, Between(step, 34f, 5f)),
        "Wheelie" when step < 70f => (away < 4f ? -1 : 0, Between(step, 42f, 8f)),
        "Stomp" when step < 58f => (away < 4f ? -1 : 0, Between(step, 30f, 8f)),
        "Stamp" when step < 64f => (away < 4f ? -1 : 0, Between(step, 30f, 8f)),

        "BufferPunch" when step < 66f => (away < 6.5f ? 1 : -1, false),
        "ChimneyVolley" or "ChimneyVolleyUp" or "BulbBurst" when away > 2f => (1, false),
        "FullBeam" or "FullBeamUp" when step < 96f => away < 6f ? (1, false) : (0, Between(step, 58f, 8f)),
        "Express" or "ExpressUp" when step < 80f => (0, Between(step, 33f, 4f)),
        "Fold" or "FoldDown" or "Rise" or "Unfold" or "Angry" => (0, false),
        "Roll" => (0, step > 50f && MathF.Abs(boss.m_skelHanlder.m_skel.GetSkel().FindBone("disk")!.Position.X - hero.Object.Position.X) is > 2f and < WHEEL_NEAR),

        "Lunge" when step < 75f => (0, away < 8f && Between(step, 40f, 6f)),
        "Shovel" when step < 68f && away < 4f => (-1, false),
        "Twins" => (0, away < 4f ? Between(step % 56f, 34f, 6f) : Arena.NearestShot(hero) < SHOT_NEAR),
        "Howl" when step > 45f => (-1, false),
        "BigOne" when step < 75f => (0, Between(step, 18f + 5f * away, 6f)),
        "Hot" when step < 84f => (-1, false),

        "Kick" when step < 60f => (0, away < 5f && Between(step, 33f, 6f)),
        "Receiver" when step < 67f && away > 2.6f => (0, Between(step, 41f, 5f)),    // at his feet it meets nobody
        "Tantrum" or "HangUp" when step < 170f => (away < 6f && step < 110f ? -1 : 0, Between(step, 94f + 5f * away, 8f)),
        "Burst" when step < 110f => (0, Between(step, 33f + 3.75f * MathF.Max(away - 3f, 0f), 9f)),
        "ForYou" when step < 90f => (step > 30f ? -1 : 0, false),
        "Conference" when step < 124f && away > 2.2f => (away < 9.5f ? 1 : -1, false),
        "Broadcast" when step < 252f => (0, Between(step % 60f, (39f + 7.3f * MathF.Max(away - 3f, 0f)) % 60f, 5f)),

        _ when boss is CatcoinBoss { CurrentState: CatcoinBoss.OrderState.CloneAttack or CatcoinBoss.OrderState.CloneAttack2 or CatcoinBoss.OrderState.CloneAttack3 } cat => (BetweenCopies(cat, hero), false),
        "HighClaw" or "Pounce" when step < 66f && away > 1.2f => (1, false),
        "TailSweep" when step is > 20f and < 62f => (0, Between(step, 29f, 8f)),
        "RollLoop" => boss.m_velocity.X == 0f ? (-1, false) : (0, away < ROLL_NEAR && boss.m_direction * (hero.Object.Position.X - boss.Object.Position.X) > 0f),
        "VanishLoop" or "Catch" => (-1, false),

        "LongSwing" when step < 60f => (0, Between(step, 30f, 8f)),
        "HammerDown" when step < 60f => (away < 2.6f ? 1 : -1, false),
        "HugReach" when step < 56f => (0, Between(step, 28f, 8f)),
        "GripReach" => (away < 2.2f ? 1 : -1, false),
        "Coughs" => (away > 3f ? 1 : 0, Arena.NearestShot(hero) < SHOT_NEAR - 0.2f),
        "IdleLoop" or "WalkLoop" when boss is ASHBoss && Arena.NearestShot(hero) < SHOT_NEAR - 0.2f => (0, true),    // they are still on their way
        "WalkLoop" when boss is ASHBoss => boss.m_direction * (hero.Object.Position.X - boss.Object.Position.X) > 0f ? (1, away < 2.8f) : (away > 3f ? 1 : 0, false),
        _ when boss is FinalBoss last => Answer(last, hero, away, step),
        _ => null,
    };

    /// <summary>Where Nullcoin's columns leave room.</summary>
    private static readonly float[] GAPS = [-9f, -3f, 1f, 5f, 10f];

    private static (int Run, bool Jump)? Answer(FinalBoss boss, Player hero, float away, float step)
    {
        const float ROOM = 2.6f;    // units between the middle of a blow and where one is safe
        float way = hero.Object.Position.X - boss.Object.Position.X;
        int side = way < 0f ? -1 : 1;
        bool over = Arena.NearestShot(hero) < SHOT_NEAR;
        if (UnderPiece(boss, hero) != 0 || Arena.IsBelowShot(hero)) return ((away > 7.5f ? -side : (int)hero.GetDirection()) * -side, over);    // runs on
        switch (boss.CurrentState)
        {
            case >= FinalBoss.OrderState.HandAtkL1 and <= FinalBoss.OrderState.HandAtkR3 when step < 64f:
                float zone = boss.m_bossCfg.m_handAtkPos[boss.CurrentState.Value - FinalBoss.OrderState.HandAtkL1];
                return MathF.Abs(way - zone) < ROOM ? (1, false) : null;
            case FinalBoss.OrderState.HandAtkCenter when step < 62f:
                return (away < ROOM + 1f ? -1 : 0, Between(step, 51f, 6f));
            case FinalBoss.OrderState.BiteAtk when step < 64f:
                return (away < ROOM ? -1 : 0, false);
            case FinalBoss.OrderState.FireAtk when step < 166f && (way < 1.8f || step > 50f) && boss.m_skelHanlder.m_skel.GetSkel().Current!.Clip == "Breath":
                return way > 1.8f ? (0, false) : way > -2f || (away < 5f && step < 60f) ? (-side, false) : (0, Between(step, 128f, 10f));    // to his right side
            case FinalBoss.OrderState.FireEruption when GAPS.MinBy(gap => MathF.Abs(gap - way)) is var gap && MathF.Abs(way - gap) > 0.3f:
                return (way < gap == way < 0f ? 1 : -1, false);
            case FinalBoss.OrderState.Shot1 or FinalBoss.OrderState.Shot2 when over:
                return (0, true);
            case FinalBoss.OrderState.Shot1 when step < 50f:
                return (away < 3.2f ? -1 : 0, false);
            default:
                return over ? (0, true) : null;
        }
    }

    /// <summary>Which way leads out from under a piece of Nullcoin's ceiling: -1 left, 1 right, 0: none falls on him.</summary>
    public static int UnderPiece(FinalBoss boss, Player hero, float room = 1.5f)
    {
        const float WALL = 9f;    // units from him: further out there is no room to run
        List<WindCollider> pieces = [];
        boss.World.FindAll(pieces);
        Vector3 place = hero.Object.Position;
        WindCollider? piece = pieces.Find(piece => piece.Object.IsActive && piece.IsWhole && MathF.Abs(piece.Object.Position.X - place.X) < room && piece.Object.Position.Y > place.Y);
        if (piece is null) return 0;
        float way = place.X - boss.Object.Position.X;
        return MathF.Abs(way) > WALL ? -MathF.Sign(way) : piece.Object.Position.X > place.X ? -1 : 1;
    }

    /// <summary>They land 3 units apart.</summary>
    private static int BetweenCopies(CatcoinBoss cat, Player hero)
    {
        float way = (hero.Object.Position.X - cat.m_clonePos.X - 1.14f) / 3f;    // whole where nobody lands
        way = MathF.Round(way) - way;
        return MathF.Abs(way) < 0.06f ? 0 : way * (cat.Object.Position.X - hero.Object.Position.X) > 0f ? 1 : -1;
    }

    private static bool Between(float step, float from, float length) => step >= from && step < from + length;
}
