namespace Halvanes;

/// <summary>A gun that one sees.</summary>
public class GunSkel : Entity
{
    public int m_weaponIndex;
    public WeaponSkill? m_skillOwned;

    public void Shot() { }
}
