namespace Halvanes;

/// <summary>Starts what the service offers besides accounts, as soon as there is one.</summary>
public class FiBManager : Component
{
    public string topic = "TestTopic";    // of messages to everybody

    /// <summary>Null before the game has started.</summary>
    public static FiBManager? instance { get => Only<FiBManager>.One; private set => Only<FiBManager>.One = value; }

    public bool IsInitialized { get; private set; }

    protected override void OnCreated()
    {
        if (instance.Exists())
        {
            World.Destroy(Object);
            return;
        }
        instance = this;
        Object.Keep();
    }

    protected override void OnFirstFrame()
    {
        PreSetupFirebase();
        ServiceSettings.WhenThere(this, () =>
        {
            IsInitialized = true;
            InitializeFirebase();
        });
    }

    /// <summary>What holds until the service says otherwise.</summary>
    protected virtual void PreSetupFirebase() { }

    protected virtual void InitializeFirebase() => HMessaging.Instance.Subscribe(topic);
}
