namespace Halvanes;

/// <summary>A thrown box: it falls straight down, hurts whom it meets, and stays where it lands as a step.</summary>
public class BoxBullet : Bullet
{
    private const int OBSTACLE = 9;          // layer of what has landed
    private const float FALL_TIME = 0.5f;    // seconds before it can land

    private PickupController2D? m_pController2D;
    private int m_orgLayer = int.MaxValue;
    private float m_stateTimer;

    public override bool IsBoxBullet() => true;

    public override void Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power)
    {
        base.Shot(pos, faceDir, desc, power);
        Drop();
    }

    public override void Shot(Vector3 pos, Vector2 faceDir, GunDesc desc, bool power)
    {
        base.Shot(pos, faceDir, desc, power);
        Drop();
    }

    public override bool OnUpdate()
    {
        if (m_controller.Enabled && Fall(Delta)) return true;
        m_stateTimer += Delta;
        return !Object.IsActive;
    }

    /// <summary>Whatever its gun: it starts at rest.</summary>
    private void Drop()
    {
        m_pController2D ??= Object.Get<PickupController2D>();
        if (m_pController2D is not null) m_pController2D.Enabled = false;
        m_stateTimer = 0f;
        m_velocity = default;
        if (m_orgLayer == int.MaxValue) m_orgLayer = Object.Layer;
        Object.Layer = m_orgLayer;
    }

    /// <returns>True when it has landed.</returns>
    private bool Fall(float delta)
    {
        Vector3 way = m_velocity;
        m_velocity.Y += delta * m_gunDesc.m_gravity;
        if (m_controller.collisions.left || m_controller.collisions.right) m_velocity.X = 0f;
        m_controller.Move(new Vector2(m_velocity.X, m_velocity.Y) * delta, false);
        if (m_controller.collisions.left || m_controller.collisions.right) m_velocity.X = 0f;
        if (m_controller.collisions.above) m_velocity.Y = 0f;
        if (!m_controller.collisions.below || m_stateTimer <= FALL_TIME)
        {
            UpdateRotate(way);
            return false;
        }
        Object.Layer = OBSTACLE;
        m_velocity.X = 0f;
        m_controller.Enabled = false;
        SoundManager.PlaySoundEvent("event:/gameplay/BossBlackHat/BossBlackHatTvImpact");
        return true;
    }
}
