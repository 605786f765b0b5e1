namespace Halvanes;

/// <summary>A gate waits for whoever must be beaten. Whoever fell, flew or was carried to where the hero can't get comes back to him.</summary>
public partial class Level
{
    private const float PATIENCE = 4f;     // seconds before a closed gate with nobody to beat in the picture

    private float m_waitedAtGate;

    private void FetchTheMissing()
    {
        if (CameraFollow.I is not { } camera || Info.IsDailyReward) return;
        if (IsSomebodyToBeatIn(camera))
        {
            m_waitedAtGate = 0f;
            return;
        }
        if (!IsAtClosedGate(camera) || !m_player.IsRealOnGround()) return;
        m_waitedAtGate += Delta;
        if (m_waitedAtGate < PATIENCE) return;
        m_waitedAtGate = 0f;
        for (int i = 0; i <= m_highestPlatform; i++)
            foreach (Enemy enemy in m_LevelPlatform.m_rootPlatforms[i].m_enemys)
                if (enemy.IsActived() && !enemy.IsDontNeedToKill()) Fetch(enemy);
    }

    private void Fetch(Enemy enemy)
    {
        enemy.Object.Position = m_player.Object.Position;
        enemy.KeepAwayFrom(m_player.Object.Position.X);
        enemy.m_isCrossPlatform = true;
        enemy.IsForceTrace = true;
        SpawnEnemySudden(enemy);
    }
}
