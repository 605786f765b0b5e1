namespace Halvanes;

/// <summary>A parcel that belts bring: it takes the hero along when he stands on it, and one hears it land.</summary>
public sealed class Parcel : Component
{
    private const float FALL = 0.1f;    // units in a step: so fast it lands with a thud

    private BoxCollider m_box = null!;
    private Vector3 m_place;
    private bool m_falls;

    protected override void OnCreated()
    {
        m_box = Object.Get<BoxCollider>()!;
        m_place = Object.Position;
    }

    protected override void OnFrame()
    {
        Vector3 way = Object.Position - m_place;
        m_place = Object.Position;
        bool falls = way.Y < -FALL;
        if (m_falls && !falls) SoundManager.PlaySoundEvent("event:/gameplay/Effect/UINodeOutImpact", 1f, Object);
        m_falls = falls;
        if (way.X != 0f && Player.I is { } hero && hero.GetController().collisions.GroundBox == m_box) hero.GetController().Move(new Vector2(way.X, 0f), true);
    }
}
