namespace Halvanes;

/// <summary>A platform that travels and takes along who stands on it.</summary>
public class PlatformController : RaycastController;
