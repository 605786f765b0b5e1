namespace Halvanes.People;

/// <summary>Has found one thing that works and does nothing else: in, three blows, back from the stamp, in again.</summary>
internal sealed class Dancer(HeadlessGame game)
{
    private const float REACH = 2.2f;                                        // units from the keeper's middle
    private const int TAP = 16, BLOWS = 3 * TAP, BACK = 54, STAY = 84, END = 108;    // steps: between two blows, and when each part ends

    private int m_step, m_side;

    public void Step()
    {
        float way = game.Boss().Object.Position.X - Player.I!.Object.Position.X;
        if (m_step == 0) m_side = MathF.Sign(way);
        if (m_step > 0 || MathF.Abs(way) < REACH) m_step = (m_step + 1) % END;
        int run = m_step == 0 ? m_side : m_step is > BACK and <= STAY ? -m_side : 0;
        Hold(Key.Left, run < 0);
        Hold(Key.Right, run > 0);
        Hold(Key.Space, m_step is > 0 and <= BLOWS && m_step % TAP is 1 or 2);
        game.Step();
    }

    private void Hold(Key key, bool down)
    {
        if (down) game.Hold(key);
        else game.Release(key);
    }
}
