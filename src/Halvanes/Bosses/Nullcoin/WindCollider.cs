namespace Halvanes;

/// <summary>A piece of the ceiling. It falls and spins; where it meets the floor it breaks.</summary>
public sealed class WindCollider : Component
{
    public Sprite[] m_sprites = [];     // it is one of them
    public Picture m_renderer = null!;
    public EntityEffect m_dust = null!;

    private float m_currentVel, m_currentRotate;    // units and degrees per second
    private float m_floor;

    public BoxCollider WindCol { get; private set; } = null!;

    /// <summary>It still hurts.</summary>
    public bool IsWhole { get; private set; }

    protected override void OnCreated() => WindCol = Object.Get<BoxCollider>()!;

    /// <param name="floor">How high that lies.</param>
    public void Init(float startVel, float startRotate, float floor)
    {
        m_currentVel = startVel;
        m_currentRotate = startRotate;
        m_floor = floor;
        m_renderer.Sprite = m_sprites[World.Dice.Int(0, m_sprites.Length)];
        m_renderer.Object.SetActive(true);
        IsWhole = true;
    }

    public void OnUpdate(float dTime, float accelerate, float acceRotate)
    {
        m_currentVel += dTime * accelerate;
        Object.Move(new Vector2(0f, accelerate * dTime * dTime / 2f - m_currentVel * dTime));
        m_currentRotate += dTime * acceRotate;
        m_renderer.Object.LocalAngle += m_currentRotate * dTime - acceRotate * dTime * dTime / 2f;
        if (!IsWhole || Object.Position.Y > m_floor) return;
        IsWhole = false;
        m_renderer.Object.SetActive(false);
        m_dust.Restart(Object.Position with { Y = m_floor });
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/BulletImpactRock", 3);
    }
}
