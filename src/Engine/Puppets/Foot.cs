namespace Halvanes.Engine;

/// <summary>A leg that reaches for a place: the boot stands where the keys say, thigh and shin follow.</summary>
/// <param name="On">The bone that moves its ground along.</param>
/// <param name="Ground">Where 0,0 of the drawing lies in that bone.</param>
/// <param name="Sole">Pixels from the ankle down to it; heel and toe are its ends.</param>
/// <param name="Knee">-1 bends it backwards.</param>
internal sealed record Foot(string Name, int On, Vector2 Ground, int Thigh, int Shin, int Boot, float Sole, float Heel, float Toe, float Knee)
{
    /// <summary>
    /// A key says where the sole is: x, height, turn. A turned foot on the ground rolls over its toe or heel, which moves the ankle.
    /// In the air it turns in the ankle.
    /// </summary>
    public Stance Roll(Stance key)
    {
        if (key.Shift.Y != 0f || key.Angle == 0f) return key;
        Vector2 end = new(key.Angle > 0f ? Toe : Heel, Sole);
        Vector2 ankle = end - Vector2.Transform(end, Matrix3x2.CreateRotation(float.DegreesToRadians(key.Angle)));
        return key with { Shift = new Vector2(key.Shift.X + ankle.X, ankle.Y) };
    }
}
