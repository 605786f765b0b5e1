namespace Halvanes.Engine;

/// <summary>Where all boxes are, in columns. A box stands in each column that it reaches, and is brought up to date when somebody looks.</summary>
internal sealed class Grid
{
    private const float WIDTH = 4f;     // units of a column
    private const int COLUMNS = 1024;   // around 0. What lies farther out shares the outermost

    private readonly Column[] m_columns = new Column[COLUMNS];
    private readonly List<BoxCollider> m_stale = [];
    private Box[] m_found = new Box[1024];    // answers stand one behind the other, so that a second leaves the first alone
    private int m_used;

    private struct Column
    {
        public Box[]? Boxes;
        public int Count;
    }

    /// <summary>Before the next search.</summary>
    public void Refresh(BoxCollider collider)
    {
        collider.IsStale = true;
        m_stale.Add(collider);
    }

    public void Remove(BoxCollider collider)
    {
        for (int i = collider.Columns.First; i <= collider.Columns.Last; i++)
        {
            ref Column column = ref m_columns[i];
            column.Boxes![PlaceIn(column, collider)] = column.Boxes[--column.Count];
            column.Boxes[column.Count] = default;
        }
        collider.Columns = (0, -1);
    }

    /// <summary>In no order. Good until the end of the step.</summary>
    public ReadOnlySpan<Box> Search(Bounds area, int layers, BoxCollider? except)
    {
        BringUpToDate();
        int start = m_used;
        int first = ColumnAt(area.Min.X);
        int last = ColumnAt(area.Max.X);
        for (int i = first; i <= last; i++)
        {
            ref Column column = ref m_columns[i];
            foreach (ref readonly Box box in column.Boxes.AsSpan(0, column.Count))
            {
                if (!box.Bounds.Touches(area)) continue;
                if (i > first && i > box.FirstColumn) continue;    // found in the column before
                if ((1 << box.Collider.Object.Layer & layers) == 0 || ReferenceEquals(box.Collider, except)) continue;
                if (m_used == m_found.Length) start = MakeRoom(start);
                m_found[m_used++] = box;
            }
        }
        return m_found.AsSpan(start, m_used - start);
    }

    /// <summary>Goes on at the front, over answers that are long forgotten.</summary>
    private int MakeRoom(int start)
    {
        Box[] old = m_found;
        m_used -= start;
        if (m_used > old.Length / 2) m_found = new Box[old.Length * 2];
        Array.Copy(old, start, m_found, 0, m_used);
        return 0;
    }

    private void BringUpToDate()
    {
        foreach (BoxCollider collider in m_stale)
        {
            collider.IsStale = false;
            if (collider.CanBeHit) Put(collider);
        }
        m_stale.Clear();
    }

    private void Put(BoxCollider collider)
    {
        Bounds bounds = collider.Bounds;
        (int First, int Last) columns = (ColumnAt(bounds.Min.X), ColumnAt(bounds.Max.X));
        bool isNew = columns != collider.Columns;
        if (isNew) Remove(collider);
        collider.Columns = columns;
        Box box = new(bounds, collider, columns.First, collider.IsTurned);
        for (int i = columns.First; i <= columns.Last; i++)
        {
            ref Column column = ref m_columns[i];
            if (isNew) Add(ref column, box);
            else column.Boxes![PlaceIn(column, collider)] = box;
        }
    }

    private static void Add(ref Column column, Box box)
    {
        column.Boxes ??= new Box[8];
        if (column.Count == column.Boxes.Length) Array.Resize(ref column.Boxes, column.Count * 2);
        column.Boxes[column.Count++] = box;
    }

    private static int PlaceIn(Column column, BoxCollider collider)
    {
        int place = 0;
        while (!ReferenceEquals(column.Boxes![place].Collider, collider)) place++;
        return place;
    }

    private static int ColumnAt(float x) => (int)Math.Clamp(x / WIDTH + COLUMNS / 2, 0f, COLUMNS - 1f);
}
