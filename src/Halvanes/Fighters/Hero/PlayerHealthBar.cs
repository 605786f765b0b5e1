namespace Halvanes;

/// <summary>A meter on the HUD.</summary>
public class PlayerHealthBar : Component
{
    public Picture? m_imgWeapon;

    public void UpdateMeter(EntityStat stat, bool reset) { }
    public void SetTimeRefill(float part) { }
}
