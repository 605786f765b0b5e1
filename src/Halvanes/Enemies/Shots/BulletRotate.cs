namespace Halvanes;

/// <summary>Spins a shot while it is in view, all of them in step.</summary>
public class BulletRotate : Rotation
{
    protected override void OnSeen() => ObjectUpdate.I?.RegisterFan(this);
    protected override void OnUnseen() => ObjectUpdate.I?.UnregisterFan(this);
}
