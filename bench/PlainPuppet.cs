using System.Numerics;
using Halvanes.Engine;

namespace Halvanes.Bench;

/// <summary>The least that a puppet can cost: 25 bones of which 6 move, 30 parts, nothing but arrays.</summary>
internal sealed class PlainPuppet
{
    private const int BONES = 25;
    private const int PARTS = 30;
    private const int MOVING = 6;
    private static readonly float[] KEYS = [0f, 0.7f, -0.4f, 0.2f, 0f];    // radians, four a second

    private readonly Matrix3x2[] m_bones = new Matrix3x2[BONES];
    private readonly Corner[] m_corners = new Corner[PARTS * 4];
    private readonly float[] m_angles = new float[BONES];
    private float m_time;

    public void Step()
    {
        m_time = (m_time + 1f / 60f) % 1f;
        float at = m_time * (KEYS.Length - 1);
        int key = (int)at;
        for (int i = 0; i < MOVING; i++) m_angles[i * 4] = float.Lerp(KEYS[key], KEYS[key + 1], at - key);

        m_bones[0] = Matrix3x2.CreateScale(0.01f, -0.01f);
        for (int i = 1; i < BONES; i++)
        {
            (float sin, float cos) = m_angles[i] == 0f ? (0f, 1f) : MathF.SinCos(m_angles[i]);
            m_bones[i] = new Matrix3x2(cos, sin, -sin, cos, 3f, -12f) * m_bones[i / 2];
        }

        for (int i = 0; i < PARTS; i++)
        {
            Matrix3x2 bone = m_bones[i % BONES];
            Vector2 right = new Vector2(bone.M11, bone.M12) * 40f, up = new Vector2(bone.M21, bone.M22) * -60f;
            Vector2 corner = bone.Translation - right / 2f;
            m_corners[i * 4] = new Corner(new Vector3(corner, 0f), Colour.White, Vector2.Zero);
            m_corners[i * 4 + 1] = new Corner(new Vector3(corner + up, 0f), Colour.White, Vector2.UnitY);
            m_corners[i * 4 + 2] = new Corner(new Vector3(corner + right, 0f), Colour.White, Vector2.UnitX);
            m_corners[i * 4 + 3] = new Corner(new Vector3(corner + right + up, 0f), Colour.White, Vector2.One);
        }
    }
}
