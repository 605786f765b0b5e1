namespace Halvanes;

/// <summary>A support runs for some seconds.</summary>
public abstract class SupportSkill : Skill
{
    public override void OnReset()
    {
        base.OnReset();
        if (GameCfg.I is not { } cfg) return;
        float seconds = cfg.SkillSettings(m_index).GetValue(UserStorageHandler.Instance.GetSkillLevel(m_index));
        m_fActivationTotal = CharacterResource.CurrHat.GetSupportDuration(seconds, (PlayerManager.Skill)m_index);
    }

    public override void OnUpdate(float fDeltaTime, bool bActive)
    {
        if (!bActive || !m_bActivated) return;
        m_fActivationCounter += fDeltaTime;
        if (m_fActivationCounter > m_fActivationTotal) m_bActivated = false;
    }
}
