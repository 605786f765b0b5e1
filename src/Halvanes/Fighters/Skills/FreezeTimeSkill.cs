namespace Halvanes;

/// <summary>All enemies slow down.</summary>
public sealed class FreezeTimeSkill : SupportSkill;
