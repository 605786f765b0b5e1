namespace Halvanes;

/// <summary>A story told in pictures.</summary>
public class TUTScene : Component;
