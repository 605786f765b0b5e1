namespace Halvanes;

/// <summary>Whom a blow is meant for. It goes where he looks; by himself he only does what nobody could mind.</summary>
public partial class Player
{
    private const float REACH = 1.7f;         // units between him and somebody whom a blow reaches, with its step
    private const float BOX_REACH = 0.8f;     // units to a box that he has run past
    private const float CLOSE = 0.6f;         // units from which every blow of a row lands
    private const float STEP = 0.6f;          // units that he steps with a blow
    private const float ALONE = 8f;           // units without an enemy: time for boxes
    private const float HEEL = 0.4f;          // units from his middle to his heel
    private const float FACES = 4f;           // units to an enemy whom he sees before him

    private bool m_isBlowVain;                // nobody is ahead

    public bool FacesEnemy => Level.I is { } level && EnemyGap(level, GetDirection()) <= FACES;

    /// <summary>Nobody is ahead, and an enemy stands close behind: he turns. For a box he does so only when no enemy is about.</summary>
    private void TurnToTarget()
    {
        if (m_directionalInput.X != 0f || !IsOnGround() || State == PlayerSkel.State.Attack || Level.I is not { } level || level.IsMeetBoss()) return;
        float ahead = GetDirection(), enemy = EnemyGap(level, -ahead);
        if (EnemyGap(level, ahead) <= REACH || Gap(level.m_activeListBox, ahead) <= BOX_REACH || Gap(level.m_destroyableTraps, ahead) <= REACH) return;
        bool isAlone = MathF.Min(enemy, EnemyGap(level, ahead)) > ALONE;
        if (enemy <= REACH || (isAlone && Gap(level.m_activeListBox, -ahead) <= BOX_REACH)) ChangeDir(ahead < 0f ? Entity.FaceDir.Right : Entity.FaceDir.Left);
    }

    /// <summary>A blow takes him a little closer to whoever stands before him, so that the next one lands, too. One that would carry him away does so only to somebody.</summary>
    public void StepCloser()
    {
        if (Level.I is not { } level) return;
        float ahead = GetDirection(), gap = MathF.Min(EnemyGap(level, ahead), Gap(level.m_activeListBox, ahead));
        float way = MathF.Min(gap - CLOSE, STEP);
        m_isBlowVain = gap > FACES && !level.GetBattleWithBoss();    // there it is a way out
        if (!IsPushing && gap <= REACH && way > 0f && IsWayFree(ahead, way)) m_impulseVel.X = ahead * way * (1f - GameDef.GROUND_FRICTION) / Delta;    // the friction ends it there
    }

    /// <summary>Floor all the way, and no thorns.</summary>
    private bool IsWayFree(float side, float way)
    {
        Vector2 foot = new(Object.Position.X, Object.Position.Y + DASH_STEP), end = foot with { X = foot.X + side * (way + HEEL) };
        int mask = m_controller.m_collisionMask;
        return !World.Physics.Ray(foot, new Vector2(side, 0f), way + HEEL, mask, out _, m_collider)
            && World.Physics.Ray(end, -Vector2.UnitY, 2f * DASH_STEP, mask, out _, m_collider);
    }

    /// <summary>Units to the nearest enemy or keeper on that side.</summary>
    private float EnemyGap(Level level, float side)
    {
        float gap = Gap(level.m_activeList, side);
        if (level.Boss is not { } boss || boss.IsDead()) return gap;
        foreach (BoxCollider part in boss.GetColliderList()) gap = MathF.Min(gap, Gap(part.Bounds, side));
        return gap;
    }

    private float Gap<T>(List<T> victims, float side) where T : Component, IVictim
    {
        float gap = float.PositiveInfinity;
        foreach (T one in victims)
            if (one.CanBeHit(Hit.Kind.Blow, true) && one is not Box { m_pickup.m_scecetItem: true }) gap = MathF.Min(gap, Gap(one.Reach, side));    // nobody sees a secret one: it must be found
        return gap;
    }

    /// <summary>Below 0 when they touch; none to who is above, below or on the other side.</summary>
    private float Gap(Bounds body, float side)
    {
        Bounds own = m_boxHelper.GetBounds();
        float way = (body.Center.X - own.Center.X) * side;
        bool isThere = way > -HEEL && body.Min.Y <= own.Max.Y && body.Max.Y >= own.Min.Y;
        return isThere ? way - (body.Size.X + own.Size.X) / 2f : float.PositiveInfinity;
    }
}
