namespace Halvanes;

/// <summary>The drone fights.</summary>
public sealed class MinerHunterSkill : SupportSkill;
