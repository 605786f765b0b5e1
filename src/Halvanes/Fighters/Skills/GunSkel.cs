namespace Halvanes;

/// <summary>A weapon in the hero's hand, with the arm that holds it. Its clip fires; every bullet takes a shot off the weapon.</summary>
public class GunSkel : Entity
{
    public enum State { Invalid = -1, PreShoot, Shot, ShootFinished, Count }

    private static readonly string[] l_animNames = ["PreShoot", "ShootLoop", "ShootFinished"];
    private static readonly string[] ARM = ["armF", "foreF", "fistF"];    // the hero's own, hidden meanwhile

    public int m_weaponIndex;            // PlayerManager.Weapon
    public WeaponSkill? m_skillOwned;

    private readonly string[] m_clips = new string[l_animNames.Length];    // "Rocket-ShootLoop", if this weapon has one of its own
    private readonly List<Slot> m_heroArm = [];
    private State m_state = State.Invalid, m_oldState = State.Invalid;
    private bool m_shooted;              // at least one bullet since it was drawn
    private Player m_hero = null!;
    private Puppet? m_heroPuppet;
    private Bone? m_shoulder, m_arm;
    private Slot? m_fist;

    protected override void OnCreated()
    {
        m_hero = Object.GetAbove<Player>()!;
        m_onShot = OnShotNew;
        OnValidate();
        if (m_gunDescs.Count == 0 && GameCfg.I?.GetGunByName(PlayerManager.l_szBulletNames[m_weaponIndex]) is { } gun) m_gunDescs.Add(gun);
        Puppet puppet = m_skel.GetSkel();
        for (int i = 0; i < m_clips.Length; i++)
        {
            string own = $"{(PlayerManager.Weapon)m_weaponIndex}-{l_animNames[i]}";
            m_clips[i] = puppet.Data!.HasClip(own) ? own : l_animNames[i];
        }
        m_arm = puppet.FindBone("arm");
        m_fist = puppet.FindSlot("fist");
    }

    protected override void OnActivated()
    {
        m_heroPuppet = m_hero.m_skelHanlder.m_skel.GetSkel();
        m_skel.GetSkel().Skin = m_heroPuppet.Skin;
        m_shoulder = m_heroPuppet.FindBone("armF");
        m_heroArm.Clear();
        foreach (string name in ARM)
            if (m_heroPuppet.FindSlot(name) is { } slot) m_heroArm.Add(slot);
    }

    protected override void OnDeactivated()
    {
        foreach (Slot slot in m_heroArm) slot.Hidden = false;
        m_hero.UpdateHideSkillPart();
    }

    /// <summary>After the hero's step: the weapon goes where his shoulder is now.</summary>
    protected override void OnFrame()
    {
        OnUpdate();
        if (!Object.IsActive || m_shoulder is null || m_arm is null) return;    // put away: his own arm shows again
        foreach (Slot slot in m_heroArm) slot.Hidden = true;
        if (m_fist is not null) m_fist.Hidden = m_hero.IsKillPartHidden(Player.SkillPart.Hand);
        Object.Position += m_shoulder.Position - m_arm.Position;
    }

    /// <summary>Draws it and fires until the button is let go.</summary>
    public void Shot()
    {
        if (IsShooting()) return;
        Object.SetActive(true);
        m_shooted = false;
        m_oldState = State.Invalid;
        SetAnimation(State.Shot);
    }

    public void StopShot()
    {
        if (IsShooting()) SetAnimation(State.ShootFinished);
    }

    /// <summary>There are shots left, and he has not taken up another one.</summary>
    private bool IsInHand => m_skillOwned?.IsActivated() == true && m_hero.GetCurrWeaponSkill() == m_skillOwned;

    public bool IsShooting() => m_state is State.PreShoot or State.Shot;

    public void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        m_skel.SetAnimation(0, m_clips[(int)s], m_clips[(int)s].Contains("Loop", StringComparison.Ordinal));
        ResetAttackBone();
    }

    public void OnShotNew(Bullet b)
    {
        if (m_skillOwned is not { } weapon) return;
        weapon.Shot();
        b.Object.Position = b.Object.Position with { X = m_hero.Object.Position.X };    // the muzzle may be inside a wall, or behind somebody
        m_shooted = true;
        PlayerManager.Weapon kind = (PlayerManager.Weapon)weapon.m_index;
        b.SetLvl(UserStorageHandler.Instance.GetWeaponLevel(weapon.m_index));
        b.m_weaponType = Player.GetWeaponTypeFromWeapon(kind);
        if (weapon.FiresPower()) b.SetPower();
        Level.I?.UpdateHud(false);
    }

    private void OnUpdate()
    {
        bool running = m_skel.IsAnimationRunning;
        if (m_state == State.ShootFinished && !running)
        {
            m_state = State.Invalid;
            Object.SetActive(false);
        }
        else if (m_state == State.Shot && m_shooted && (m_hero.GetInput()?.PickupButton?.IsDown() != true || !IsInHand))
        {
            SetAnimation(State.ShootFinished);
        }
        else if (m_state == State.PreShoot && !running)
        {
            SetAnimation(State.Shot);
        }
    }
}
