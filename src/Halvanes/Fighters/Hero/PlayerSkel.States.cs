namespace Halvanes;

/// <summary>All states of the hero, with what is true in each: a new one is a row here.</summary>
public partial class PlayerSkel
{
    public enum State
    {
        Invalid = -1, Intro = 0, Idle, Run, PreJump, JumpLoop, PreDoubleJump, PreDown, DownLoop, PreGround,
        Attack, AttackRange, PreSkill, PreSkillLoop, Skill, Skill2, Skill3, AirAttack, HighKickAttack,
        Damage, DamageBig, DamageTrap, DamageElectric, DamageHold, EscapeHold, Dead, Outro, Win, Revive, FollowingTarget, Count,
    }

    [Flags]
    public enum Trait
    {
        None = 0,
        Blow = 1 << 0,        // he strikes
        AirBlow = 1 << 1,     // from the air: holding on is a charge as soon as he lands
        Skill = 1 << 2,       // he strikes with a full charge
        Charge = 1 << 3,      // he gathers one
        Dash = 1 << 4,        // the blow carries him
        Hurt = 1 << 5,        // somebody has hit him
        Held = 1 << 6,        // somebody holds him
        Safe = 1 << 7,        // nothing hurts him
        Stands = 1 << 8,      // the move buttons only turn him
        Waits = 1 << 9,       // a press on the hit button waits for the end
        Ignores = 1 << 10,    // such a press is lost
        Lasts = 1 << 11,      // the end of its clip leads nowhere
        Dust = 1 << 12,       // it begins with some
        Passive = 1 << 13,    // nothing follows from what he does
        Leaves = 1 << 14,     // he no longer listens
    }

    /// <summary>One row a state, in the enum's order: its clip, and its traits.</summary>
    private static readonly (string Clip, Trait Traits)[] l_animNames =
    [
        ("Intro", Trait.None),
        ("IdleLoop", Trait.Lasts),
        ("RunLoop", Trait.Lasts | Trait.Dust),
        ("PreJump", Trait.None),
        ("JumpLoop", Trait.None),
        ("PreDoubleJump", Trait.None),
        ("PreDown", Trait.None),
        ("DownLoop", Trait.None),
        ("PreGround", Trait.None),
        ("Attack", Trait.Blow | Trait.Stands | Trait.Waits),
        ("AttackFootRange", Trait.Blow | Trait.Dash | Trait.Waits | Trait.Dust),
        ("PreSkill", Trait.Charge | Trait.Stands),
        ("PreSkillLoop", Trait.Charge | Trait.Stands),
        ("Skill", Trait.Skill | Trait.Safe | Trait.Stands),
        ("SkillUpgradeLoop", Trait.Skill | Trait.Dash | Trait.Safe | Trait.Stands),
        ("SkillUpgradeLoop", Trait.Skill | Trait.Safe | Trait.Stands),
        ("AirAttackLoop", Trait.Blow | Trait.AirBlow | Trait.Waits | Trait.Ignores),
        ("HighKickAttack", Trait.Blow | Trait.AirBlow),
        ("Damage", Trait.Hurt | Trait.Waits | Trait.Ignores),
        ("DamageBig", Trait.Hurt | Trait.Waits | Trait.Ignores),
        ("DamageBigLoop", Trait.Waits),
        ("DamagEelectricityLoop", Trait.None),
        ("DamageHoldLoop", Trait.Hurt | Trait.Held | Trait.Stands | Trait.Ignores),
        ("EscapeHold", Trait.Held | Trait.Safe | Trait.Stands),
        ("Dead", Trait.Ignores | Trait.Passive),
        ("Out", Trait.Leaves),
        ("Win", Trait.Leaves),
        ("JumpAttackSkill", Trait.Safe | Trait.Lasts),
        ("DamageHoldLoop", Trait.Waits | Trait.Passive),
    ];

    public static bool Has(State s, Trait any) => s != State.Invalid && (l_animNames[(int)s].Traits & any) != 0;

    public string GetAnimFromState(State s) => l_animNames[(int)s].Clip;
    public State GetState() => m_state;
    public bool IsState(State s) => m_state == s;

    /// <summary>At least one of these.</summary>
    public bool IsAny(Trait traits) => Has(m_state, traits);
}
