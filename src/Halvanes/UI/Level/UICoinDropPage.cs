namespace Halvanes;

/// <summary>Coins rain over everything.</summary>
public sealed class UICoinDropPage : Component
{
    private const float MOST_COINS = 1500f;    // from here on every picture falls
    private const string COUNT_SOUND = "event:/gameplay/Effect/CountCoin";

    public SceneObject m_TLMarker = null!, m_TRMarker = null!, m_bottomMarker = null!;

    private readonly List<UICoinDrop> m_list = [];
    private readonly List<UICoinDrop> m_activedlist = [];
    private bool m_actived = true;             // landed coins start again

    public static UICoinDropPage? I { get => Only<UICoinDropPage>.One; private set => Only<UICoinDropPage>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        Object.GetAllBelow(m_list);
    }

    protected override void OnFrame()
    {
        float ground = m_bottomMarker.LocalPosition.Y;
        bool falls = false;
        foreach (UICoinDrop coin in m_activedlist)
        {
            if (!coin.OnUpdate(ground)) falls = true;
            else if (m_actived) SpawnCoin(coin, false);
        }
        if (!falls) Object.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    public void ShowCoins(int coins)
    {
        m_activedlist.Clear();
        m_actived = false;
        Object.SetActive(true);
        int count = (int)(Math.Clamp(coins / MOST_COINS, 0f, 1f) * m_list.Count);
        for (int i = 0; i < count; i++)
        {
            SpawnCoin(m_list[i], true);
            m_activedlist.Add(m_list[i]);
        }
    }

    public void Deactived()
    {
        m_actived = false;
        StopSoundCountCoin();
    }

    public static void StopSoundCountCoin() => SoundManager.StopSoundLoop(COUNT_SOUND);

    /// <summary>Somewhere between the two upper markers.</summary>
    public Vector2 GetRandomPos()
    {
        Vector3 left = m_TLMarker.LocalPosition, right = m_TRMarker.LocalPosition;
        return new Vector2(World.Dice.Float(left.X, right.X), World.Dice.Float(MathF.Min(left.Y, right.Y), MathF.Max(left.Y, right.Y)));
    }

    private void SpawnCoin(UICoinDrop coin, bool delay)
    {
        Vector2 place = GetRandomPos();
        coin.Spawn(place.X, place.Y, delay);
    }
}
