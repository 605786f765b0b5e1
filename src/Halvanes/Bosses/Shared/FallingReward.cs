using System.Globalization;

namespace Halvanes;

/// <summary>What a beaten boss leaves. It falls from above the picture on to the ground of the hero, and lies there until he touches it.</summary>
public abstract class FallingReward : Component
{
    private const float TEXT_HEIGHT = 0.1f;                 // units
    private const int SHOWER = 5;                           // coins that rain for each one

    private static readonly Colour GOLD = new(0xFF, 0xDD, 0x44);

    public float m_startSpeed = 4f, m_accelerate = 40f;     // units per second, and more each second
    public float m_timeDelay = 2f;                          // seconds from its landing until it can be taken

    private float m_currentSpeed, m_cTimeDelay;
    private BoxCollider m_collider = null!;
    private bool m_isGround, m_isTaken;

    public float StartSpeed => m_startSpeed;
    public float Accelerate => m_accelerate;
    public bool IsGround { get => m_isGround; set => m_isGround = value; }

    /// <summary>What it is worth.</summary>
    protected abstract int Coins { get; }

    protected override void OnCreated() => m_collider = Object.Get<BoxCollider>()!;

    protected void Drop(Vector3 pos)
    {
        Object.Position = pos;
        m_currentSpeed = m_startSpeed;
        m_cTimeDelay = 0f;
        m_isGround = m_isTaken = false;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/GetCoinBonusLastLevel");
    }

    protected virtual void Land() { }

    protected override void OnFrame()
    {
        if (m_isTaken || Level.I is not { } level) return;
        if (level.IsFinshed() && !level.m_player.IsDeath()) Take(level);    // who runs home at once has earned it too
        else if (!m_isGround) Fall(level);
        else if (m_cTimeDelay < m_timeDelay) m_cTimeDelay += Delta;
        else if (m_collider.Bounds.Touches(level.m_player.GetColliderBounds())) Take(level);
    }

    private void Fall(Level level)
    {
        m_currentSpeed += Delta * m_accelerate;
        Vector3 place = Object.Position;
        place.Y -= Delta * m_currentSpeed - 0.5f * m_accelerate * Delta * Delta;
        if (level.m_player.GetController().collisions.MovedTiled is { } ground && ground.GetTopPos().Y is var top && top >= place.Y - Half)
        {
            m_isGround = true;
            place.Y = top + Half;
            CameraFollow.I?.Shake(2f);
            for (int side = -1; side <= 1; side++) level.m_effectHandler.GroundingEffect(new Vector3(place.X + side * Half, top, 0f), null);
            Object.Position = place;
            Land();
            return;
        }
        Object.Position = place;
    }

    private float Half => m_collider.Bounds.Size.Y * 0.5f;

    private void Take(Level level)
    {
        m_isTaken = true;
        Object.SetActive(false);
        UserStorageHandler.Instance.AddCoins((uint)Coins, true);
        level.m_stats.IncreaseCoin(Coins);
        level.UpdateHud(false);
        TextPopupHandler.I?.ShowText(Object.Position + new Vector3(0f, TEXT_HEIGHT, 0f), string.Create(CultureInfo.InvariantCulture, $"${Coins}"), GOLD);
        UICoinDropPage.I?.ShowCoins(Coins * SHOWER);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/GetCoinBonusBoss");
    }
}
