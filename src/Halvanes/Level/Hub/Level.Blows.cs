namespace Halvanes;

/// <summary>Blows and touches: whom they reach.</summary>
public partial class Level
{
    private const int DRONE_DAMAGE = 5;
    private const float COIN_REACH = 0.3f;       // units round the hero: his hands and shoes take coins, too

    private readonly VainBlow m_vainBlow = new();
    private bool m_deathByBoss;

    public BossEntity? Boss => m_LevelPlatform.m_rootPlatforms[m_currentPlatform].m_boss is { } boss && boss.Exists() ? boss : null;

    private void ProgressAttackBox()
    {
        for (int i = m_activeListBox.Count - 1; i >= 0; i--)
        {
            Box box = m_activeListBox[i];
            box.OnUpdate();
            Strike(box);
        }
    }

    private void ProgressAttackTrap()
    {
        for (int i = m_destroyableTraps.Count - 1; i >= 0; i--) Strike(m_destroyableTraps[i]);    // one that breaks leaves the list by itself
    }

    private void ProgressCollisionItem()
    {
        for (int i = m_activeListItem.Count - 1; i >= 0; i--)
        {
            Pickup item = m_activeListItem[i];
            item.OnUpdate();
            if (!item.CanEat() || (item.IsHealthPickup() && m_player.IsHealthFull())) continue;
            if (!m_player.Object.IsActive || !m_player.GetColliderBounds().Grown(item.IsCoin ? COIN_REACH : 0f).Touches(item.m_boxHelper.GetBounds())) continue;
            if (!item.m_isTutorial) m_activeListItem.RemoveAt(i);
            EatPickup(item);
        }
    }

    private void ProgressEnemyHits(Enemy enemy)
    {
        if (enemy.IsDeath()) return;
        if (enemy.IsExEnemy() && enemy.m_boxHelper.IsOverlap(m_player.GetBoxHelper())) enemy.Explode();
        else if (Strike(enemy) || StrikeByDrone(enemy)) return;
        else if (m_player.Object.IsActive && m_player.EnemyAttack(enemy.m_skelHanlder)) StrikeHero(enemy);
    }

    /// <summary>The hero's blow.</summary>
    private bool Strike(IVictim victim)
    {
        PlayerSkel hero = m_player.m_skelHanlder;
        Hit.Kind by = hero.IsGroundAttacking() ? Hit.Kind.Blow : Hit.Kind.Power;
        if (!victim.CanBeHit(by, true) || !victim.IsStruckBy(m_player)) return false;
        bool stops = hero.IsRangeAttacking() && victim is Enemy foe && foe.IsBigEnemy();    // no dash gets past a guardian
        if (stops) m_player.StopDash();
        victim.TakeHit(new Hit
        {
            By = by,
            Damage = m_player.GetCurrDamage(),
            Way = Direction(victim.Object.Position - m_player.GetCurrentPos()),
            Place = hero.GetAttackingPos(),
            Throws = !stops && (by == Hit.Kind.Power || hero.IsLastCombo()),
            Sticks = stops,
            From = m_player.Object,
        });
        if (victim.IsFighter)
        {
            if (hero.IsAirAttacking() || hero.IsRangeAttacking()) CameraFollow.I?.Shake(1f);
            m_airHit |= hero.IsAirAttacking();
            if (hero.StrikesHard)
            {
                victim.Skel?.m_skel.StandStill();
                if (!hero.m_goodAttack) hero.m_skel.StandStill();    // once a swing, however many it hits
            }
        }
        hero.SetGoodAttack();
        m_effectHandler.DamageEffect(hero.GetAttackingPos());
        victim.Skel?.SetAttackedBy(hero.GetAttackID());
        return true;
    }

    private bool StrikeByDrone(Enemy enemy)
    {
        if (m_player.m_helper is not { } drone || !drone.Exists() || !drone.IsAttacking() || !drone.AttackEnemy(enemy)) return false;
        ((IVictim)enemy).TakeHit(new Hit { By = Hit.Kind.Drone, Damage = DRONE_DAMAGE, Way = enemy.GetDirToPlayer() });
        m_effectHandler.DamageEffect(drone.GetAttackingPos());
        enemy.m_skelHanlder.SetAttackedBy(drone.GetAttackID());
        drone.SetGoodAttack();
        return true;
    }

    private void StrikeHero(Enemy enemy)
    {
        EnemySkel skel = enemy.m_skelHanlder;
        PlayerSkel hero = m_player.m_skelHanlder;
        uint attack = skel.GetAttackID();
        bool blocked = m_player.IsSkillActived(PlayerManager.Skill.Shield);
        bool holds = !blocked && enemy.ShouldHoldTarget() && (!m_player.IsInvisibleTimer() || hero.IsInHoldState());
        if (!blocked && skel.IsState(EnemySkel.State.AttackPush)) enemy.StopAttackPush();
        m_player.TakeHit(new Hit
        {
            By = Hit.Kind.Blow,
            Damage = skel.GetDamage((int)skel.GetDesc().m_attackDamage),
            Way = enemy.GetDirFromPlayer(),
            Place = skel.GetAttackingPos(),
            From = enemy.Object,
            Type = holds ? PlayerSkel.DamageType.Hold : enemy.GetCurrentDamageType(),
            Sticks = !holds && skel.GetDesc().DONT_PUSH_PLAYER_WHEN_ATTACK,
        });
        skel.ResetAttackBone();
        if (blocked) return;
        if (holds)
        {
            enemy.HoldTarget();
            m_player.AddHoldAttackEnemy(enemy);
        }
        else if (skel.GetDesc().m_enemyType == EnemyType.SpyWareEnemyLv2)
        {
            SoundManager.PlaySoundEvent("event:/gameplay/Enemy/DamageBlock");
        }
        skel.ResetCombo();
        skel.SetGoodAttack();
        hero.SetAttackedBy(attack);
        if (m_player.IsDeath()) Lose();
    }

    private void ProgressBoss()
    {
        if (Boss is not { } boss) return;
        if (Strike(boss) && boss.Phase == BossPhase.Over && m_activeList.Count == 0)
        {
            Outro();
            HandleSecretReward(boss.Object.Position);
        }
        bool isThere = boss.Phase is BossPhase.Waits or BossPhase.Fights && boss.m_skelHanlder.Object.IsOn;    // also while he sits there and waits
        m_vainBlow.Rings(this, isThere ? boss.m_skelHanlder.m_skel.GetSkel() : null);
        if (boss.IsDead() || m_player.IsReeling() || !boss.IsAttacking() || !boss.CheckCollision(m_player.GetColliderBounds())) return;
        m_player.TakeDamage(boss.TouchDamage, Direction(m_player.Object.Position - boss.Object.Position), PlayerSkel.DamageType.Normal, false, true);
        if (!m_player.IsDeath()) return;
        m_deathByBoss = true;
        m_player.SetDeathByObj(boss.Object);
    }

    private static Vector3 Direction(Vector3 way) => way == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(way);
    private static Vector3 Direction(Vector2 way) => Direction(new Vector3(way, 0f));
}
