namespace Halvanes;

/// <summary>The coin that a boss was.</summary>
public sealed class CoinBoss : FallingReward
{
    public Picture m_renderer = null!;
    public List<SceneObject> m_listParticle = [];    // its light, by map

    protected override int Coins => 200;

    /// <param name="spr">Null: the coin's own.</param>
    public void Show(Vector3 pos, Sprite? spr, int mapIndex)
    {
        if (spr is not null) m_renderer.Instead = spr;
        for (int i = 0; i < m_listParticle.Count; i++) m_listParticle[i].SetActive(i == mapIndex);
        Drop(pos);
    }
}
