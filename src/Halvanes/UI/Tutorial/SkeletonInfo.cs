namespace Halvanes;

/// <summary>Somebody who speaks in a conversation: what he looks like, and where he stands.</summary>
public sealed class SkeletonInfo
{
    public string m_name = "";       // his tag in the texts
    public string m_puppet = "";     // read when he first speaks
    public string m_clip = "IdleLoop";
    public Vector2 m_place;          // of his feet, from the middle of the lower edge
    public float m_scale = 1f;       // below 0: mirrored
}
