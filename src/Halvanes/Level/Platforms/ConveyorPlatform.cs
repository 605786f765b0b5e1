namespace Halvanes;

/// <summary>A belt that carries whoever stands on it.</summary>
public class ConveyorPlatform : RaycastController
{
    private const float FASTEST = 0.15f;    // units per step

    public Vector3 m_passengerSpeed;        // units per step; only x counts

    public bool m_isHaveController;         // somebody rides

    private readonly List<PassengerMovement> m_passengerMovement = [];

    /// <summary>It casts no rays: its riders report.</summary>
    protected override void OnFirstFrame()
    {
        m_isHaveController = false;
        m_passengerSpeed.X = Math.Clamp(m_passengerSpeed.X, -FASTEST, FASTEST);
        Object.LocalScale = new Vector2(m_passengerSpeed.X > 0f ? 1f : -1f, 1f);
    }

    protected override void OnFrame()
    {
        if (!m_isHaveController) return;
        Vector2 way = new(m_passengerSpeed.X * Enemy.ENEMY_TIME_SCALE_FACTOR * Delta * GameDef.STEPS, 0f);
        for (int i = m_passengerMovement.Count - 1; i >= 0; i--)
        {
            if (i >= m_passengerMovement.Count) continue;    // a rider has left by being moved
            Controller2D? rider = m_passengerMovement[i].controller2D;
            if (rider.Exists()) rider.Move(way, true);
            else m_passengerMovement.RemoveAt(i);
        }
    }

    public void CalculatePassengerMovement(SceneObject hitTransform)
    {
        if (Find(hitTransform) < 0) m_passengerMovement.Add(new PassengerMovement(hitTransform, m_passengerSpeed with { Y = 0f, Z = 0f }, true, false));
    }

    public void RemoveTransform(SceneObject transform)
    {
        if (Find(transform) is >= 0 and int place) m_passengerMovement.RemoveAt(place);
    }

    public bool IsNullController() => m_passengerMovement.Count == 0;

    private int Find(SceneObject rider)
    {
        for (int i = 0; i < m_passengerMovement.Count; i++)
            if (m_passengerMovement[i].transform == rider) return i;
        return -1;
    }
}
