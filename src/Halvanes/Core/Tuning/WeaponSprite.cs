namespace Halvanes;

/// <summary>How the shops in a level show a weapon.</summary>
public sealed class WeaponSprite : Record
{
    public string m_name => Name;
    public Sprite? m_sprite;
    public PlayerManager.Weapon m_weaponType;
}
