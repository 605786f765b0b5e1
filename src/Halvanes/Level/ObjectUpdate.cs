namespace Halvanes;

/// <summary>Steps the level's furniture, the oldest first. It lives in the level's time: a pause stops them all.</summary>
public class ObjectUpdate : Component
{
    private readonly List<Rotation> m_fanRotations = [];    // turn in step
    private readonly List<IUpdatable> m_updateableObject = [];
    private int m_at, m_count;                              // of this step's round

    public static ObjectUpdate? I { get => Only<ObjectUpdate>.One; private set => Only<ObjectUpdate>.One = value; }

    protected override void OnCreated() => I = this;
    protected override void OnActivated() => I = this;

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    protected override void OnFrame()
    {
        m_count = m_updateableObject.Count;    // who comes in this round waits for the next
        for (m_at = 0; m_at < m_count; m_at++) m_updateableObject[m_at].OnUpdate();
        m_at = m_count = 0;
    }

    public void RegisterObject(IUpdatable updateObject)
    {
        if (!m_updateableObject.Contains(updateObject)) m_updateableObject.Add(updateObject);
    }

    /// <summary>Also in its own step, and in another's: nobody is left out for it.</summary>
    public void UnRigisterObject(IUpdatable updateObject)
    {
        int place = m_updateableObject.IndexOf(updateObject);
        if (place < 0) return;
        m_updateableObject.RemoveAt(place);
        if (place >= m_count) return;
        m_count--;
        if (place <= m_at) m_at--;
    }

    public void RegisterFan(Rotation fan)
    {
        if (m_fanRotations.Count > 0) fan.SetRotation(m_fanRotations[0].Object);
        m_fanRotations.Add(fan);
    }

    public void UnregisterFan(Rotation fan) => m_fanRotations.Remove(fan);
}
