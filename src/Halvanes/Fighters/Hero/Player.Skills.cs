namespace Halvanes;

/// <summary>What he has picked up: supports that run for a while, and a stack of weapons with one in hand.</summary>
public partial class Player
{
    private static readonly Vector3 BEFORE_CAMERA = new(0f, 0f, 10f);

    private readonly Skill[] m_skills = new Skill[(int)PlayerManager.Skill.Count];
    private readonly WeaponSkill[] m_weaponSkills = new WeaponSkill[(int)PlayerManager.Weapon.Count];
    public readonly List<WeaponSkill> m_activedWeaponList = [];    // the last one is in his hand
    private readonly EntityStat m_weaponStat = new();
    private GunDesc? m_currGunDesc;
    private WeaponSkill? m_firing;    // while the button is held

    public static WeaponType GetWeaponTypeFromWeapon(PlayerManager.Weapon w) => w switch
    {
        PlayerManager.Weapon.MachineGun => WeaponType.MachineGun,
        PlayerManager.Weapon.Rocket => WeaponType.Rocket,
        PlayerManager.Weapon.Disc => WeaponType.Disc,
        PlayerManager.Weapon.Pickaxe => WeaponType.Axe,
        PlayerManager.Weapon.MatrixBomb => WeaponType.MatrixBomb,
        _ => WeaponType.Invalid,
    };

    public static SupportType GetSupportTypeFromSupport(PlayerManager.Skill w) => w switch
    {
        PlayerManager.Skill.Shield => SupportType.Shield,
        PlayerManager.Skill.StopTimer => SupportType.Timer,
        PlayerManager.Skill.MinerHunter => SupportType.Miner,
        _ => SupportType.Invalid,
    };

    public void ActiveSkill(PlayerManager.Skill s)
    {
        m_skills[(int)s].Activate(true);
        if (s == PlayerManager.Skill.Shield) m_effHandler.PlaySkillEffect(s, default, m_centerPos);
        else m_effHandler.PlaySkillEffect(s, BEFORE_CAMERA, CameraFollow.I?.Object);
    }

    public bool IsSkillActived(PlayerManager.Skill s) => m_started && m_skills[(int)s].IsActivated();
    public Skill GetSkill(PlayerManager.Skill s) => m_skills[(int)s];

    /// <param name="reset">Fills it up.</param>
    public void ActiveWeapon(PlayerManager.Weapon w, bool reset)
    {
        WeaponSkill weapon = m_weaponSkills[(int)w];
        if (reset) weapon.OnReset();
        weapon.Activate(true);
        m_activedWeaponList.Remove(weapon);
        m_activedWeaponList.Add(weapon);
        UpdateGunDesc();
    }

    public bool IsWeaponActived(PlayerManager.Weapon w) => m_weaponSkills[(int)w].IsActivated();
    public bool HaveActivedWeapon() => m_activedWeaponList.Count > 0;
    public WeaponSkill? GetCurrWeaponSkill() => HaveActivedWeapon() ? m_activedWeaponList[^1] : null;
    public GunDesc? GetCurrGunDesc() => m_currGunDesc;

    /// <summary>The shots that are left, for the HUD.</summary>
    public EntityStat GetCurrWeaponStat()
    {
        if (GetCurrWeaponSkill() is { } weapon)
            m_weaponStat.Init(0f, weapon.m_fActivationTotal, weapon.m_fActivationTotal - weapon.m_fActivationCounter);
        return m_weaponStat;
    }

    public void UpdateGunDesc()
    {
        if (GetCurrWeaponSkill() is not { } weapon) return;
        GunSkel? gun = m_weapons?.GetGunFromSkillIndex(weapon.m_index);
        m_currGunDesc = GameCfg.I?.GetGunByName(weapon.m_bulletName) ?? (gun is { m_gunDescs.Count: > 0 } ? gun.m_gunDescs[0] : null);
    }

    /// <summary>The one at the bottom of the stack comes into his hand.</summary>
    public void ChangeWeaponSkill()
    {
        if (m_activedWeaponList.Count < 2) return;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ChangeWeaponSkill");
        TakeInHand(m_activedWeaponList[0]);
        Level.I?.UpdateHud(true);
    }

    /// <summary>No shot is wasted on a keeper who still speaks.</summary>
    public bool CanShoot() =>
        Level.I?.IsMeetBoss() != true
        && !m_skelHanlder.IsInHoldState() && State != PlayerSkel.State.FollowingTarget
        && !IsBusyWithSkill() && GetCurrWeaponSkill()?.IsRefillDone() == true;

    public void OnSkillInputDown()
    {
        if (!CanShoot() || GetCurrWeaponSkill() is not { } weapon) return;
        m_skelHanlder.StopFunnyAnim();
        if (m_weapons?.GetGunFromSkillIndex(weapon.m_index) is { } gun)
        {
            gun.Shot();
            return;
        }
        m_firing = weapon;
        Fire();
    }

    public void OnSkillInputUp() { }    // the button itself is asked

    public void EatPickup(Pickup p) => m_effHandler.PlayEatPickupEffect(p.m_type, p.Object.Position);

    private void CreateSkills()
    {
        m_skills[0] = new ShieldSkill();
        m_skills[1] = new FreezeTimeSkill();
        m_skills[2] = new MinerHunterSkill();
        for (int i = 0; i < m_skills.Length; i++)
        {
            m_skills[i].m_index = i;
            m_skills[i].OnReset();
        }
        for (int i = 0; i < m_weaponSkills.Length; i++)
        {
            m_weaponSkills[i] = new WeaponSkill(i, PlayerManager.l_szBulletNames[i]);
            m_weaponSkills[i].OnReset();
            if (m_weapons?.GetGunFromSkillIndex(i) is { } gun) gun.m_skillOwned = m_weaponSkills[i];
        }
    }

    private void UpdateSkills()
    {
        for (int i = 0; i < m_skills.Length; i++)
        {
            bool ran = m_skills[i].IsActivated();
            m_skills[i].OnUpdate(Delta, ran);
            if (ran && !m_skills[i].IsActivated()) OnSkillDeactived((PlayerManager.Skill)i);
        }
        if (GetCurrWeaponSkill() is { } weapon)    // the others rest
        {
            weapon.OnUpdate(Delta, true);
            if (!weapon.IsActivated()) OnWeaponDeactived((PlayerManager.Weapon)weapon.m_index);
        }
        Fire();
    }

    private void OnSkillDeactived(PlayerManager.Skill s)
    {
        Level.I?.OnSkillDeactived(s);
        m_effHandler.StopSkillEffect(s);
    }

    private void OnWeaponDeactived(PlayerManager.Weapon w)
    {
        m_activedWeaponList.Remove(m_weaponSkills[(int)w]);
        Level.I?.OnWeaponDeactived(w);
        if (GetCurrWeaponSkill() is { } next) TakeInHand(next);
    }

    private void TakeInHand(WeaponSkill weapon)
    {
        PlayerManager.Weapon w = (PlayerManager.Weapon)weapon.m_index;
        if (Level.I is { } level) level.ActiveWeapon(w, false);
        else ActiveWeapon(w, false);
    }

    /// <summary>Goes on while the button is held and there are shots.</summary>
    private void Fire()
    {
        if (m_firing is not { } weapon) return;
        if (!weapon.IsActivated() || m_playerInput?.PickupButton?.IsDown() != true)
        {
            m_firing = null;
            return;
        }
        if (!weapon.IsRefillDone() || !weapon.Shot()) return;
        if (GameCfg.I?.GetGunByName(weapon.m_bulletName) is not { } gun) return;
        if (Level.I?.m_shootHandler.Shot(m_centerPos.Position, m_skelHanlder.m_faceDir, gun, weapon.FiresPower()) is not { } bullet) return;
        bullet.m_weaponType = GetWeaponTypeFromWeapon((PlayerManager.Weapon)weapon.m_index);
        bullet.SetLvl(UserStorageHandler.Instance.GetWeaponLevel(weapon.m_index));
    }
}
