namespace Halvanes;

/// <summary>Something that sits on a bone: a hat.</summary>
public class SkelSkin : Component
{
    public float m_localAngle;    // degrees from the bone's own

    protected Puppet? m_skel;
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

    /// <summary>Puts an object where a bone is, and lets it lean as much.</summary>
    public static void PutOn(SceneObject target, Bone bone, float localAngle)
    {
        target.Position = bone.Position;
        target.Angle = bone.Angle;
        target.LocalAngle += localAngle;
    }

    protected virtual void UpdateComplete(Puppet puppet) => PutOn(Object, m_attachBone!, m_localAngle);
}
