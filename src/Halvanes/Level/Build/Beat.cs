namespace Halvanes;

/// <summary>A set piece of a level. A new one is one class: the element &lt;Gap n="3"/&gt; is built by GapBeat.</summary>
public abstract class Beat
{
    public float N { get; set; }

    /// <summary>Who lives there, as templates. "/" stands between the waves of a fight.</summary>
    public string[] Who { get; set; } = [];

    /// <summary>The text that belongs to it.</summary>
    public string Name { get; set; } = "";

    /// <summary>0 is a breath, 5 a boss. Two hard ones never stand side by side.</summary>
    public virtual int Difficulty => 0;

    /// <summary>Beats that share its place: the widest lays the floor, the others stand in its middle.</summary>
    public List<Beat> Inside { get; } = [];

    /// <summary>A fight in waves, which says so: the road stops until it is won.</summary>
    public bool IsAnnounced => Array.IndexOf(Who, "/") >= 0 || Inside.Exists(static beat => beat.IsAnnounced);

    /// <summary>Somebody lives there who doesn't keep to a place of his own.</summary>
    public bool IsFight => (Who.Length > 0 && this is not (PenBeat or AtticBeat or VaultBeat or ChaseBeat)) || Inside.Exists(static beat => beat.IsFight);

    public int Count => (int)N;

    /// <summary>Lays its floor from left to right, and puts on it what belongs there.</summary>
    public abstract void Build(Road road);
}
