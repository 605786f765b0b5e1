namespace Halvanes;

/// <summary>A skeleton whose clips and striking boxes stand in its template. Its body hears of every event.</summary>
public class ConfigableEnemySkel : EnemySkel
{
    /// <summary>A state's clip.</summary>
    public class AnimState
    {
        public string m_name = "";
        public State m_state;
        public bool m_loop;
    }

    /// <summary>How far a clip's blow reaches.</summary>
    public class AnimCollider
    {
        public string m_name = "";
        public Vector2 m_offset, m_size;    // units
        public float m_damageFactor = 1f;
    }

    public List<AnimState> m_animConfigs = [];
    public List<AnimCollider> m_animColliders = [];

    public override string GetAnimFromState(State s) => GetAnim(s)?.m_name ?? "";

    public virtual AnimState? GetAnim(State state)
    {
        foreach (AnimState anim in m_animConfigs)
            if (anim.m_state == state) return anim;
        return null;
    }

    public virtual AnimState? GetAnim(string animName)
    {
        foreach (AnimState anim in m_animConfigs)
            if (anim.m_name == animName) return anim;
        return null;
    }

    public virtual AnimCollider? GetCollider(string animName)
    {
        foreach (AnimCollider box in m_animColliders)
            if (box.m_name == animName) return box;
        return null;
    }

    /// <summary>A state without a clip leaves the last one running.</summary>
    public override void SetAnimation(State s)
    {
        if (!IsReady) return;
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        if (s == State.Attack) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyAttackWhoosh", 5, 1f, Object);
        if (s == State.SeeTarget) CallOut();
        if (GetAnim(s) is not { } anim) return;
        m_skel.SetAnimation(0, anim.m_name, anim.m_loop);
        if (!IsDefending()) ResetAttackBone();
        m_stateTimer = 0f;
    }

    public override void BlackHoleAttacked()
    {
        if (GetAnim(State.JumpLoop) is { } anim) m_skel.SetAnimation(0, anim.m_name, true);
    }

    public override void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        base.HandleEvent(trackEntry, e);
        if (e.Name == EVENT_ATTACK) UpdateAttackCollider(trackEntry.Clip, e.Int <= 0 || e.Text.Length == 0);
        if (e.Name == EVENT_SHOT && m_gunDescs.Count == 0) return;
        if (e.Name == EVENT_SOUND && (!m_enableSound || m_disableSoundRuntime || !SoundManager.ON || e.Text.Length == 0)) return;
        m_owned.OnAnimTrigger(m_state, trackEntry, e);
    }

    /// <param name="reset">The blow is over: the box has its own size again.</param>
    public virtual void UpdateAttackCollider(string animName, bool reset)
    {
        if (reset)
        {
            m_attackPoint.SetColliderSize(m_attackPoint.DefaultSize);
            m_attackPoint.SetColliderOffset(m_attackPoint.DefaultOffset);
        }
        else if (GetCollider(animName) is { } box)
        {
            m_attackPoint.SetColliderSize(box.m_size);
            m_attackPoint.SetColliderOffset(box.m_offset);
            m_attackPoint.m_damageFactor = box.m_damageFactor;
            m_attackPoint.UpdateBounds();
        }
    }

    /// <summary>A blow of the whole body.</summary>
    public virtual void UpdateAttackPosSkipBone(string animName)
    {
        m_attackPoint.Object.LocalPosition = Vector3.Zero;
        m_attackPoint.UpdateBounds();
    }
}
