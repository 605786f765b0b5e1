namespace Halvanes;

/// <summary>A small shield that rises over an enemy who has stopped a hit.</summary>
public class ShieldBlock : Component
{
    private const float TIME = 0.5f;       // seconds
    private const float RISE = 1.5f;       // units
    private const byte PALE = 76;          // alpha at its end

    public Picture m_spriteRender = null!;

    public void Show(Vector3 Pos)
    {
        Object.SetActive(true);
        Object.Position = Pos;
        World.Tweens.Move(Object, Pos + new Vector3(0f, RISE, 0f), TIME, local: false);
        m_spriteRender.Colour = Colour.White;
        World.Tweens.Tint(m_spriteRender, Colour.White with { A = PALE }, TIME).Then(() => Object.SetActive(false));
    }
}
