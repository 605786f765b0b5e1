namespace Halvanes;

/// <summary>Steps the level's furniture, the oldest first.</summary>
public class ObjectUpdate : Component
{
    private static readonly PerWorld<ObjectUpdate?> s_i = new();

    public static ObjectUpdate? I { get => s_i.Value; private set => s_i.Value = value; }

    public void RegisterObject(IUpdatable updateObject) { }
    public void UnRigisterObject(IUpdatable updateObject) { }
}
