namespace Halvanes;

/// <summary>From here on a condition is watched. When it comes true, the hero is given something, once.</summary>
public class ShowFeatureHandler : Component
{
    public enum ConditionType { None = 0, AHalfBlood = 1 }
    public enum ActionType { None = 0, SpawnEnemy = 1 }
    public enum RewardType { None = 0, AddLiveBox = 1, ActiveRangeAttack = 2, ActiveComboActtack = 3, InActiveRangeAttack = 4, InActiveComboActtack = 5, ActiveFullSkill = 6 }

    private const float GIFT_TIME = 1f;    // seconds

    public Vector3 spawnPoint;             // where a gift appears
    public ConditionType conditionType;
    public RewardType rewardType;

    private bool isConditionCompleted;

    public bool IsBeginCheckCondition { get; set; }

    protected override void OnFrame()
    {
        if (IsBeginCheckCondition) HandleCondition();
    }

    private void HandleCondition()
    {
        if (isConditionCompleted) return;
        isConditionCompleted = conditionType == ConditionType.None || IsHalfDead;
        if (isConditionCompleted) SpawnReward(rewardType);
    }

    private static bool IsHalfDead => Player.I?.m_skelHanlder.m_health is { } health && health.m_fCurrValue < health.m_fMaxValue * 0.5f;

    private void SpawnReward(RewardType type)
    {
        if (Level.I is not { } level) return;
        switch (type)
        {
            case RewardType.AddLiveBox: After(GIFT_TIME, () => level.AddPickup(Pickup.TYPE.Live, spawnPoint)); break;
            case RewardType.ActiveFullSkill:
                level.m_player.m_fullSkill = true;
                TextPopupHandler.I?.m_textNotifi.ShowText(default, "MENU_FULL_SKILL_TUT");
                break;
        }
    }
}
