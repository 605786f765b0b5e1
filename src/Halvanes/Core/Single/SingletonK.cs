namespace Halvanes;

/// <summary>Like <see cref="Singleton{T}"/>, but takes over one that a scene holds, and prepares it once.</summary>
public abstract class SingletonK<T> : Component where T : SingletonK<T>, new()
{
    private static readonly PerWorld<T?> s_instance = new();
    private static readonly PerWorld<bool> s_isInstanced = new();
    private static readonly PerWorld<bool> s_applicationIsQuitting = new();

    private bool m_isInitialized;

    /// <summary>Null only after it was destroyed, that is while the game ends.</summary>
    public static T Instance
    {
        get
        {
            if (s_applicationIsQuitting.Value) return null!;
            if (s_instance.Value is { } known) return Prepared(known);

            List<T> placed = [];
            World.Current.FindAll(placed);
            if (placed.Count <= 1) return Prepared(s_instance.Value = placed.Count == 1 ? placed[0] : Make());

            s_instance.Value = placed.Find(one => one.m_isInitialized) ?? placed[0];
            if (!s_instance.Value!.m_isInitialized)
            {
                World.Current.Report($"There are {placed.Count} {typeof(T).Name}; there should never be more than one.");
            }
            return s_instance.Value;
        }
    }

    protected virtual void Initialize() { }
    protected virtual void Deinitialize() { }

    protected override void OnDestroyed()
    {
        if (!m_isInitialized) return;
        if (s_isInstanced.Value) Deinitialize();
        s_applicationIsQuitting.Value = true;
    }

    private static T Make()
    {
        World world = World.Current;
        SceneObject home = world.Create($"{typeof(T).Name}(SingletonK)");
        T made = home.Add<T>();
        home.Keep();
        if (world.Find("SingletonHolder(SingletonK)") is { } holder)
        {
            home.SetParent(holder);
            home.LocalPosition = Vector3.Zero;
            home.LocalScale = Vector2.One;
        }
        return made;
    }

    private static T Prepared(T one)
    {
        if (s_isInstanced.Value) return one;
        s_isInstanced.Value = true;
        one.Initialize();
        one.m_isInitialized = true;
        return one;
    }
}
