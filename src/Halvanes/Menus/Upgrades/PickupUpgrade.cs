namespace Halvanes;

/// <summary>A weapon or helper is stronger: its picture comes to the middle, the new mark falls into place, and it goes back.</summary>
public sealed class PickupUpgrade : Component
{
    private const float FLY_TIME = 0.25f, HOLD_TIME = 0.5f, SHOW_TIME = 1.25f;    // seconds
    private const float RISE_TIME = 0.5f, RING_TIME = 0.75f;
    private const float LARGE = 1.5f, MARK_FALL = 10f, MARK_SIZE = 0.87f;         // scales
    private const float DARK = 0.75f;

    private static readonly Vector3 MIDDLE = new(0f, 50f, 0f), TEXT_START = new(0f, 170f, 0f), TEXT_END = new(0f, 220f, 0f);
    private static readonly string[] m_listSoundUpgradeImpact =
        ["event:/gameplay/Effect/PickupUpgradeImpact0", "event:/gameplay/Effect/PickupUpgradeImpact1", "event:/gameplay/Effect/PickupUpgradeImpact2"];

    public SceneObject m_pickupHolder = null!;    // flies
    public Picture m_imgPickup = null!;
    public Picture[] m_listLevel = [];            // a mark for each level
    public Picture m_imgDarkPanel = null!, m_imgRingEffect = null!, m_imgGlowEffect = null!;
    public Label m_tmpLevelUp = null!;

    public UIUpgradePage? m_uiUpgradePage;

    /// <param name="node">At its new level.</param>
    public void Show(UISkillNode node)
    {
        Object.SetActive(true);
        StartRoutine(Celebrate(node));
    }

    /// <summary>However it ends, the node is back and the next purchase is open.</summary>
    private IEnumerator<Wait> Celebrate(UISkillNode node)
    {
        Tweens tweens = World.Tweens;
        Group group = node.Object.Get<Group>()!;
        Vector3 home = node.Object.Position;
        Picture mark = m_listLevel[node.GetLevelCurrent() - 1];
        try
        {
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/UpgradePickupStart");
            group.Alpha = 0f;
            Prepare(node, home);
            tweens.Move(m_pickupHolder, MIDDLE, FLY_TIME);
            tweens.Scale(m_pickupHolder, new Vector2(LARGE), FLY_TIME);
            Fade(m_imgDarkPanel, DARK, FLY_TIME);
            Fade(m_imgGlowEffect, 1f, FLY_TIME);
            SoundManager.PlaySoundEvent("event:/ui/UIPickupMoveIn");
            yield return Wait.Seconds(FLY_TIME + HOLD_TIME);

            SoundManager.PlaySoundEvent("event:/gameplay/Effect/PickupUpgrade");
            Appear(mark);
            mark.Object.LocalScale = new Vector2(MARK_FALL);
            tweens.Scale(mark.Object, new Vector2(MARK_SIZE), FLY_TIME);
            Appear(m_tmpLevelUp);
            m_tmpLevelUp.Object.LocalPosition = TEXT_START;
            tweens.Move(m_tmpLevelUp.Object, TEXT_END, RISE_TIME, Ease.OutQuart);
            yield return Wait.Seconds(FLY_TIME);

            SoundManager.PlaySoundEvent(m_listSoundUpgradeImpact[node.GetLevelCurrent() - 1]);
            m_imgRingEffect.Object.Position = mark.Object.Position;
            m_imgRingEffect.Colour = Colour.White;
            tweens.Scale(m_imgRingEffect.Object, Vector2.One, RING_TIME);
            Fade(m_imgRingEffect, 0f, RING_TIME);
            yield return Wait.Seconds(SHOW_TIME);

            SoundManager.PlaySoundEvent("event:/ui/UIPickupMoveOut");
            m_tmpLevelUp.Object.SetActive(false);
            tweens.Move(m_pickupHolder, home, FLY_TIME, local: false);
            tweens.Scale(m_pickupHolder, Vector2.One, FLY_TIME);
            Fade(m_imgDarkPanel, 0f, FLY_TIME);
            Fade(m_imgGlowEffect, 0f, FLY_TIME);
            yield return Wait.Seconds(FLY_TIME);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/UINodeOutImpact");
        }
        finally
        {
            group.Alpha = 1f;
            if (m_uiUpgradePage is not null) m_uiUpgradePage.m_isCanUpgradePickup = true;
            Object.SetActive(false);
        }
    }

    private void Prepare(UISkillNode node, Vector3 home)
    {
        for (int i = 0; i < m_listLevel.Length; i++)
        {
            m_listLevel[i].Object.SetActive(i < node.GetLevelCurrent() - 1);
            m_listLevel[i].Object.LocalScale = new Vector2(MARK_SIZE);
            m_listLevel[i].Colour = Colour.White;
        }
        (m_imgPickup.Sprite, m_imgPickup.Size) = (node.m_icon.Sprite, node.m_icon.Size);
        m_pickupHolder.Position = home;
        m_pickupHolder.LocalScale = Vector2.One;
        m_imgRingEffect.Object.LocalScale = Vector2.Zero;
        m_tmpLevelUp.Object.SetActive(false);
        m_imgDarkPanel.Colour = m_imgDarkPanel.Colour with { A = 0 };
        m_imgGlowEffect.Colour = m_imgGlowEffect.Colour with { A = 0 };
    }

    private void Appear(Visual visual)
    {
        visual.Object.SetActive(true);
        visual.Colour = Colour.White with { A = 0 };
        Fade(visual, 1f, FLY_TIME);
    }

    private void Fade(Visual visual, float alpha, float seconds) =>
        World.Tweens.Tint(visual, visual.Colour with { A = (byte)(alpha * byte.MaxValue) }, seconds);
}
