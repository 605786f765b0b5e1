namespace Halvanes;

/// <summary>A body part that can be lost: its slots disappear, and it flies off.</summary>
public class PlayerHideSlots
{
    private const float THROW_SPEED = 18f;    // units per second

    public string[] m_slotLists = [];
    public FreeObj[] m_hideObjs = [];

    private readonly List<Slot> m_slots = [];
    private bool m_hidden;

    public void GetSlotFromSkel(Puppet skel)
    {
        m_slots.Clear();
        foreach (string name in m_slotLists)
            if (skel.FindSlot(name) is { } slot) m_slots.Add(slot);
        foreach (FreeObj piece in m_hideObjs)
            if (piece.Object.Get<Puppet>() is { } look) look.Skin = skel.Skin;    // it is his own
    }

    public void HideSlots()
    {
        if (m_slots.Count == 0) return;
        foreach (Slot slot in m_slots) slot.Hidden = true;
        if (m_hidden) return;
        m_hidden = true;
        foreach (FreeObj piece in m_hideObjs)
        {
            Dice dice = piece.World.Dice;
            Vector3 way = new(0.35f * dice.Float(-1f, 1f), 1f - dice.Float(0f, 0.15f), -0.5f - dice.Float(0f, 0.15f));
            piece.Spawn(m_slots[0].Bone.Position, way * THROW_SPEED);
        }
    }

    public void ShowSlots()
    {
        foreach (Slot slot in m_slots) slot.Hidden = false;
        m_hidden = false;
    }
}
