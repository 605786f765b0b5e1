namespace Halvanes;

/// <summary>The half of a fighter that is seen and strikes. Its clips carry events, and the events become blows, shots, blasts and sounds.</summary>
public class Entity : Component
{
    public enum FaceDir { Left = -1, Right = 1 }

    public const string EVENT_ATTACK = "attack", EVENT_SHOT = "shot", EVENT_SHOT2 = "shot2", EVENT_EXPLOSION = "explosion", EVENT_SOUND = "sound";

    public SkelHelper m_skel = null!;
    public AttackPoint m_attackPoint = null!;
    public bool m_enableSound = true;
    public List<GunDesc> m_gunDescs = [];
    public List<ParticleBullet> m_parBullets = [];

    public Action<Bullet>? m_onShot;
    public ParticleBullet? m_currParticleBullet;
    public EntityStat m_health = new();
    public FaceDir m_faceDir = FaceDir.Right;
    public bool m_disableSoundRuntime;             // off screen
    public Vector3 m_attackDir = Vector3.UnitX;    // where the striking box last went
    public float m_sinceAttackedTimer = -1000000f; // when it last struck, on the object's clock
    public bool m_goodAttack;                      // this swing has hit
    public bool m_isAttackActived;
    public int m_comboCounter = 1;                 // 1 to 3

    private uint m_uAttackedByID, m_uAttackedByID2;    // two attackers at once don't wipe each other's mark
    private bool m_started;

    public Bone? AttackingBone { get; set; }

    protected override void OnFirstFrame() => OnStart();

    protected override void OnDestroyed()
    {
        if (m_started && m_skel.GetSkel().Exists()) m_skel.RemoveHandleEventListener(HandleEvent);
    }

    /// <summary>Before its first step; whoever needs it earlier calls it himself.</summary>
    public virtual void OnStart()
    {
        if (m_started) return;
        m_started = true;
        OnValidate();
        m_skel.AddHandleEventListener(HandleEvent, true);
        ResetCombo();
    }

    /// <summary>Finds what the content did not name.</summary>
    public virtual void OnValidate()
    {
        m_skel ??= Object.Get<SkelHelper>()!;
        m_attackPoint ??= Object.GetBelow<AttackPoint>("AttackPoint")!;
    }

    public virtual void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        switch (e.Name)
        {
            case EVENT_ATTACK: OnAttackEvent(e); break;
            case EVENT_SHOT: OnShotEvent(e); break;
            case EVENT_SHOT2: OnShot2Event(e); break;
            case EVENT_EXPLOSION: OnExplosionEvent(e); break;
            case EVENT_SOUND: OnSoundEvent(e); break;
        }
    }

    /// <returns>False when this swing had hit before.</returns>
    public virtual bool SetGoodAttack()
    {
        if (m_goodAttack) return false;
        m_goodAttack = true;
        return true;
    }

    public void Combo()
    {
        m_comboCounter = m_comboCounter % GameDef.COMBO_MAX + 1;
        m_goodAttack = false;
    }

    public void ResetCombo()
    {
        m_comboCounter = 1;
        m_goodAttack = false;
    }

    public int GetComboCounter() => m_comboCounter;
    public int GetDamage(int nDamage) => (int)(nDamage * m_attackPoint.m_damageFactor * Math.Clamp(m_comboCounter, 1, GameDef.COMBO_MAX));

    public uint GetAttackID() => m_isAttackActived ? m_attackPoint.m_uAttackID : 0;

    public void SetAttackedBy(uint attackID)
    {
        if (attackID == 0 || attackID == m_uAttackedByID) return;
        m_uAttackedByID2 = m_uAttackedByID;
        m_uAttackedByID = attackID;
    }

    public bool IsAttackedBy(uint attackID) => attackID != 0 && (attackID == m_uAttackedByID || attackID == m_uAttackedByID2);

    public bool IsAttackActived() => m_isAttackActived;
    public BoxCollider GetAttackCollider() => m_attackPoint.GetCollider();
    public Bounds GetAttackColliderBounds() => m_attackPoint.GetColliderBounds();
    public BoxHelper GetAttackBoxHelper() => m_attackPoint.GetBoxHelper();
    public virtual Vector3 GetAttackingPos() => m_isAttackActived && AttackingBone is not null ? m_attackPoint.Object.Position : default;
    public virtual Vector3 GetAttackingPosLocal() => m_isAttackActived && AttackingBone is { } bone ? GetBonePos(bone) : default;
    public Vector3 GetBonePos(Bone b) => b.Position;

    /// <summary>Keeps the striking box on its bone.</summary>
    public virtual void UpdateAttackPos(string? animName)
    {
        if (m_isAttackActived && AttackingBone is not null) MoveAttackPoint(GetAttackingPosLocal());
    }

    /// <summary>A stream of flame or light carries the striking box itself.</summary>
    public virtual void UpdateAttackPos(Vector3 pos)
    {
        m_isAttackActived = true;
        MoveAttackPoint(pos);
    }

    public virtual void ResetAttackBone()
    {
        AttackingBone = null;
        m_isAttackActived = false;
        if (m_currParticleBullet.Exists()) m_currParticleBullet.Deactive();
        m_currParticleBullet = null;
    }

    public void DisableSound() => m_disableSoundRuntime = true;
    public void EnableSound() => m_disableSoundRuntime = false;
    public bool SoundIsDisableRuntime() => m_disableSoundRuntime;

    public void PlaySoundSkillEx()
    {
        if (m_disableSoundRuntime) return;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/PlayerShoutPower");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/PlayerSkillFly");
    }

    public GunDesc? GetGunDescFromBulletName(string bulletName)
    {
        foreach (GunDesc gun in m_gunDescs)
            if (gun.m_bulletName == bulletName) return gun;
        return null;
    }

    /// <summary>Seconds since it last struck.</summary>
    protected float SinceAttack => (float)Object.Clock.Now - m_sinceAttackedTimer;

    private void MoveAttackPoint(Vector3 pos)
    {
        StampAttack();
        Vector3 way = pos - m_attackPoint.Object.Position;
        m_attackDir = way == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(way);
        m_attackPoint.Object.Position = pos;
        m_attackPoint.UpdateBounds();
    }

    protected void StampAttack() => m_sinceAttackedTimer = (float)Object.Clock.Now;

    private void OnAttackEvent(ClipEvent e)
    {
        if (e.Int <= 0 || e.Text.Length == 0)
        {
            StampAttack();
            ResetAttackBone();
            return;
        }
        m_attackPoint.BeginAttack();
        AttackingBone = m_skel.GetSkel().FindBone(e.Text);
        m_attackPoint.m_damageFactor = e.Float > 0f ? e.Float : 1f;
        m_isAttackActived = AttackingBone is not null;
        UpdateAttackPos(null);
        StampAttack();
    }

    private void OnShotEvent(ClipEvent e)
    {
        if (e.Int < 0 || m_gunDescs.Count == 0 || m_skel.GetSkel().FindBone(e.Text) is not { } bone) return;
        GunDesc gun = m_gunDescs[e.Int % m_gunDescs.Count];
        if (IStage.I?.Shot(GetBonePos(bone), m_faceDir, gun) is not { } bullet) return;
        if (this is EnemySkel enemy) bullet.m_enemyType = enemy.GetDesc().m_enemyType;
        m_onShot?.Invoke(bullet);
    }

    /// <summary>-1 stops the stream that was let loose last.</summary>
    private void OnShot2Event(ClipEvent e)
    {
        if (e.Int == -1)
        {
            if (m_currParticleBullet.Exists()) m_currParticleBullet.Stop();
            return;
        }
        if (e.Int < 0 || m_parBullets.Count == 0 || m_skel.GetSkel().FindBone(e.Text) is not { } bone) return;
        ResetAttackBone();
        m_attackPoint.BeginAttack();
        m_currParticleBullet = m_parBullets[e.Int % m_parBullets.Count];
        m_currParticleBullet.Shot(this, GetBonePos(bone));
    }

    private void OnExplosionEvent(ClipEvent e)
    {
        if (e.Text.Length == 0 || m_skel.GetSkel().FindBone("ExplosionBone") is not { } bone) return;
        if (IStage.I?.ExplosionAt(GetBonePos(bone), e.Text) is not { } explosion) return;
        explosion.SetPlayerOwned(this is PlayerSkel);    // also when not: it was somebody else's before
        PlaySoundSkillEx();
    }

    private void OnSoundEvent(ClipEvent e)
    {
        if (m_enableSound && !m_disableSoundRuntime && SoundManager.ON) SkelSoundEvent.Play(e, Object);
    }
}
