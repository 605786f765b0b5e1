namespace Halvanes;

/// <summary>Base of all that moves and takes along whoever stands on it or in its way.</summary>
public abstract class PassengerCarrier : RaycastController
{
    private const float SILL = 0.1f;    // units; whoever stands in a floor this little below its top is on it

    public int m_passengerMask;         // the layers of those it carries

    private readonly List<PassengerMovement> m_passengerMovement = [];
    private readonly List<RayHit> m_hits = [];    // of one ray: two who stand in one place are both carried

    /// <summary>Units. Nobody is left behind, and nobody is inside it afterwards.</summary>
    public void MoveAll(Vector3 velocity)
    {
        CalculatePassengerMovement(velocity);
        MovePassengers(true);
        Object.Move(new Vector2(velocity.X, velocity.Y));
        MovePassengers(false);
    }

    private void MovePassengers(bool beforeMovePlatform)
    {
        foreach (PassengerMovement passenger in m_passengerMovement)
            if (passenger.moveBeforePlatform == beforeMovePlatform)
                passenger.controller2D?.Move(new Vector2(passenger.velocity.X, passenger.velocity.Y), passenger.standingOnPlatform);
    }

    private void CalculatePassengerMovement(Vector3 velocity)
    {
        m_passengerMovement.Clear();
        UpdateRaycastOrigins();
        float dirX = velocity.X < 0f ? -1f : 1f, dirY = velocity.Y < 0f ? -1f : 1f;
        Vector2 reach = new Vector2(MathF.Abs(velocity.X), MathF.Abs(velocity.Y)) + new Vector2(3f * m_skinWidth);
        Nearby near = World.Physics.Near(new Bounds(m_raycastOrigins.bottomLeft - reach, m_raycastOrigins.topRight + reach), m_passengerMask, m_collider);

        // Who is above it as it rises, or below it as it sinks.
        if (velocity.Y > 0f)
        {
            Vector2 from = m_raycastOrigins.topLeft - new Vector2(0f, SILL);
            for (int i = 0; i < m_verticalRayCount; i++, from.X += m_verticalRaySpacing)
                foreach (RayHit hit in Meet(near, from, Vector2.UnitY, velocity.Y + m_skinWidth + SILL))
                    if (hit.Distance > SILL || StandsIn(hit.Box)) Add(hit, new Vector3(velocity.X, velocity.Y - (hit.Distance - SILL - m_skinWidth), 0f), true, true);
        }
        else if (velocity.Y < 0f)
        {
            Vector2 from = m_raycastOrigins.bottomLeft;
            for (int i = 0; i < m_verticalRayCount; i++, from.X += m_verticalRaySpacing)
                foreach (RayHit hit in Meet(near, from, -Vector2.UnitY, m_skinWidth - velocity.Y))
                    Add(hit, new Vector3(0f, velocity.Y + hit.Distance - m_skinWidth, 0f), false, true);
        }
        // Who stands in its way.
        if (velocity.X != 0f)
        {
            Vector2 from = dirX < 0f ? m_raycastOrigins.bottomLeft : m_raycastOrigins.bottomRight;
            for (int i = 0; i < m_horizontalRayCount; i++, from.Y += m_horizontalRaySpacing)
                foreach (RayHit hit in Meet(near, from, new Vector2(dirX, 0f), MathF.Abs(velocity.X) + m_skinWidth))
                    Add(hit, new Vector3(velocity.X - (hit.Distance - m_skinWidth) * dirX, -m_skinWidth, 0f), false, true);
        }
        // Who rides on it while it sinks or goes sideways.
        if (dirY < 0f || (velocity.Y == 0f && velocity.X != 0f))
        {
            Vector2 from = m_raycastOrigins.topLeft;
            for (int i = 0; i < m_verticalRayCount; i++, from.X += m_verticalRaySpacing)
                foreach (RayHit hit in Meet(near, from, Vector2.UnitY, 2f * m_skinWidth)) Add(hit, velocity, true, false);
        }
    }

    /// <summary>Not who jumps up through it, or lets himself fall.</summary>
    private static bool StandsIn(BoxCollider box) => box.Object.Get<Controller2D>()?.collisions is { below: true, fallingThroughPlatform: false };

    private List<RayHit> Meet(Nearby near, Vector2 from, Vector2 way, float length)
    {
        m_hits.Clear();
        near.Ray(from, way, length, m_hits);
        return m_hits;
    }

    /// <summary>Each is moved once in a step.</summary>
    private void Add(in RayHit hit, Vector3 way, bool stands, bool first)
    {
        if (hit.Distance == 0f) return;    // it is inside
        foreach (PassengerMovement passenger in m_passengerMovement)
            if (passenger.transform == hit.Box.Object) return;
        m_passengerMovement.Add(new PassengerMovement(hit.Box.Object, way, stands, first));
    }
}
