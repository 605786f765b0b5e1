namespace Halvanes;

/// <summary>What every kind needs to find, reach and meet the hero.</summary>
public partial class Enemy
{
    private const float DUMMY_MIN = 2f, DUMMY_MAX = 4f;    // seconds until a dummy stands up again

    private bool m_useForCombo, m_shownTUT;
    private float m_previewComboTimer;

    public virtual bool IsForceTracing() => m_waveForceTrace || m_forceTrace;

    /// <returns>False when it was so before.</returns>
    public bool SetWaveForceTrace()
    {
        if (m_waveForceTrace) return false;
        return m_waveForceTrace = true;
    }

    public void OnTrace() => GetPlayer()?.AddEnemyTrace(this);

    public void OnUnTrace()
    {
        GetPlayer()?.RemoveEnemyTrace(this);
        m_waveForceTrace = false;
    }

    /// <summary>Looks at the hero.</summary>
    public void UpdateDir()
    {
        if (GetPlayer() is { } hero) ChangeDir(GetFaceDir(hero.GetCurrentPos().X - Object.Position.X));
    }

    /// <summary>The drawings look to the right.</summary>
    public void ChangeDir(Entity.FaceDir dir)
    {
        m_skelHanlder.m_faceDir = dir;
        m_skelHanlder.m_skel.GetSkel().FlipX = dir == Entity.FaceDir.Left;
        SceneObject fist = m_skelHanlder.m_attackPoint.Object;
        Vector2 scale = fist.LocalScale;
        float x = dir == Entity.FaceDir.Right ? MathF.Abs(scale.X) : -MathF.Abs(scale.X);
        if (x == scale.X) return;
        fist.LocalScale = new Vector2(x, scale.Y);
        m_skelHanlder.m_attackPoint.UpdateBounds();
    }

    /// <summary>0 keeps the one it has.</summary>
    public Entity.FaceDir GetFaceDir(float dir) =>
        dir == 0f ? m_skelHanlder.m_faceDir : dir < 0f ? Entity.FaceDir.Left : Entity.FaceDir.Right;

    public float GetDirection() => (float)m_skelHanlder.m_faceDir;
    public Vector3 GetDirFromPlayer() => -GetDirToPlayer();

    public Vector3 GetDirToPlayer()
    {
        Vector3 way = GetPlayer() is { } hero ? Object.Position - hero.GetCurrentPos() : default;
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    public Vector2 GetDistanceTo(Vector3 target)
    {
        Vector3 way = Vector3.Abs(target - Object.Position);
        return new Vector2(way.X, way.Y);
    }

    public float GetDistanceMeleeAttactX() => m_cfg._DISTANCE_ATTACK_MELEE;
    public float GetDistanceRangeAttactX() => m_cfg._DISTANCE_ATTACK_RANGE;
    public float GetDistanceAttactX() => m_isRange ? GetDistanceRangeAttactX() : GetDistanceMeleeAttactX();
    public bool CanAttackMelee(float distanceX) => !m_isRange || distanceX <= GetDistanceMeleeAttactX();
    public bool CanAttackRange(float distanceX) => m_isRange && GetDistanceMeleeAttactX() < distanceX;
    public bool CanJump() => Desc.m_canJump && !m_isSecretEmeny;

    /// <summary>False while somebody else has just struck at the hero.</summary>
    protected bool MayStrike() => Level.I?.Turns.Take(this) != false;

    public void RandomTypeAttack()
    {
        if (Desc.m_isPower) m_isRange = World.Dice.Int(0, 2) == 0;
    }

    /// <param name="velFactor">Of a full jump.</param>
    public void OnJumpInputDown(float velFactor)
    {
        if (!CanAction() || !(m_controller.collisions.below || m_controller.collisions.almostOnGround)) return;
        m_velocity.Y = m_maxJumpVelocity * velFactor * JUMP_BOOST;
        m_skelHanlder.Jump();
        SoundJump();
    }

    public virtual void SoundJump()
    {
        if (!m_skelHanlder.SoundIsDisableRuntime()) SoundManager.PlaySoundEvent("event:/gameplay/Enemy/EnemyJump", 1f, Object);
    }

    public bool IsTUTShown() => m_shownTUT;

    /// <returns>True while its introduction is still to come.</returns>
    public bool UpdateTUTShown()
    {
        if (m_shownTUT) return false;
        m_shownTUT = Desc.TUT_NAME.Length == 0 || UserStorageHandler.Instance.GetPlayerData().m_tutsShown.Contains(Desc.TUT_NAME);
        return !m_shownTUT;
    }

    public void SetTUTShown()
    {
        if (m_shownTUT) return;
        m_shownTUT = true;
        List<string> shown = UserStorageHandler.Instance.GetPlayerData().m_tutsShown;
        if (!shown.Contains(Desc.TUT_NAME)) shown.Add(Desc.TUT_NAME);
    }

    /// <summary>The hero shows his moves on it.</summary>
    public void SetUseForCombo() => m_useForCombo = true;

    private void UpdatePreviewCombo()
    {
        m_previewComboTimer -= World.RealClock.Delta;
        if (m_previewComboTimer > 0f || m_skelHanlder.IsDamageState()) return;
        m_previewComboTimer = World.Dice.Float(DUMMY_MIN, DUMMY_MAX);
        m_skelHanlder.ClearState();
        m_skelHanlder.SetState(EnemySkel.State.Idle);
    }
}
