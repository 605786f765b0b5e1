namespace Halvanes;

/// <summary>A segment's own ground: its limits count from the level's beginning.</summary>
public class NormalTiledInfo : TiledInfo;
