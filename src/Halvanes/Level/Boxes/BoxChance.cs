namespace Halvanes;

/// <summary>A thing that may be in a box, and its weight among the others.</summary>
public abstract class BoxChance
{
    public string m_name = "";    // for whoever builds the level
    public float m_ratio;

    public abstract Pickup.TYPE Type { get; }

    public static Pickup.TYPE Draw<T>(List<T> chances, Dice dice) where T : BoxChance
    {
        float sum = 0f;
        foreach (T chance in chances) sum += chance.m_ratio;
        float left = dice.Float(0f, sum);
        foreach (T chance in chances)
        {
            if (left < chance.m_ratio) return chance.Type;
            left -= chance.m_ratio;
        }
        return Pickup.TYPE.Disc;
    }

    public static Pickup.TYPE At<T>(List<T> chances, int index) where T : BoxChance => chances[Math.Clamp(index, 0, chances.Count - 1)].Type;
}
