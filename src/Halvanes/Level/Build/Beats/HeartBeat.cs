namespace Halvanes;

/// <summary>A box with a heart. On the first map another one appears for whoever has less than half his health.</summary>
public sealed class HeartBeat : Beat
{
    public override void Build(Road road)
    {
        Vector2 start = road.End;
        road.Floor(4f);
        road.Put("HeartCrate", 1f, 0f);    // a gate may hang at the end
        if (road.Map == 0)
        {
            Vector3 place = new(start + new Vector2(2f, 0.5f), 0f);
            road.Add(road.Marker("ShowFeature", 0.5f), "ShowFeatureHandler", ("conditionType", "AHalfBlood"), ("rewardType", "AddLiveBox"), ("spawnPoint", place));
        }
    }
}
