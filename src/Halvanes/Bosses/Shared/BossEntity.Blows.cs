namespace Halvanes;

/// <summary>What attacks are made of, and who may hit him.</summary>
public abstract partial class BossEntity
{
    private const float BLOCK_TIME = 0.5f;    // seconds between two blows against a shield

    private static readonly Colour WORD = new(0xFF, 0xF3, 0xDC);

    private double m_lastBlock = double.MinValue;

    Entity IVictim.Skel => m_skelHanlder;

    /// <summary>Not before the fight: who dies unseen would end his own entrance. Nor by the last shot of a hero who has fallen: both would have their end at once.</summary>
    bool IVictim.CanBeHit(Hit.Kind by, bool byHero) =>
        byHero && Object.IsActive && Phase == BossPhase.Fights && !Hero.IsDeath() && !IsAttacking();

    bool IVictim.IsStruckBy(Player hero) => hero.AttackBoss(this);
    bool IVictim.IsShotBy(Bullet shot) => CheckCollision(shot.GetCollider().Bounds) || m_flesh?.Bounds.Touches(shot.GetCollider().Bounds) == true;

    Bounds IVictim.Reach
    {
        get
        {
            Bounds all = new(Vector2.PositiveInfinity, Vector2.NegativeInfinity);
            foreach (BoxCollider box in m_colliderList) all = new(Vector2.Min(all.Min, box.Bounds.Min), Vector2.Max(all.Max, box.Bounds.Max));
            return all;
        }
    }

    /// <summary>Every third shot of a weapon hits others harder, but not him.</summary>
    bool IVictim.TakeHit(in Hit hit)
    {
        TakeDamage(hit.Shot is { } shot ? shot.GetGunDesc().GetDamage(shot.GetLvl(), false) : hit.Damage);
        return true;
    }

    public BoxCollider[] GetColliderList() => m_colliderList;

    public bool CheckCollision(BoxCollider box) => CheckCollision(box.Bounds);

    public virtual bool CheckCollision(Bounds bounds)
    {
        foreach (BoxCollider box in m_colliderList)
            if (box != m_flesh && box.Bounds.Touches(bounds)) return true;
        return false;
    }

    /// <summary>Units to the side between him and the hero.</summary>
    public float HeroDistance => MathF.Abs(Hero.Object.Position.X - Object.Position.X);

    /// <summary>Turns to the hero.</summary>
    public void SetDirection() => SetDirection(Hero.Object.Position.X > Object.Position.X ? 1 : -1);

    public virtual void SetDirection(int direction) => m_direction = direction;

    /// <summary>Blows in a row that he bears.</summary>
    protected virtual int ChainLimit => GameDef.COMBO_MAX;

    /// <summary>The hero's chain is that long, and more would follow: time to shake him off.</summary>
    protected bool IsBeatenInChain => !m_isFootAtk && Hero.m_skelHanlder.GetComboCounter() == ChainLimit && Hero.HaveNextCombo();

    /// <summary>Hits the hero, unless he still reels. A shield takes it.</summary>
    /// <param name="way">Where it pushes him: -1 left, 1 right, 0: away from the boss.</param>
    /// <returns>True when it has hurt him.</returns>
    public bool Hurt(int damage, float way = 0f, PlayerSkel.DamageType type = PlayerSkel.DamageType.Normal, bool sticks = false)
    {
        Player hero = Hero;
        if (hero.IsDeath() || !hero.Object.IsActive || hero.IsReeling()) return false;
        if (hero.IsSkillActived(PlayerManager.Skill.Shield))
        {
            if (Object.Clock.Now - m_lastBlock < BLOCK_TIME) return false;
            m_lastBlock = Object.Clock.Now;
        }
        float health = hero.m_skelHanlder.m_health.m_fCurrValue;
        if (way == 0f) way = hero.Object.Position.X >= Object.Position.X ? 1f : -1f;
        hero.TakeHit(new Hit
        {
            By = Hit.Kind.Blow,
            Damage = damage,
            Way = new Vector3(way, 0f, 0f),
            Place = hero.m_centerPos.Position,
            From = Object,
            Type = type,
            Sticks = sticks,
        });
        if (hero.IsDeath()) Level.I?.OnKilledByBoss();
        return hero.m_skelHanlder.m_health.m_fCurrValue < health;
    }

    /// <summary>Hits the hero whom he holds: there is no dodging, but a shield helps.</summary>
    public void HurtHeld(int damage, PlayerSkel.DamageType type)
    {
        if (Hero.IsSkillActived(PlayerManager.Skill.Shield)) return;
        Hero.TakeDamage(damage, default, type, false, false);
        if (!Hero.IsDeath()) return;
        Hero.SetDeathByObj(Object);
        Level.I?.OnKilledByBoss();
    }

    /// <summary>The hero is in that box.</summary>
    public bool Meets(Vector3 middle, Vector2 size) => Hero.GetColliderBounds().Touches(Bounds.Around(new Vector2(middle.X, middle.Y), size));

    /// <summary>The hero is in the way of a beam or a long arm.</summary>
    /// <param name="half">Units from its middle to its edge.</param>
    public bool Meets(Vector3 from, Vector3 to, float half)
    {
        Bounds hero = Hero.GetColliderBounds().Grown(half);
        float first = 0f, last = 1f;
        return Cut(from.X, to.X - from.X, hero.Min.X, hero.Max.X, ref first, ref last) && Cut(from.Y, to.Y - from.Y, hero.Min.Y, hero.Max.Y, ref first, ref last);
    }

    /// <summary>Lets a shot loose. It flies as its gun says.</summary>
    public Bullet? Shoot(GunDesc gun, int damage, Vector3 from, Vector2 way)
    {
        gun.m_damage = damage;
        return Level.I?.m_shootHandler.Shot(from, way, gun, false);
    }

    /// <summary>A blast that hurts the hero, and shakes the ground.</summary>
    public void Blast(string name, int damage, Vector3 at, float shake = 1f)
    {
        CameraFollow.I?.Shake(shake);
        if (Level.I?.m_shootHandler.ExplosionAt(at, name) is not { } blast) return;
        blast.m_damage = damage;
        blast.SetPlayerOwned(false);
    }

    /// <summary>A word in the middle of the fight. Nobody has to wait for it.</summary>
    /// <param name="height">Units above his feet.</param>
    protected void Say(string text, float height)
    {
        if (TextPopupHandler.I is { } texts) texts.ShowText(Object.Position + new Vector3(0f, height, 0f), text, WORD);
    }

    /// <summary>Units that he can go before a wall stops him.</summary>
    /// <param name="direction">-1 left, 1 right.</param>
    public float RoomTo(int direction)
    {
        Bounds body = m_controller.m_collider.Bounds;
        Vector2 from = new(direction < 0 ? body.Min.X : body.Max.X, body.Center.Y);
        bool hits = World.Physics.Ray(from, new Vector2(direction, 0f), float.MaxValue, m_controller.m_collisionMask, out RayHit wall, m_controller.m_collider);
        return hits ? wall.Distance : float.MaxValue;
    }

    /// <summary>Between two speeds, by how far away the hero is.</summary>
    public float SpeedFor(float slowest, float fastest, float range) => float.Lerp(slowest, fastest, Math.Clamp(HeroDistance / range, 0f, 1f));

    /// <param name="degrees">0 is right, 90 is up.</param>
    public static Vector2 WayOf(float degrees) => new(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));

    /// <summary>The part of a line that lies between two limits.</summary>
    private static bool Cut(float from, float way, float min, float max, ref float first, ref float last)
    {
        if (way == 0f) return from >= min && from <= max;
        float one = (min - from) / way, other = (max - from) / way;
        first = MathF.Max(first, MathF.Min(one, other));
        last = MathF.Min(last, MathF.Max(one, other));
        return first <= last;
    }
}
