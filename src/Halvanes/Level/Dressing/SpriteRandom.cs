namespace Halvanes;

/// <summary>Shows one of several pictures, another one each time it is switched on.</summary>
public class SpriteRandom : Component
{
    public Sprite[] m_listSprite = [];

    protected override void OnActivated()
    {
        if (m_listSprite.Length > 0) Object.Get<Picture>()!.Sprite = m_listSprite[World.Dice.Int(0, m_listSprite.Length)];
    }
}
