using System.Globalization;

namespace Halvanes;

/// <summary>A prize, held up for the player to see.</summary>
public sealed class UIReward : UIPage
{
    public Picture m_imgGiftReward = null!;
    public Label m_tmpTitle = null!, m_tmpValue = null!, m_tmpInfoGift = null!;
    public SceneObject m_tapToContinue = null!, m_objInfo = null!;
    public Sprite? m_sprCoinReward;

    public static UIReward? I { get => Only<UIReward>.One; private set => Only<UIReward>.One = value; }

    /// <summary>All has popped up. Nobody must wait for it.</summary>
    public bool m_canNext { get; private set; }

    protected override void OnCreated()
    {
        I = this;
        base.OnCreated();
    }

    /// <summary>Coins.</summary>
    public void ShowReward(string strTitle, int amount) => ShowReward(strTitle, m_sprCoinReward, amount, theLocalizer.GetText("MENU_GIFT_COIN"));

    /// <param name="InfoGift">The prize's name.</param>
    public void ShowReward(string strTitle, Sprite? sprItem, int amount, string InfoGift)
    {
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectGoodthing");
        Enable(true);
        m_tmpTitle.Text = strTitle;
        m_imgGiftReward.Sprite = sprItem;
        m_tmpValue.Text = amount.ToString(CultureInfo.InvariantCulture);
        m_tmpInfoGift.Text = InfoGift;
        StopRoutines();
        StartRoutine(ShowExecute(0f));
    }

    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        if (bEnable) HideAll();
    }

    public void HideAll() => m_imgGiftReward.Object.LocalScale = m_objInfo.LocalScale = m_tmpTitle.Object.LocalScale = Vector2.Zero;

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "PanelReward_ButtonContinue")) Enable(false);
    }

    private IEnumerator<Wait> ShowExecute(float timeWait)
    {
        m_canNext = false;
        m_tapToContinue.SetActive(false);
        yield return Wait.Seconds(timeWait);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ItemPopup");
        yield return Wait.For(Pop(m_imgGiftReward.Object));
        yield return Wait.For(Pop(m_tmpTitle.Object));
        yield return Wait.For(Pop(m_objInfo));
        m_tapToContinue.SetActive(true);
        SoundManager.PlaySoundEvent("event:/ui/ui_slide_in");
        yield return Wait.Seconds(1f);
        m_canNext = true;
    }

    private static IEnumerator<Wait> Pop(SceneObject target) => AnimPopup.Popup(target, 0f, 1f, 20f, 12f);
}
