namespace Halvanes;

/// <summary>Lists of the save tree: one record a number, in rising order.</summary>
internal static class RecordList
{
    public static T? Find<T>(this List<T> list, int id) where T : class, IHasId
    {
        foreach (T record in list)
        {
            if (record.Id == id) return record;
        }
        return null;
    }

    public static T GetOrAdd<T>(this List<T> list, int id) where T : class, IHasId, new()
    {
        if (list.Find(id) is { } known) return known;
        T made = new() { Id = id };
        int place = 0;
        while (place < list.Count && list[place].Id < id) place++;
        list.Insert(place, made);
        return made;
    }

    public static T? Last<T>(this List<T> list) where T : class => list.Count == 0 ? null : list[^1];
}
