namespace Halvanes;

/// <summary>Nothing hits the hero.</summary>
public sealed class ShieldSkill : SupportSkill;
