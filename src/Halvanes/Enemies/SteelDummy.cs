namespace Halvanes;

/// <summary>A dummy of steel. Only what breaks it at once gets through: the headbutt.</summary>
public sealed class SteelDummy : Enemy
{
    private static readonly Vector3 ICON_HEIGHT = new(0f, 1.5f, 0f);

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (IsDeath() || nDamage >= Desc.m_health) return base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);
        SoundManager.PlaySoundEvent("event:/gameplay/Enemy/DamageBlock", 1f, Object);
        Vector3 place = Object.Position + ICON_HEIGHT;
        PoolManager.Instance?.GetFreeObject("ShieldBlock", place, true)?.Get<ShieldBlock>()?.Show(place);
        return true;
    }
}
