namespace Halvanes;

/// <summary>The second chase and the third: he lies on the air over the hero and shoots, or drops boxes that stay as steps. A zone ends it.</summary>
public class BlackHatHackerShot : BlackHatHackerEnemy
{
    private const string JET = "event:/gameplay/BossBlackHat/BossBlackHatJetLoop";
    private const float FARTHER = 30f;        // degrees that the camera sees more
    private const float SIDE = 1f;            // units to each side in which boxes are one pile
    private const int HIGHEST = 2;            // boxes of a pile: one must still get past it

    public BoxCollider? m_endColllider;       // where he leaves

    private readonly BoxHelper m_endBoxHelper = new();

    protected override float BelowTop => 2.5f;

    /// <summary>The one with the boxes: after him the road is silent.</summary>
    private bool IsLast => Desc.m_enemyType == EnemyType.BlackHatHackerThrowBox;

    public override void OnAwake()
    {
        base.OnAwake();
        if (m_endColllider is not { Enabled: true } end) return;
        m_endBoxHelper.GetInfoFromBoxCollider2D(end);
        end.Enabled = false;
    }

    public void StopSound() => SoundManager.StopSoundLoop(JET);

    protected override void OnDeactivated()
    {
        if (!m_hidden) StopSound();
    }

    protected override void DropIn()
    {
        base.DropIn();
        Look(FARTHER);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/CameraZoomOut");
        SoundManager.PlaySoundLoop(JET);
        MusicManager.Instance.SwitchMusic(IsLast
            ? "event:/gameplay/MusicFinal/MusicBossBlackHatPhase3" : "event:/gameplay/MusicFinal/MusicBossBlackHatPhase2");
    }

    /// <summary>Also when he was busy while he passed it.</summary>
    protected override bool ShouldLeave() => m_endColllider is not null && m_boxHelper.GetBounds().Max.X >= m_endBoxHelper.GetBounds().Min.X;

    protected override void GoAway()
    {
        base.GoAway();
        Look(0f);
    }

    protected override void Leave()
    {
        StopSound();
        if (IsLast) MusicManager.Instance.StopMusic();
        else MusicManager.Instance.SwitchMusic(Level.I?.m_musicCurrent);
        base.Leave();
    }

    protected override void Attack()
    {
        base.Attack();
        if (!HasBoxBelow()) return;
        m_skelHanlder.ClearState();
        m_skelHanlder.Attack(false);
    }

    private bool HasBoxBelow()
    {
        if (Level.I is not { } level) return false;
        int pile = 0;
        foreach (Bullet box in level.m_shootHandler.m_boxBulletList)
            if (MathF.Abs(box.Object.Position.X - Object.Position.X) < SIDE && ++pile == HIGHEST) return true;
        return false;
    }

    private void Look(float farther)
    {
        CameraFollow.I?.SetExtraFieldOfView(farther);
        if (GetPlayer() is { } hero) hero.m_isLockCamera = farther > 0f;
    }
}
