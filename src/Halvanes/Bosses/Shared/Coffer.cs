namespace Halvanes;

/// <summary>The chest that a boss leaves when he flees. It shakes, then it opens.</summary>
public sealed class Coffer : FallingReward
{
    private const float SHAKES = 1.2f;           // seconds

    public int[] m_listCoinBonusMidBoss = [];    // by map
    public Puppet m_animator = null!;
    public SceneObject m_glowFx = null!;

    private int coins;

    protected override int Coins => coins;

    public void Show(Vector3 pos, int mapIndex)
    {
        m_animator.Play("IdleLoop", true);
        m_glowFx.SetActive(false);
        coins = m_listCoinBonusMidBoss[Math.Clamp(mapIndex, 0, m_listCoinBonusMidBoss.Length - 1)];
        Drop(pos);
    }

    protected override void Land() => StartRoutine(OpenCoffer());

    public IEnumerator<Wait> OpenCoffer()
    {
        m_animator.Play("Shake", true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/coffer_pre_open");
        yield return Wait.Seconds(SHAKES);
        m_animator.Play("Open");
        m_animator.Queue("OpenLoop", true);
        m_glowFx.SetActive(true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/coffer_open");
    }
}
