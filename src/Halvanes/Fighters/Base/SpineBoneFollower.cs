namespace Halvanes;

/// <summary>Keeps an object on a bone of the puppet beside it.</summary>
public sealed class SpineBoneFollower : Component
{
    public string m_attachBoneName = "";
    public float m_localAngle;            // degrees from the bone's own
    public SceneObject m_targetObj = null!;

    private Puppet? m_skel;
    private Bone? m_attachBone;

    protected override void OnCreated()
    {
        m_skel = Object.Get<Puppet>()!;
        m_attachBone = m_skel.FindBone(m_attachBoneName);
        m_skel.Posed += UpdateComplete;
    }

    protected override void OnDestroyed()
    {
        if (m_skel.Exists()) m_skel.Posed -= UpdateComplete;
    }

    private void UpdateComplete(Puppet puppet)
    {
        if (m_attachBone is not null) SkelSkin.PutOn(m_targetObj, m_attachBone, m_localAngle);
    }
}
