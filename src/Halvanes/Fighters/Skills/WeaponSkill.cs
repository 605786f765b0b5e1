namespace Halvanes;

/// <summary>A weapon: some shots, and a pause after each.</summary>
public sealed class WeaponSkill : Skill
{
    private const int POWER_SHOT = 3;    // every third one hits harder

    public readonly string m_bulletName;

    private float m_countTimeRefill;    // seconds since the last shot
    private float m_timeFill;           // the pause after it
    private bool m_isRefillDone = true;

    public WeaponSkill(int index, string bulletName) => (m_index, m_bulletName) = (index, bulletName);

    public bool IsRefillDone() => m_isRefillDone;
    public void SetRefillDone(bool done) => m_isRefillDone = done;
    public bool CanShot() => m_bActivated && m_isRefillDone && m_fActivationCounter <= m_fActivationTotal;
    public float GetRefillPercentage() => m_isRefillDone ? 1f : Math.Clamp(m_countTimeRefill / m_timeFill, 0f, 1f);

    public override void OnReset()
    {
        base.OnReset();
        m_countTimeRefill = 0f;
        m_isRefillDone = true;
        if (GameCfg.I is not { } cfg) return;
        float shots = cfg.WeaponSettings(m_index).GetValue(UserStorageHandler.Instance.GetWeaponLevel(m_index));
        m_fActivationTotal = CharacterResource.CurrHat.GetWeaponAmount(shots, (PlayerManager.Weapon)m_index);
    }

    /// <summary>The last shot hits harder.</summary>
    public bool FiresPower() => (int)m_fActivationCounter % POWER_SHOT == 0
        && (PlayerManager.Weapon)m_index is PlayerManager.Weapon.MachineGun or PlayerManager.Weapon.Disc or PlayerManager.Weapon.Pickaxe;

    /// <returns>False when it is not in use.</returns>
    public bool Shot()
    {
        if (!m_bActivated) return false;
        m_fActivationCounter++;
        m_isRefillDone = false;
        m_countTimeRefill = 0f;
        PlayerManager.Weapon weapon = (PlayerManager.Weapon)m_index;
        m_timeFill = weapon switch
        {
            PlayerManager.Weapon.MachineGun => GameCfg.TIME_REFILL_MACHINEGUN,
            PlayerManager.Weapon.Rocket => GameCfg.TIME_REFILL_ROCKET,
            PlayerManager.Weapon.Disc => GameCfg.TIME_REFILL_DISK,
            PlayerManager.Weapon.Pickaxe => GameCfg.TIME_REFILL_AXE,
            _ => GameCfg.TIME_REFILL_MATRIXBOMB,
        };
        if (weapon is PlayerManager.Weapon.Disc or PlayerManager.Weapon.Pickaxe) SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/AxeFire", 4);
        else if (weapon != PlayerManager.Weapon.MachineGun) SoundManager.PlaySoundEvent("event:/gameplay/Effect/Rocket_fall");
        return true;
    }

    public override void OnUpdate(float fDeltaTime, bool bActive)
    {
        if (!bActive || !m_bActivated) return;
        if (m_fActivationCounter >= m_fActivationTotal) m_bActivated = false;
        if (m_isRefillDone) return;
        m_countTimeRefill += fDeltaTime;
        m_isRefillDone = m_countTimeRefill > m_timeFill;
        Level.I?.m_hud.m_weaponBar.SetTimeRefill(GetRefillPercentage());
    }
}
