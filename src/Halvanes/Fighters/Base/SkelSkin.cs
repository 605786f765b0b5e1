namespace Halvanes;

/// <summary>Something that sits on a bone: a hat. Below a puppet it finds its place by itself.</summary>
public class SkelSkin : Component
{
    public float m_localAngle;    // degrees from the bone's own

    protected Puppet? m_skel;
    private PuppetData? m_figure;    // whose bone it is: a puppet can become somebody else
    private Bone? m_attachBone;

    protected override void OnFirstFrame()
    {
        if (Object.Parent?.Get<Puppet>() is { } puppet) AttachToSkel(puppet);
    }

    protected override void OnDestroyed()
    {
        if (m_skel.Exists()) m_skel.Posed -= Follow;
    }

    public virtual string GetAttachBoneName() => "";

    public void AttachToSkel(Puppet skel)
    {
        if (m_skel == skel) return;
        m_skel = skel;
        skel.Posed += Follow;
    }

    /// <summary>Puts an object where a bone is, and lets it lean as much.</summary>
    public static void PutOn(SceneObject target, Bone bone, float localAngle)
    {
        target.Position = bone.Position;
        target.Angle = bone.Angle;
        target.LocalAngle += localAngle;
    }

    /// <summary>After each new pose.</summary>
    protected virtual void UpdateComplete(Puppet puppet)
    {
        if (m_attachBone is null) return;
        PutOn(Object, m_attachBone, m_localAngle);
        Object.LocalScale = new Vector2(m_attachBone.IsMirrored ? -1f : 1f, 1f);
    }

    /// <summary>The puppet has another body than before.</summary>
    protected virtual void OnFigure(Puppet puppet) => m_attachBone = puppet.FindBone(GetAttachBoneName());

    private void Follow(Puppet puppet)
    {
        if (puppet.Data != m_figure)
        {
            m_figure = puppet.Data;
            OnFigure(puppet);
        }
        UpdateComplete(puppet);
    }
}
