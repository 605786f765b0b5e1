namespace Halvanes;

/// <summary>Knows what was pressed last.</summary>
public sealed class EventSysHandler : Component
{
    public static EventSysHandler? I { get => Only<EventSysHandler>.One; private set => Only<EventSysHandler>.One = value; }

    /// <summary>Null after a press on nothing.</summary>
    public SceneObject? GetClickedObj() => World.Input.Selected.Exists() ? World.Input.Selected : null;

    public bool IsClickedOn(SceneObject obj) => GetClickedObj() == obj;
    public bool IsClickedOnObjectName(string name) => GetClickedObj()?.Name == name;

    /// <summary>Asks for the kind of the object itself, never for one of its components.</summary>
    public bool IsClickedOnObjectType(Type type) => GetClickedObj()?.GetType() == type;

    protected override void OnCreated() => I = this;

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }
}
