namespace Halvanes;

/// <summary>Base of what scenes place and everybody asks for. It is never made by asking.</summary>
public abstract class TSingleton<T> : Component where T : TSingleton<T>
{
    private static readonly PerWorld<T?> s_instance = new();
    private static readonly PerWorld<bool> s_isNeedDestroy = new();

    /// <summary>It goes with its scene.</summary>
    public bool m_IsNeedDestroy;

    /// <summary>Null when no scene holds one.</summary>
    public static T? Instance
    {
        get
        {
            if (s_instance.Value is { } known) return known;
            if (World.Current.Find<T>() is { } placed) Register(placed);
            return s_instance.Value;
        }
    }

    protected override void OnCreated()
    {
        s_isNeedDestroy.Value = m_IsNeedDestroy;
        if (s_instance.Value is not { } known) Register((T)this);
        else if (known != this) World.Destroy(Object);
    }

    protected override void OnDestroyed()
    {
        if (s_instance.Value == this) s_instance.Value = null;
    }

    private static void Register(T one)
    {
        s_instance.Value = one;
        if (!s_isNeedDestroy.Value) one.Object.Keep();
    }
}
