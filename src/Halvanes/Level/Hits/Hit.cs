namespace Halvanes;

/// <summary>What somebody is hit with. The level finds out who; what it does to him is his own affair.</summary>
public readonly struct Hit
{
    public enum Kind
    {
        Blow,     // the hero's, with both feet on the ground, or an enemy's
        Power,    // his from the air, out of a dash or of a skill: breaks furniture at once
        Drone,
        Shot,
        Blast,
        Hole,     // the matrix bomb's: swallows whoever is not too big
    }

    public required Kind By { get; init; }
    public int Damage { get; init; }
    public Vector3 Way { get; init; }           // from the attacker, 1 long
    public Vector3 Place { get; init; }         // where it lands; of a blast its middle
    public bool Throws { get; init; }           // he flies
    public Bullet? Shot { get; init; }
    public WeaponType Weapon { get; init; }     // of the hero, for missions
    public SceneObject? From { get; init; }     // to blame
    public PlayerSkel.DamageType Type { get; init; }
    public bool Sticks { get; init; }           // it pushes nobody: the hero stands where he is, a guardian goes on with what he does
}
