namespace Halvanes.Engine;

/// <summary>What goes down from an object to all below it.</summary>
/// <param name="Clip">In canvas units.</param>
internal readonly record struct Branch(float Alpha, bool TakesTouches, Bounds? Clip)
{
    /// <summary>What comes down from an object and its parents.</summary>
    public static Branch From(SceneObject? target)
    {
        Branch branch = new(1f, true, null);
        for (SceneObject? above = target; above is not null; above = above.Parent)
        {
            if (above.Get<Group>() is { IsOn: true } group) branch = branch.Below(group);
        }
        return branch;
    }

    public Branch Below(Group group) =>
        this with { Alpha = Alpha * Math.Clamp(group.Alpha, 0f, 1f), TakesTouches = TakesTouches && group.TakesTouches };
}
