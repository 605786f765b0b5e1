namespace Halvanes;

/// <summary>Base of the managers that live as long as the game. Whoever is asked for or placed first stays the only one.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    private static readonly PerWorld<T?> _instance = new();
    private static readonly PerWorld<bool> s_initialized = new();
    private static readonly PerWorld<bool> s_applicationIsQuitting = new();

    /// <summary>Made when first asked for. Null only after it was destroyed, that is while the game ends.</summary>
    public static T Instance
    {
        get
        {
            if (_instance.Value is { } known) return known;
            if (applicationIsQuitting) return null!;
            SceneObject home = World.Current.Create($"{typeof(T).Name}(Singleton)");
            T made = home.Add<T>();    // registers itself and is kept
            Initialized = true;
            return made;
        }
    }

    public static bool Initialized { get => s_initialized.Value; private set => s_initialized.Value = value; }
    private static bool applicationIsQuitting { get => s_applicationIsQuitting.Value; set => s_applicationIsQuitting.Value = value; }

    /// <summary>Makes sure that it is there.</summary>
    public static void Initialize() => _ = Instance;

    /// <summary>Overriding classes call the base first, and stop where <see cref="IsSpare"/> says so.</summary>
    protected override void OnCreated()
    {
        if (_instance.Value is not { } known)
        {
            _instance.Value = (T)this;
            Object.Keep();
        }
        else if (known != this)
        {
            World.Destroy(Object);
        }
    }

    protected override void OnDestroyed() => applicationIsQuitting = true;

    /// <summary>A second copy, on its way out.</summary>
    protected bool IsSpare => IsDestroyed;
}
