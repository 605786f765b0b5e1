namespace Halvanes;

/// <summary>The guns that one sees in the hero's hand.</summary>
public class PlayerWeapons : Component
{
    public List<GunSkel> m_gunList = [];

    public GunSkel? GetGunFromSkillIndex(int index)
    {
        foreach (GunSkel gun in m_gunList)
            if (gun.m_weaponIndex == index) return gun;
        return null;
    }

    public void ChangeDir(Entity.FaceDir dir)
    {
        foreach (GunSkel gun in m_gunList) gun.m_faceDir = dir;
    }
}
