namespace Halvanes;

/// <summary>The missions of a map, in the order in which the player gets them.</summary>
public sealed class MissionGroup : Record
{
    public int ID;    // its map, from 0
    public MissionDesc[] MISSION_DESC = [];

    /// <summary>The one after that. Behind the last one comes an end marker, which no player sees as a mission.</summary>
    public MissionDesc? GetNextMission(MissionDesc? mDesc)
    {
        if (MISSION_DESC.Length == 0) return null;
        if (mDesc is null || !mDesc.IsValid()) return MissionDesc.CreateMission(MISSION_DESC[0]);
        if (mDesc.ID >= MISSION_DESC.Length) return mDesc;
        return mDesc.ID + 1 < MISSION_DESC.Length ? MissionDesc.CreateMission(MISSION_DESC[mDesc.ID + 1])
            : new MissionDesc(Mission.TYPE.COUNT) { ID_MAP = ID, ID = MISSION_DESC.Length };
    }
}
