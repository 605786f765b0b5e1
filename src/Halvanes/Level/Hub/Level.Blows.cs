namespace Halvanes;

/// <summary>Blows and touches: whom they hit.</summary>
public partial class Level
{
    private const int BREAKS_AT_ONCE = 100;    // blows that any but a plain one is worth
    private const int DRONE_DAMAGE = 5;
    private const int DEBUG_DAMAGE = 1000;

    private bool m_deathByBoss;

    private BossEntity? Boss => m_LevelPlatform.m_rootPlatforms[m_currentPlatform].m_boss is { } boss && boss.Exists() ? boss : null;

    public void OnBossDeath(BossEntity boss)
    {
        m_LevelPlatform.m_rootPlatforms[boss.m_platformIndex].KillAllEnemiesByOwned(boss.Object);
        MusicManager.Instance.StopMusic();
        m_isEnableHud = false;
        if (Info.IsNormalLevel && !boss.m_isMidBoss) MissionHandler.I.OnWinBoss(boss, m_deathByBoss);
        TimerHandler.Instance.DoSlowMotion();
    }

    /// <summary>Whoever tries out a level gets on.</summary>
    public void DebugKillAllEnemyActive()
    {
        for (int i = m_activeList.Count - 1; i >= 0; i--) m_activeList[i].TakeDamage(DEBUG_DAMAGE, Vector3.UnitY, false, false);
        Boss?.TakeDamage(DEBUG_DAMAGE);
    }

    private void ProgressAttackBox()
    {
        PlayerSkel hero = m_player.m_skelHanlder;
        for (int i = m_activeListBox.Count - 1; i >= 0; i--)
        {
            Box box = m_activeListBox[i];
            box.OnUpdate();
            if (!m_player.AttackBox2(box)) continue;
            OnGoodBlow(box.m_skelHandler);
            box.DecreaseReliability(hero.IsGroundAttacking() ? 1 : BREAKS_AT_ONCE);
            if (box.CheckBreak()) BreakBox(box);
        }
    }

    private void ProgressCollisionItem()
    {
        for (int i = m_activeListItem.Count - 1; i >= 0; i--)
        {
            Pickup item = m_activeListItem[i];
            item.OnUpdate();
            if (!item.CanEat() || (item.IsHealthPickup() && m_player.IsHealthFull())) continue;
            if (!m_player.Object.IsActive || !m_player.GetBoxHelper().IsOverlap(item.m_boxHelper)) continue;
            if (!item.m_isTutorial) m_activeListItem.RemoveAt(i);
            EatPickup(item);
        }
    }

    private void ProgressAttackTrap()
    {
        for (int i = m_destroyableTraps.Count - 1; i >= 0; i--)
        {
            Trap trap = m_destroyableTraps[i];
            if (!trap.IsActive() || !m_player.AttackBox(trap)) continue;
            OnGoodBlow(trap.m_skelHandler!);
            trap.DecreaseReliability(1);
            if (!trap.IsBroken()) continue;
            m_destroyableTraps.RemoveAt(i);
            trap.Object.SetActive(false);
        }
    }

    private void OnGoodBlow(Entity target)
    {
        PlayerSkel hero = m_player.m_skelHanlder;
        hero.SetGoodAttack();
        m_effectHandler.DamageEffect(hero.GetAttackingPos());
        target.SetAttackedBy(hero.GetAttackID());
    }

    private void ProgressEnemyHits(Enemy enemy)
    {
        if (enemy.IsDeath()) return;
        if (enemy.IsExEnemy() && enemy.m_boxHelper.IsOverlap(m_player.GetBoxHelper())) ExplodeEnemy(enemy);
        else if (m_player.AttackEnemy(enemy)) StrikeEnemy(enemy);
        else if (m_player.m_helper is { } drone && drone.Exists() && drone.IsAttacking() && drone.AttackEnemy(enemy)) StrikeEnemy(enemy, drone);
        else if (m_player.Object.IsActive && m_player.EnemyAttack(enemy.m_skelHanlder)) StrikeHero(enemy);
    }

    private void StrikeEnemy(Enemy enemy)
    {
        PlayerSkel hero = m_player.m_skelHanlder;
        enemy.TakeDamage(m_player.GetCurrDamage(), enemy.GetDirToPlayer(), !hero.IsGroundAttacking() || hero.IsLastCombo(), false);
        if (hero.IsAirAttacking() || hero.IsRangeAttacking()) CameraFollow.I?.Shake(1f);
        OnGoodBlow(enemy.m_skelHanlder);
        m_airHit |= hero.IsAirAttacking();
        if (enemy.IsExEnemy()) ExplodeEnemy(enemy);
    }

    private void StrikeEnemy(Enemy enemy, PlayerHelper drone)
    {
        enemy.TakeDamage(DRONE_DAMAGE, enemy.GetDirToPlayer(), false, false);
        m_effectHandler.DamageEffect(drone.GetAttackingPos());
        enemy.m_skelHanlder.SetAttackedBy(drone.GetAttackID());
        drone.SetGoodAttack();
        if (enemy.IsDeath()) enemy.m_deathBy.DeathByMinerHelper();
    }

    private void StrikeHero(Enemy enemy)
    {
        EnemySkel skel = enemy.m_skelHanlder;
        PlayerSkel hero = m_player.m_skelHanlder;
        Vector3 place = skel.GetAttackingPos();
        if (m_player.IsSkillActived(PlayerManager.Skill.Shield))
        {
            m_effectHandler.ShieldEXEffect(place, null);
            AddExplosion(place, BLOCK_REACH, BLOCKED_BLOW_PUSH);
            m_player.ExplosionAt(enemy.Object.Position);
            skel.ResetAttackBone();
            return;
        }
        uint attack = skel.GetAttackID();
        enemy.StopAttackPush();
        EnemyCfg desc = skel.GetDesc();
        int damage = skel.GetDamage((int)desc.m_attackDamage);
        if (enemy.ShouldHoldTarget() && (!m_player.IsInvisibleTimer() || hero.IsInHoldState()))
        {
            m_player.TakeDamage(damage, enemy.GetDirFromPlayer(), PlayerSkel.DamageType.Hold, false, true);
            enemy.HoldTarget();
            m_player.AddHoldAttackEnemy(enemy);
        }
        else
        {
            if (desc.m_enemyType == EnemyType.SpyWareEnemyLv2) SoundManager.PlaySoundEvent("event:/gameplay/Enemy/DamageBlock");
            m_player.TakeDamage(damage, enemy.GetDirFromPlayer(), enemy.GetCurrentDamageType(), desc.DONT_PUSH_PLAYER_WHEN_ATTACK, true);
        }
        if (m_player.IsDeath()) m_player.SetDeathByObj(enemy.Object);
        UpdateHud(false);
        m_effectHandler.DamageEffect(place);
        skel.ResetAttackBone();
        skel.ResetCombo();
        skel.SetGoodAttack();
        hero.SetAttackedBy(attack);
        if (m_player.IsDeath()) Lose();
    }

    private void ProgressBoss()
    {
        if (Boss is not { } boss) return;
        if (m_player.AttackBoss(boss))
        {
            boss.TakeDamage(m_player.GetCurrDamage());
            OnGoodBlow(boss.m_skelHanlder);
            m_airHit |= m_player.m_skelHanlder.IsAirAttacking();
            if (boss.IsDead() && boss.m_isFinishDeathAnim && m_activeList.Count == 0)
            {
                Outro();
                HandleSecretReward(boss.Object.Position);
            }
        }
        if (boss.IsDead() || m_player.IsInvisible() || !boss.IsAttacking() || !boss.CheckCollision(m_player.GetColliderBounds())) return;
        m_player.TakeDamage(boss.TouchDamage, Direction(m_player.Object.Position - boss.Object.Position), PlayerSkel.DamageType.Normal, false, true);
        if (!m_player.IsDeath()) return;
        m_deathByBoss = true;
        m_player.SetDeathByObj(boss.Object);
    }
}
