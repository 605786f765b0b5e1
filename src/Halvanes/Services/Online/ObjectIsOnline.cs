namespace Halvanes;

/// <summary>Shows its object only while the machine is online.</summary>
public sealed class ObjectIsOnline : Component
{
    private const float PERIOD = 1f;    // seconds

    protected override void OnFirstFrame() => Every(PERIOD, CheckShow);

    private void CheckShow() => Object.SetActive(KVOHelper.IsOnline());
}
