namespace Halvanes;

/// <summary>The diamond that a guardian leaves. It is the hero's already: it only shows itself, flies at the viewer and fades.</summary>
public sealed class DiamondPickup : Pickup
{
    private const float NEAR = 0.25f;         // units from its target at which it has arrived
    private const float FLIGHT = 10f;         // units per step at the end
    private const float GROWTH = 2f;          // times its size, per step at the end
    private const float GONE_AFTER = 0.1f;    // seconds

    public Label m_numberText = null!;
    public SkelHelper m_skel = null!;
    public Vector3 m_targetPos;

    private Vector2 m_scale;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_skel ??= Object.Get<SkelHelper>()!;
        m_numberText ??= Object.GetBelow<Label>("NumberText")!;
        m_scale = Object.LocalScale;
    }

    /// <summary>Each time anew: its pool hands it out again.</summary>
    protected override void OnActivated()
    {
        base.OnActivated();
        Object.LocalScale = m_scale;
        Fade(0f);
        StartRoutine(Appear());
    }

    /// <param name="num">1 to 7, in the order of the maps.</param>
    public void SetNumber(int num)
    {
        m_numberText.Text = $"{num}";
        m_skel.GetSkel().Skin = $"diamond{num}";
    }

    public void SetTargetPos(Vector3 pos) => m_targetPos = pos;

    private IEnumerator<Wait> Appear()
    {
        m_skel.SetAnimation(0, "PreIdle", false);
        while (m_skel.IsAnimationRunning) yield return Wait.Frame;
        m_skel.SetAnimation(0, "IdleLoop", true);
        Vector3 place = Object.Position;
        float time = 0f, factor = 0f;
        while (factor < 1f && Vector3.Distance(place, m_targetPos) > NEAR)
        {
            time += Delta;
            factor = Math.Clamp(MathF.Pow(time, 7f), 0f, 1f);
            place.Z -= FLIGHT * factor;
            Fade(factor);
            Object.LocalScale += new Vector2(GROWTH * factor);
            yield return Wait.Frame;
        }
        if (UserStorageHandler.Instance.GetDiamondCount() == 1 && Level.I?.IsFinshed() != true)
            TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene("TUT_STORY_FIRST_BALL"));
        yield return Wait.Seconds(GONE_AFTER);
        Object.SetActive(false);
    }

    /// <param name="share">0: all there; 1: gone.</param>
    private void Fade(float share)
    {
        Colour colour = m_skel.GetOrgColor();
        m_skel.GetSkel().Colour = m_numberText.Colour = colour with { A = (byte)(colour.A * (1f - share)) };
    }
}
