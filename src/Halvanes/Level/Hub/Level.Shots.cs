using System.Runtime.InteropServices;

namespace Halvanes;

/// <summary>Shots, blasts and traps: whom they hit.</summary>
public partial class Level
{
    private const string ADWARE = "ADWareBullet";         // its blast is an advert

    /// <summary>Whoever shots and blasts may hit in this step, and where.</summary>
    private readonly List<(Bounds Reach, IVictim Victim)> m_targets = [];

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

    private void FindTargets()
    {
        m_targets.Clear();
        if (m_shootHandler.m_activedList.Count == 0 && m_shootHandler.m_activedDMExList.Count == 0) return;
        AddTargets(m_activeListBox);
        AddTargets(m_destroyableTraps);
        AddTargets(m_activeList);
        if (Boss is { } boss) AddTarget(boss);
        AddTarget(m_player);
    }

    private void AddTargets<T>(List<T> victims) where T : IVictim
    {
        for (int i = victims.Count - 1; i >= 0; i--) AddTarget(victims[i]);
    }

    private void AddTarget(IVictim victim) => m_targets.Add((victim.Reach, victim));

    private void ProgressBullets()
    {
        FindTargets();
        List<Bullet> bullets = m_shootHandler.m_activedList;
        for (int i = bullets.Count - 1; i >= 0; i--)
        {
            if (i >= bullets.Count) continue;
            Bullet bullet = bullets[i];
            if (bullet.GetGunDesc().m_doneCheckCollide)
            {
                if (bullet.OnUpdate())
                {
                    if (bullet.Object.IsActive) Explode(bullet);
                    bullets.Remove(bullet);
                }
                else if (IsLost(bullet) && IsLeaving(bullet))    // what flies high comes down again
                {
                    bullet.Deactive(true);
                    Drop(bullet);
                }
            }
            else if (Shoot(bullet))
            {
                bullet.Deactive(false);
                Drop(bullet);
            }
            else if (IsLost(bullet))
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

    private static bool IsLost(Bullet bullet) => CameraFollow.I?.IsFullyOutside(bullet.Object.Position) == true || IsFarUpOrDown(bullet);

    /// <summary>The picture's own edges don't count there: what is thrown high comes down again.</summary>
    private static bool IsFarUpOrDown(Bullet bullet) =>
        CameraFollow.I is { } camera && MathF.Abs(bullet.Object.Position.Y - camera.Object.Position.Y) > DEEP;

    private static bool IsLeaving(Bullet bullet) =>
        IsFarUpOrDown(bullet) || CameraFollow.I is { } camera && (bullet.Object.Position.X - camera.Object.Position.X) * bullet.GetVel().X > 0f;

    private void Drop(Bullet bullet)
    {
        m_shootHandler.m_activedList.Remove(bullet);
        if (bullet.IsBoxBullet()) m_shootHandler.m_boxBulletList.Remove(bullet);
    }

    /// <returns>True when somebody has stopped it. It hits all whom it touches in this step.</returns>
    private bool Shoot(Bullet bullet)
    {
        bool stopped = false;
        bool byHero = bullet.GetGunDesc().m_player;
        Bounds box = bullet.m_boxHelper.GetBounds();
        foreach ((Bounds reach, IVictim victim) in CollectionsMarshal.AsSpan(m_targets))
        {
            if (!reach.Touches(box) || !victim.CanBeHit(Hit.Kind.Shot, byHero) || !victim.IsShotBy(bullet)) continue;
            stopped |= victim.TakeHit(new Hit
            {
                By = Hit.Kind.Shot,
                Damage = bullet.GetGunDesc().GetDamage(bullet.GetLvl(), bullet.IsPowerBullet()),
                Way = Direction(bullet.GetVel()),
                Place = bullet.Object.Position,
                Throws = bullet.IsPowerBullet(),
                Shot = bullet,
                Weapon = bullet.m_weaponType,
                From = bullet.Object,
            });
        }
        return stopped;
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

    private void ProgressExplosions()
    {
        List<DamageExplosion> blasts = m_shootHandler.m_activedDMExList;
        for (int i = blasts.Count - 1; i >= 0; i--)
        {
            if (i >= blasts.Count) continue;
            DamageExplosion blast = blasts[i];
            Blast(blast);
            if (blast.IsPlayerEx() && m_inRevive) ClearThrownBoxes(blast);
            if (!blast.OnUpdate()) continue;
            blast.ResetMe();
            blasts.Remove(blast);
        }
    }

    private void Blast(DamageExplosion blast)
    {
        Hit.Kind by = blast.IsMatrixBomb() ? Hit.Kind.Hole : Hit.Kind.Blast;
        Vector3 centre = blast.Object.Position;
        foreach ((_, IVictim victim) in CollectionsMarshal.AsSpan(m_targets))
        {
            if (!victim.CanBeHit(by, blast.IsPlayerEx())) continue;
            Vector3 way = victim.Object.Position - centre;
            if (!Reaches(blast, victim) || blast.IsAttacked(victim.Object)) continue;
            if (blast.IsHasAds() && victim.IsFighter) ShowAdvert(blast);
            else if (victim.TakeHit(new Hit
            {
                By = by,
                Damage = blast.m_damage,
                Way = blast.IsPlayerEx() ? new Vector3(way.X >= 0f ? 1f : -1f, 0f, 0f) : Direction(way),
                Place = centre,
                Throws = true,
                Weapon = blast.m_weaponType,
                From = blast.Object,
            })) blast.AddAttacked(victim.Object);
        }
    }

    /// <summary>What bursts on the hero's head is far from his feet, and hits him all the same.</summary>
    private bool Reaches(DamageExplosion blast, IVictim victim) =>
        blast.IsInExArea(victim.Object.Position) || (victim == m_player && blast.IsInExArea(m_player.GetBoxHelper().GetCenterPos()));

    /// <summary>This blast hurts nobody: it wants to sell him something.</summary>
    private void ShowAdvert(DamageExplosion blast)
    {
        if (!blast.ShouldShowAds()) return;
        blast.SetAdsShown();
        if (KVOAdsHandler.Instance.ShowInterstitial(true, true)) ClearPlayer();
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

    private void ProgressActiveTraps()
    {
        for (int i = m_activeTraps.Count - 1; i >= 0; i--)
        {
            if (i >= m_activeTraps.Count) continue;
            Trap trap = m_activeTraps[i];
            if (m_player.IsInvisibleTimer()) return;
            BoxHelper hero = m_player.GetBoxHelper();
            if (trap.IsActive() && (trap.IsOverlap(hero) || trap.m_boxHelper.IsOverlap(hero))) trap.Touch(m_player);
        }
    }
}
