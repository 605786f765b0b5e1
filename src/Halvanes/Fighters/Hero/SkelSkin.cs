namespace Halvanes;

/// <summary>Something that sits on a bone: a hat.</summary>
public class SkelSkin : Component
{
    public float m_localAngle;

    private Puppet? m_skel;
    private Bone? m_attachBone;

    protected override void OnDestroyed()
    {
        if (m_skel.Exists()) m_skel.Posed -= UpdateComplete;
    }

    public virtual string GetAttachBoneName() => "";

    public void AttachToSkel(Puppet skel)
    {
        m_skel = skel;
        m_attachBone = skel.FindBone(GetAttachBoneName());
        if (m_attachBone is not null) skel.Posed += UpdateComplete;
    }

    private void UpdateComplete(Puppet puppet)
    {
        Object.Position = m_attachBone!.Position;
        Object.LocalAngle = m_attachBone.Angle + m_localAngle;
    }
}
