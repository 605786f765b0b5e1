namespace Halvanes;

/// <summary>The hero on the map.</summary>
public sealed class AvataMap : Component
{
    public SwitchSkin m_heroes = null!;

    private Sound? m_moveSound;

    protected override void OnFirstFrame() => m_moveSound = SoundManager.GetSoundEvent("event:/ui/AvatarMove");

    protected override void OnDeactivated() => m_moveSound?.Stop(fade: true);

    public void StartMov(bool left)
    {
        if (SoundManager.ON) m_moveSound?.Start();
        Move("RunLoop", left);
    }

    public void EndMov()
    {
        m_moveSound?.Stop(fade: true);
        Move("IdleLoop", left: false);
    }

    private void Move(string clip, bool left)
    {
        m_heroes.m_vuzSkel!.SetAnim(clip, true);
        m_heroes.m_vuzSkel.m_skel.FlipX = left;
    }
}
