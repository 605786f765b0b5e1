namespace Halvanes.Engine;

/// <summary>Works out where a puppet's bones are. Lengths are pixels of the drawing: feet at 0,0, y down.</summary>
internal sealed class Figure
{
    private const float BRAKE = 1.25f;    // of soft bones: 2 stops dead, 1 swings on for long

    /// <summary>Of a soft bone, in the figure: degrees, and degrees a step.</summary>
    private readonly record struct Swing(float Angle, float Speed);

    private readonly PuppetData m_data;
    private readonly Stance[] m_old;                 // on screen when the clip began
    private readonly Stance[] m_now;                 // all bones, then all feet
    private Swing[] m_before;                        // as the last step left them
    private Swing[] m_swings;
    private float m_steps;                           // that soft bones swing from there to now
    private float m_age = float.PositiveInfinity;    // steps since the clip began
    private bool m_isPosed;                          // in this step
    private bool m_isFollowed;                       // was posed in the step before, too: soft bones swing on

    public Figure(PuppetData data)
    {
        m_data = data;
        Bones = new Matrix3x2[data.Joints.Length];
        m_before = new Swing[data.Joints.Length];
        m_swings = new Swing[data.Joints.Length];
        m_now = new Stance[data.Joints.Length + data.Feet.Length];
        m_old = new Stance[m_now.Length];
    }

    public Matrix3x2[] Bones { get; }

    /// <summary>Another clip begins. It may ease out of what shows now.</summary>
    public void Begin()
    {
        m_now.CopyTo(m_old, 0);
        m_age = m_isPosed || m_isFollowed ? 0f : float.PositiveInfinity;
    }

    public void Step(float steps)
    {
        if (m_isPosed) (m_before, m_swings) = (m_swings, m_before);
        m_isFollowed = m_isPosed;
        m_isPosed = false;
        m_steps = steps;
        m_age += steps;
    }

    /// <summary>Again in the same step: the same soft bones, for another clip.</summary>
    public void Pose(Clip clip, float time)
    {
        clip.Sample(time, m_now);
        if (m_age < clip.Blend) BlendIn(clip.Blend);
        for (int i = 0; i < Bones.Length; i++)
        {
            ref readonly Joint joint = ref m_data.Joints[i];
            Stance stance = m_now[i];
            Matrix3x2 parent = joint.Parent < 0 ? Matrix3x2.Identity : Bones[joint.Parent];
            float angle = joint.Soft > 0f ? SwingTo(i, stance.Angle, joint.Soft, parent) : stance.Angle;
            Bones[i] = Place(joint.At + stance.Shift, angle, stance.Size) * parent;
        }
        for (int i = 0; i < m_data.Feet.Length; i++) Reach(m_data.Feet[i], m_now[Bones.Length + i]);
        m_isPosed = true;
    }

    private void BlendIn(float steps)
    {
        float old = 1f - (m_age + 1f) / (steps + 1f);
        for (int i = 0; i < m_now.Length; i++)
        {
            Stance away = m_old[i] - m_now[i];
            m_now[i] += away with { Angle = MathF.IEEERemainder(away.Angle, 360f) } * (old * old);    // after a somersault the short way round
        }
    }

    /// <summary>A soft bone does not take its angle at once. It swings there, some steps late, and a little beyond.</summary>
    private float SwingTo(int i, float goal, float late, Matrix3x2 parent)
    {
        float side = MathF.Sign(parent.GetDeterminant());
        float carried = float.RadiansToDegrees(MathF.Atan2(-parent.M21, parent.M22));
        Swing swing = new(carried + side * goal, 0f);
        if (m_isFollowed)
        {
            (float angle, float speed) = m_before[i];
            float away = MathF.IEEERemainder(swing.Angle - angle, 360f);
            speed += (away / (late * late) - speed / late * BRAKE) * m_steps;
            swing = new Swing(angle + speed * m_steps, speed);
        }
        m_swings[i] = swing;
        return side * (swing.Angle - carried);
    }

    /// <summary>Puts the boot where the foot's keys say and bends the leg so that it gets there. A leg that is too short is stretched.</summary>
    private void Reach(Foot foot, Stance ankle)
    {
        Joint thigh = m_data.Joints[foot.Thigh], shin = m_data.Joints[foot.Shin];
        Matrix3x2 hip = thigh.Parent < 0 ? Matrix3x2.Identity : Bones[thigh.Parent];
        Vector2 at = foot.Ground + ankle.Shift - new Vector2(0f, foot.Sole);
        Bones[foot.Boot] = Place(at, ankle.Angle, m_now[foot.Boot].Size) * Bones[foot.On];
        if (!Matrix3x2.Invert(hip, out Matrix3x2 toHip)) return;    // turned edge-on

        Vector2 way = Vector2.Transform(Bones[foot.Boot].Translation, toHip) - thigh.At;
        float upper = shin.At.Length(), lower = m_data.Joints[foot.Boot].At.Length();
        float stretch = MathF.Max(1f, way.Length() / (upper + lower));
        float far = MathF.Max(way.Length() / stretch, 1f);
        float lean = foot.Knee * Corner(upper, far, lower);
        float bend = foot.Knee * (180f - Corner(upper, lower, far));
        Bones[foot.Thigh] = Place(thigh.At, float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y)) - lean, new Vector2(1f, stretch)) * hip;
        Bones[foot.Shin] = Place(shin.At, bend, Vector2.One) * Bones[foot.Thigh];
    }

    /// <summary>The angle between sides a and b of a triangle, opposite c.</summary>
    private static float Corner(float a, float b, float c) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp((a * a + b * b - c * c) / (2f * a * b), -1f, 1f)));

    private static Matrix3x2 Place(Vector2 at, float angle, Vector2 size)
    {
        if (angle == 0f) return new Matrix3x2(size.X, 0f, 0f, size.Y, at.X, at.Y);
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Matrix3x2(size.X * cos, size.X * sin, size.Y * -sin, size.Y * cos, at.X, at.Y);
    }
}
