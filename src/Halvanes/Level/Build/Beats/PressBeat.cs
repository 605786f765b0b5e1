namespace Halvanes;

/// <summary>Presses, each a second after the one before: run on the beat. Over a fight they stamp everybody.</summary>
public sealed class PressBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(6f * N);
        for (int i = 0; i < Count; i++) road.Put("Press", 6f * i + 3f, 0f, ("Stamp.MoveFollowWaypoints.timeStartWait", 0.1f + i % 3), ("isDamageEnemy", Inside.Count > 0));
    }
}
