namespace Halvanes;

/// <summary>The gate through which the hero comes and goes.</summary>
public class GateServer : Component
{
    public EntityEffect m_effectWait = null!, m_effectMoveUp = null!;

    public void StartIntro(Vector3 pos) { }
    public void StartOuttro(Vector3 pos) { }
    public void Out() { }
    public bool IsOpened() => false;
    public void PlayEffectWait(Vector3 pos) { }
    public void PlayEffectMoveUp(Vector3 pos) { }
    public void GateClose() { }
    public float GetTimeFinishOuttro() => 0f;
    public void Hide() { }
}
