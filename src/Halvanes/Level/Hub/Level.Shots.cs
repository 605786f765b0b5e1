namespace Halvanes;

/// <summary>Shots, blasts and traps: whom they hit.</summary>
public partial class Level
{
    private const int BLAST_ON_BOX = 10;                  // blows that a blast is worth
    private const float BLOCK_REACH = 5f;                 // units that a blocked hit pushes
    private const float BLOCKED_SHOT_PUSH = 20f, BLOCKED_BLOW_PUSH = 30f;    // units per second
    private const string ADWARE = "ADWareBullet";         // its blast is an advert

    /// <summary>Pushes all enemies away from a place. It hurts nobody.</summary>
    /// <param name="len">Units that it reaches.</param>
    /// <param name="am">Units per second in its middle.</param>
    public void AddExplosion(Vector3 pos, float len, float am)
    {
        foreach (Enemy enemy in m_activeList)
        {
            Vector3 place = enemy.Object.Position;
            float near = 1f - Math.Clamp(Vector3.Distance(place, pos) / len, 0f, 1f);
            enemy.SetImpulse((place.X >= pos.X ? 1f : -1f) * near * am);
        }
    }

    public void OnEnemyDeath(Enemy e, bool byBullet)
    {
        m_player.RemoveHoldAttackEnemy(e);
        m_player.RemoveEnemyTrace(e);
        if (!m_activeList.Remove(e)) return;    // it was booked before
        m_stats.AddEnemiesKilled(1);
        Vector3 place = e.Object.Position;
        if (Info.IsNormalLevel && MissionHandler.I.OnKillEnemy(e, 1)) m_effectHandler.MissionCountEffect(place);
        m_LevelPlatform.OnEnemyDeath(e);
        if (e.m_originPlatform < m_LevelPlatform.m_rootPlatforms.Length) m_LevelPlatform.m_rootPlatforms[e.m_originPlatform].m_enemys.Remove(e);
        HandleSecretReward(place);

        int coins = 0;
        if (Info.IsDailyReward) coins = World.Dice.Int(20, 50);
        else if (World.Dice.Float(0f, 1f) <= CharacterResource.CurrHat.GetCoinChance(GameCfg.EMENY_SPAWN_COINS_CHANCE) && e.ShouldRewardCoin()) coins = World.Dice.Int(1, 4);
        AddPickupCoins(coins, place, false);

        if (!byBullet && !e.IsEnemyFly()) return;    // it stays for its last clip
        m_effectHandler.EnemyDeathEffect(place);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/DeadByWeapon");
        OnEnemyDestroy(e);
        if (!byBullet) AddPickupCoins(World.Dice.Int(1, 4), place, false);
    }

    public void OnEnemyDestroy(Enemy e)
    {
        e.Object.SetActive(false);
        World.Destroy(e.Object);
    }

    /// <summary>A broken box does not come back with its segment.</summary>
    public void OnBoxBreak(Pickup b)
    {
        if (b.m_originPlatform < m_LevelPlatform.m_rootPlatforms.Length) m_LevelPlatform.m_rootPlatforms[b.m_originPlatform].RemovePickup(b);
    }

    private void BreakBox(Box box)
    {
        m_activeListBox.Remove(box);
        OnBoxBreak(box.GetPickup());
        if (Info.IsNormalLevel && MissionHandler.I.OnDestroyBox(1)) m_effectHandler.MissionCountEffect(box.Object.Position);
    }

    private void ProgressBullets()
    {
        List<Bullet> bullets = m_shootHandler.m_activedList;
        for (int i = bullets.Count - 1; i >= 0; i--)
        {
            if (i >= bullets.Count) continue;
            Bullet bullet = bullets[i];
            if (bullet.GetGunDesc().m_doneCheckCollide)
            {
                if (!bullet.OnUpdate()) continue;
                if (bullet.Object.IsActive) Explode(bullet);
                bullets.Remove(bullet);
            }
            else if (HitBoxes(bullet) | (bullet.GetGunDesc().m_player ? HitEnemies(bullet) : HitHero(bullet)))
            {
                bullet.Deactive(false);
                Drop(bullet);
            }
            else if (CameraFollow.I?.IsFullyOutside(bullet.Object.Position) == true)
            {
                bullet.Deactive(true);
                Drop(bullet);
            }
            else if (bullet.OnUpdate())
            {
                bullets.Remove(bullet);
            }
        }
    }

    private void Drop(Bullet bullet)
    {
        m_shootHandler.m_activedList.Remove(bullet);
        if (bullet.IsBoxBullet()) m_shootHandler.m_boxBulletList.Remove(bullet);
    }

    private void Explode(Bullet bullet)
    {
        GunDesc gun = bullet.GetGunDesc();
        Vector3 place = bullet.Object.Position;
        if (m_shootHandler.ExplosionOf(gun, place) is not { } blast) return;
        blast.m_damage = gun.GetDamage(bullet.GetLvl(), false);
        blast.SetPlayerOwned(gun.m_player);
        blast.m_weaponType = bullet.m_weaponType;
        blast.m_enemyType = bullet.m_enemyType;
        if (gun.m_bulletName != ADWARE) return;
        blast.SetAds(true);
        AddPickupCoins(World.Dice.Int(20, 40), place, true);
    }

    private bool HitBoxes(Bullet bullet)
    {
        bool hit = false;
        for (int i = m_activeListBox.Count - 1; i >= 0; i--)
        {
            Box box = m_activeListBox[i];
            if (box.m_videoAds || !box.m_boxHelper.IsOverlap(bullet.m_boxHelper)) continue;
            box.DecreaseReliability(1);
            if (!box.CheckBreak()) continue;
            BreakBox(box);
            hit = true;
        }
        return hit;
    }

    private bool HitEnemies(Bullet bullet)
    {
        bool hit = false;
        GunDesc gun = bullet.GetGunDesc();
        for (int i = m_activeList.Count - 1; i >= 0; i--)
        {
            if (i >= m_activeList.Count) continue;
            Enemy enemy = m_activeList[i];
            if (!enemy.Object.IsActive || !enemy.m_boxHelper.IsOverlap(bullet.m_boxHelper)) continue;
            hit = true;
            bullet.PlaySound();
            if (enemy.IsExEnemy()) ExplodeEnemy(enemy);
            else enemy.TakeDamage(gun.GetDamage(bullet.GetLvl(), bullet.IsPowerBullet()), Direction(bullet.GetVel()), bullet.IsPowerBullet(), true);
            if (!enemy.IsDeath()) continue;
            enemy.m_deathBy.DeathByWeapon(bullet.m_weaponType);
            OnEnemyDeath(enemy, true);
        }
        if (Boss is { } boss && !boss.IsAttacking() && boss.CheckCollision(bullet.GetCollider().Bounds))
        {
            boss.TakeDamage(gun.GetDamage(bullet.GetLvl(), false));
            hit = true;
        }
        return hit;
    }

    private bool HitHero(Bullet bullet)
    {
        if (!m_player.Object.IsActive || !m_player.GetBoxHelper().IsOverlap(bullet.m_boxHelper)) return false;
        Vector3 place = bullet.Object.Position;
        if (m_player.IsSkillActived(PlayerManager.Skill.Shield))
        {
            AddExplosion(place, BLOCK_REACH, BLOCKED_SHOT_PUSH);
            m_player.ExplosionAt(place);
            m_effectHandler.ShieldEXEffect(place, null);
            return true;
        }
        m_player.TakeDamage(bullet.GetGunDesc().GetDamage(bullet.GetLvl(), false), Direction(bullet.GetVel()), PlayerSkel.DamageType.Normal, false, true);
        if (m_player.IsDeath()) m_player.SetDeathByObj(bullet.Object);
        UpdateHud(false);
        m_effectHandler.DamageEffect(place);
        bullet.PlaySound();
        return true;
    }

    private void ExplodeEnemy(Enemy enemy)
    {
        m_shootHandler.ExplosionAt(enemy.Object.Position, enemy.m_exEnemy);
        enemy.SetDead();
    }

    private void ProgressExplosions()
    {
        List<DamageExplosion> blasts = m_shootHandler.m_activedDMExList;
        for (int i = blasts.Count - 1; i >= 0; i--)
        {
            if (i >= blasts.Count) continue;
            DamageExplosion blast = blasts[i];
            if (!blast.IsMatrixBomb()) BlastBoxes(blast);
            if (blast.IsPlayerEx()) BlastFoes(blast);
            else if (!m_player.IsInvisible()) BlastHero(blast);
            if (!blast.OnUpdate()) continue;
            blast.ResetMe();
            blasts.Remove(blast);
        }
    }

    private void BlastBoxes(DamageExplosion blast)
    {
        for (int i = m_activeListBox.Count - 1; i >= 0; i--)
        {
            Box box = m_activeListBox[i];
            if (box.m_videoAds || !blast.IsInExArea(box.Object.Position)) continue;
            box.DecreaseReliability(BLAST_ON_BOX);
            if (box.CheckBreak()) BreakBox(box);
        }
    }

    private void BlastFoes(DamageExplosion blast)
    {
        Vector3 centre = blast.Object.Position;
        for (int i = m_activeList.Count - 1; i >= 0; i--)
        {
            if (i >= m_activeList.Count) continue;
            Enemy enemy = m_activeList[i];
            if (!enemy.Object.IsActive || !blast.IsInExArea(enemy.Object.Position) || blast.IsAttacked(enemy.Object)) continue;
            blast.AddAttacked(enemy.Object);
            if (blast.IsMatrixBomb() && !enemy.IsBigEnemy()) enemy.SetBlackHoleAttacked(centre);
            else if (enemy.IsExEnemy()) enemy.SetDead();
            else enemy.TakeDamage(blast.m_damage, new Vector3(enemy.Object.Position.X >= centre.X ? 1f : -1f, 0f, 0f), true, false);
            if (!enemy.IsDeath()) continue;
            enemy.m_deathBy.DeathByWeapon(blast.m_weaponType);
            OnEnemyDeath(enemy, !blast.IsMatrixBomb());
        }
        if (Boss is { } boss && !boss.IsAttacking() && blast.IsInExArea(boss.Object.Position) && !blast.IsAttacked(boss.Object))
        {
            blast.AddAttacked(boss.Object);
            boss.TakeDamage(blast.m_damage);
        }
        if (m_inRevive) ClearThrownBoxes(blast);
    }

    /// <summary>Whoever comes back has room around him.</summary>
    private void ClearThrownBoxes(DamageExplosion blast)
    {
        List<Bullet> boxes = m_shootHandler.m_boxBulletList;
        for (int i = boxes.Count - 1; i >= 0; i--)
        {
            Vector3 place = boxes[i].Object.Position;
            if (!blast.IsInExArea(place) && MathF.Abs(place.X - blast.Object.Position.X) >= blast.GetDamageRadius()) continue;
            boxes[i].ResetMe();
            boxes.RemoveAt(i);
        }
    }

    private void BlastHero(DamageExplosion blast)
    {
        if (blast.IsAttacked(m_player.Object) || !blast.IsInExArea(m_player.Object.Position) || m_player.IsSkillActived(PlayerManager.Skill.Shield)) return;
        if (!blast.IsHasAds())
        {
            if (m_player.TakeDamage(blast.m_damage, Direction(m_player.Object.Position - blast.Object.Position), PlayerSkel.DamageType.Normal, false, true)) blast.AddAttacked(m_player.Object);
            if (m_player.IsDeath()) m_player.SetDeathByObj(blast.Object);
        }
        else if (blast.ShouldShowAds())
        {
            blast.SetAdsShown();
            if (!KVOAdsHandler.Instance.ShowInterstitial(true, true)) return;
            ClearPlayer();
            Pause();
        }
    }

    private void ProgressActiveTraps()
    {
        for (int i = m_activeTraps.Count - 1; i >= 0; i--)
        {
            if (i >= m_activeTraps.Count) continue;
            Trap trap = m_activeTraps[i];
            if (m_player.IsInvisibleTimer()) return;
            BoxHelper hero = m_player.GetBoxHelper();
            if (!trap.IsActive() || (!trap.IsOverlap(hero) && !trap.m_boxHelper.IsOverlap(hero))) continue;
            m_player.GetController().collisions.hitThoughTrap = true;
            string blast = trap.GetExName();
            if (blast.Length == 0)
            {
                m_player.TakeTrapDamage(trap.GetDamage());
                continue;
            }
            m_shootHandler.ExplosionAt(trap.Object.Position, blast);
            m_effectHandler.EnemyDeathEffect(trap.Object.Position);
            m_activeTraps.Remove(trap);
            trap.Object.SetActive(false);
        }
    }

    private static Vector3 Direction(Vector3 way) => way == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(way);
    private static Vector3 Direction(Vector2 way) => Direction(new Vector3(way, 0f));
}
