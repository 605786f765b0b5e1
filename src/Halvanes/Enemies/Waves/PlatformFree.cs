namespace Halvanes;

/// <summary>A part of a level that no segment owns.</summary>
public class PlatformFree : Component;
