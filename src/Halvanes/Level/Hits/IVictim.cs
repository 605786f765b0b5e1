namespace Halvanes;

/// <summary>Whoever blows, shots and blasts can hit: fighters, bosses, crates, breakable traps.</summary>
public interface IVictim
{
    SceneObject Object { get; }

    /// <summary>Remembers the blow that has hit it, so that none hits twice.</summary>
    Entity? Skel { get; }

    /// <summary>The hero bounces off whom he hits from the air.</summary>
    bool IsFighter => true;

    /// <summary>All that a shot can touch lies in here.</summary>
    Bounds Reach { get; }

    /// <param name="byHero">He or his helpers, else his enemies.</param>
    bool CanBeHit(Hit.Kind by, bool byHero);

    /// <summary>The hero's blow reaches it, and hasn't hit it before.</summary>
    bool IsStruckBy(Player hero);

    /// <summary>A shot within its reach touches it.</summary>
    bool IsShotBy(Bullet shot) => true;

    /// <returns>True when that stops a shot, or when a blast is done with it.</returns>
    bool TakeHit(in Hit hit);
}
