namespace Halvanes;

/// <summary>The gate through which the hero comes and goes. Each state is called as its clip.</summary>
public class GateServer : Component
{
    public enum GateState { Invalid = -1, introOUT = 0, outgamesLoop = 1, outgames = 2 }

    private const float INTRO_SPEED = 1.5f;    // times: nobody waits long for the hero
    private const float NO_CLIP_TIME = 0.1f;   // seconds

    public bool m_IsOpen;
    public EntityEffect? m_effectWait, m_effectMoveUp, m_playerAppearEffect;

    public GateState m_GateState = GateState.Invalid;
    public float m_TimeOpenFinish, m_TimeFinishOuttro;    // seconds

    private SkelHelper m_SkelHelper = null!;
    private Call? m_next;                      // it opens, or goes

    protected override void OnCreated() => m_SkelHelper = Object.Get<SkelHelper>()!;
    protected override void OnDeactivated() => m_GateState = GateState.Invalid;

    /// <summary>Opens above the hero and lets him out.</summary>
    public void StartIntro(Vector3 pos)
    {
        Appear(pos);
        Level.I!.m_player.Object.Position = pos;
        OpenGate(INTRO_SPEED);
        m_IsOpen = true;
    }

    /// <summary>Opens for the way home.</summary>
    public void StartOuttro(Vector3 pos)
    {
        Appear(pos);
        OpenGate(1f);
        m_IsOpen = true;
    }

    public void OpenGate(float timeScale)
    {
        SetAnimState(GateState.introOUT, false);
        m_TimeOpenFinish = ClipTime / timeScale;
        m_SkelHelper.GetSkel().TimeScale = timeScale;
        Next(m_TimeOpenFinish, OpenGateLoop);
    }

    public void OpenGateLoop()
    {
        SetAnimState(GateState.outgamesLoop, true);
        Player hero = Level.I!.m_player;
        if (hero.Object.IsOn) return;
        SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerAppear");
        hero.Object.SetActive(true);
        hero.Object.Position = Object.Position;
        hero.ResetMe();
        PlayEffectWait(default);
        PlayEffectMoveUp(default);
        m_playerAppearEffect?.Restart(hero.m_centerPos.Position);
    }

    public void PlayEffectWait(Vector3 pos)
    {
        m_effectMoveUp?.Stop(true);
        PlayBelow(m_effectWait);
    }

    public void PlayEffectMoveUp(Vector3 pos)
    {
        m_effectMoveUp?.Stop(true);
        PlayBelow(m_effectMoveUp);
    }

    /// <summary>The hero has landed: it shuts and goes.</summary>
    public void Out()
    {
        m_SkelHelper.SetAnimation(0, "outside", false);
        m_effectWait?.Stop(false);
        m_effectMoveUp?.Stop(false);
        m_TimeFinishOuttro = ClipTime;
        Next(m_TimeFinishOuttro, Hide);
    }

    public void GateClose()
    {
        m_next?.Cancel();
        SetAnimState(GateState.outgames, false);
        m_TimeFinishOuttro = ClipTime;
    }

    public void Hide()
    {
        m_next?.Cancel();
        Object.SetActive(false);
    }

    public bool IsOpened() => m_GateState > GateState.introOUT;
    public float GetTimeOpenFinish() => m_TimeOpenFinish;
    public float GetTimeFinishOuttro() => m_TimeFinishOuttro;

    public void ResetMe()
    {
        m_TimeOpenFinish = 0f;
        m_IsOpen = false;
    }

    public void SetAnimState(GateState state, bool isLoop)
    {
        m_GateState = state;
        string clip = state.ToString();
        m_SkelHelper.SetAnimation(0, clip, isLoop || clip.Contains("Loop", StringComparison.Ordinal));
    }

    private float ClipTime => m_SkelHelper.GetSkel().Current?.Duration ?? NO_CLIP_TIME;

    private void Appear(Vector3 pos)
    {
        Object.SetActive(true);
        Object.Position = pos;
        ResetMe();
    }

    /// <summary>One thing is still to come. Whoever shuts the gate earlier calls it off.</summary>
    private void Next(float seconds, Action action)
    {
        m_next?.Cancel();
        m_next = After(seconds, action);
    }

    /// <summary>Effects keep their place below the gate.</summary>
    private void PlayBelow(EntityEffect? effect)
    {
        if (effect is null) return;
        Vector3 place = effect.Object.LocalPosition;
        effect.Play(Object.Position);
        effect.Object.LocalPosition = place;
    }
}
