namespace Halvanes;

/// <summary>The cheer after a level: its panel pops up, and the hero who plays is glad.</summary>
public sealed class CongratulationFinish : Component
{
    private const float DELAY = 0.25f;             // seconds

    public SwitchSkin m_heroes = null!;
    public SceneObject m_group = null!;            // pops up
    public Particles[] m_listEffect = [];

    protected override void OnActivated()
    {
        m_heroes.UpdateSkin();
        if (m_heroes.m_vuzSkel!.Object.Get<Puppet>() is { } look) Player.I?.ShowLosses(look);    // he has won as he is
        m_group.LocalScale = Vector2.Zero;
        StartRoutine(Cheer());
    }

    private IEnumerator<Wait> Cheer()
    {
        yield return Wait.Seconds(DELAY);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectGoodthing");
        yield return Wait.For(AnimPopup.Popup(m_group, 0f, 1f, 30f, 10f));
        foreach (Particles effect in m_listEffect) effect.Play();
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/effect_appear");
        m_heroes.m_vuzSkel!.SetAnim("Win", false);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/VuzLevelUpVoice");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/applause");
    }
}
