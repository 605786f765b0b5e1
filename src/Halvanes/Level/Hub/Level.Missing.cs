namespace Halvanes;

/// <summary>A gate waits for whoever must be beaten. Whoever fell, flew or was carried to where the hero can't get comes back to him.</summary>
public partial class Level
{
    private Search m_search = null!;

    /// <summary>Not through a secret room's wall, and not away from a keeper.</summary>
    private void SearchEnemies()
    {
        if (Info.IsDailyReward || CameraFollow.I is not { } camera) return;
        bool isAtGate = IsAtClosedGate(camera);
        if (m_isEnterSecretArea || IsKeeperIn(camera)) m_search.Rest();
        else m_search.Point(camera, isAtGate, Delta);
        if (m_search.IsInVain(camera, isAtGate, Delta)) FetchTheMissing();
    }

    private bool IsKeeperIn(CameraFollow camera) => Boss is { } boss && !boss.IsDead() && !camera.IsOutSideScreen(boss.Object.Position, Search.SEEN_MARGIN);

    private void FetchTheMissing()
    {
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
