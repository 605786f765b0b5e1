namespace Halvanes.Engine;

/// <summary>How a bone stands in the one that carries it: degrees clockwise, pixels, times its size. Of a foot: where its ankle is.</summary>
internal readonly record struct Stance(float Angle, Vector2 Shift, Vector2 Size)
{
    public static readonly Stance REST = new(0f, Vector2.Zero, Vector2.One);

    public static Stance operator +(Stance left, Stance right) => new(left.Angle + right.Angle, left.Shift + right.Shift, left.Size + right.Size);
    public static Stance operator -(Stance left, Stance right) => new(left.Angle - right.Angle, left.Shift - right.Shift, left.Size - right.Size);
    public static Stance operator *(Stance stance, float times) => new(stance.Angle * times, stance.Shift * times, stance.Size * times);
}
