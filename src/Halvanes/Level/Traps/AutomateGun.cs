namespace Halvanes;

/// <summary>A gun on a wall or floor. It turns towards the hero, warns, and fires in bursts. Some blows break it.</summary>
public class AutomateGun : Trap
{
    private const float WARN_TIME = 0.73f;    // seconds of its clip before a burst

    public int m_bulletNumber = 2;            // in a burst
    public float m_attackDelay;               // seconds from the warning's end to the first shot
    public float m_attackInterval;            // seconds between bursts; 0: it never fires
    public float m_bulletDelay = 0.25f;
    public float m_attackRadius = 10f;        // units
    public float m_rotationSpeed = 1f;        // part of the way that it turns each step, times 1/50
    public float m_minZ = -360f, m_maxZ = 360f;    // degrees that it can reach
    public bool m_fixedDirection;
    public Vector2 m_attackDir = Vector2.UnitX;
    public SceneObject m_barrel = null!, m_bulletSpawn = null!;    // what turns, and the muzzle on it
    public GunDesc m_desc = null!;
    public SceneObject[] m_dents = [];        // shown after one blow, after two ...
    public SceneObject? m_wreck;              // stays when it is broken

    private GunSpineController? m_spine;
    private float m_timeTick = WARN_TIME;
    private bool m_warns;

    protected override bool IsFelt => false;

    public override void OnAwake()
    {
        base.OnAwake();
        m_spine = Object.GetBelow<GunSpineController>();
    }

    /// <summary>Its segment shows it again, but what is smashed stays smashed.</summary>
    protected override void OnActivated()
    {
        if (IsBroken()) Object.SetActive(false);
        else if (Level.I is { } level && !level.m_destroyableTraps.Contains(this)) level.m_destroyableTraps.Add(this);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Level.I?.m_destroyableTraps.Remove(this);
    }

    protected override void OnFrame()
    {
        if (!IsActive() || IsBroken() || !HasTargetInrange())
        {
            (m_warns, m_timeTick) = (false, MathF.Max(m_timeTick, WARN_TIME));    // whoever comes into its reach is warned first
            return;
        }
        bool aims = Aim();
        m_barrel.LocalScale = new Vector2(1f, m_barrel.Angle is > 90f and < 270f ? -1f : 1f);    // its lever stays on top
        if (!aims || m_attackInterval <= 0f) return;
        m_timeTick -= Delta;
        if (m_timeTick <= WARN_TIME && !m_warns)
        {
            m_warns = true;
            if (m_spine is not null) m_spine.NextState = GunSpineController.State.Reload;
        }
        if (m_timeTick > 0f) return;
        (m_warns, m_timeTick) = (false, m_attackInterval);
        StartRoutine(AttackCoroutine(Player.I));
    }

    public bool HasTargetInrange() => Player.I is { Object.IsActive: true } hero && Vector3.Distance(Object.Position, hero.Object.Position) <= m_attackRadius;

    /// <summary>Within its reach; what lies outside becomes the nearer end.</summary>
    public static float ClampAngle(float angle, float min, float max)
    {
        if ((min < 0f && max > 0f) || min > 0f)
        {
            if (angle < min || angle > max) angle += min < 0f ? -360f : 360f;
            if (angle < min || angle > max) return Math.Abs(Turn(angle, min)) < Math.Abs(Turn(angle, max)) ? min : max;
        }
        return Math.Clamp(angle, min, max);
    }

    public IEnumerator<Wait> AttackCoroutine(Player? target)
    {
        if (m_attackDelay > 0f) yield return Wait.Seconds(m_attackDelay);
        for (int i = 0; i < m_bulletNumber; i++)
        {
            if (m_spine is not null) m_spine.NextState = GunSpineController.State.Fire;
            Attack(target);
            if (i < m_bulletNumber - 1) yield return Wait.Seconds(m_bulletDelay);
        }
    }

    /// <summary>Along the barrel, wherever he is by now.</summary>
    public void Attack(Player? target)
    {
        if (!target.Exists()) return;
        Vector3 way = m_bulletSpawn.Position - m_barrel.Position;
        Level.I?.m_shootHandler.Shot(m_bulletSpawn.Position, Vector2.Normalize(new Vector2(way.X, way.Y)), m_desc, false);
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/AutomateGunShot", 4);
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_automationGunDamage ?? 0;

    /// <summary>Each blow counts, and one sees it.</summary>
    public override void OnReliabilityChange()
    {
        for (int i = 0; i < m_dents.Length; i++) m_dents[i].SetActive(m_reliability == m_dents.Length - i);
        CameraFollow.I?.Shake(1f);
        if (m_spine is not null && !m_warns) m_spine.NextState = GunSpineController.State.Intro;
    }

    public override void OnTrapBreak()
    {
        m_wreck?.SetParent(Object.Parent);    // the gun itself is put away
        m_wreck?.SetActive(true);
        Level.I?.m_effectHandler.EnemyDeathEffect(Object.Position);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ContentSmash01");
    }

    /// <returns>False when he is where it can't reach.</returns>
    private bool Aim()
    {
        if (m_fixedDirection)
        {
            m_barrel.Angle = AngleOf(m_attackDir);
            return true;
        }
        Vector3 way = Player.I!.m_centerPos.Position - m_barrel.Position;
        m_attackDir = way == default ? m_attackDir : Vector2.Normalize(new Vector2(way.X, way.Y));
        float target = AngleOf(m_attackDir), current = m_barrel.Angle, part = Math.Clamp(m_rotationSpeed / 50f, 0f, 1f);
        if (m_maxZ - m_minZ > 360f)
        {
            m_barrel.Angle = current + Turn(current, target) * part;
            return true;
        }
        float min = Raise(m_minZ, 0f), max = Raise(m_maxZ, min);
        target = Raise(target, min);
        current = Raise(current, min);
        if (target > max) return false;
        m_barrel.Angle = ClampAngle(current + (target - current) * part, min, max);
        return true;
    }

    private static float AngleOf(Vector2 way) => MathF.Atan2(way.Y, way.X) * 180f / MathF.PI;

    /// <summary>The shorter way round, in degrees.</summary>
    private static float Turn(float from, float to) => ((to - from) % 360f + 540f) % 360f - 180f;

    private static float Raise(float angle, float over)
    {
        while (angle < over) angle += 360f;
        return angle;
    }
}
