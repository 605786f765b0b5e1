namespace Halvanes;

/// <summary>A part of a belt, and its pictures in turn.</summary>
public class ConveyorSpriteStruct
{
    public Picture m_conveyorPart = null!;
    public Sprite[] m_spriteAnimations = [];
}
