namespace Halvanes;

/// <summary>A move is stronger: the hero jumps for joy, then he shows it.</summary>
public sealed class UIUpgradeView : UIPage
{
    private const float TEXT_TIME = 0.5f, SHOW_TIME = 1.25f;    // seconds

    private static readonly Vector3 TEXT_START = new(0f, 160f, 0f), TEXT_END = new(0f, 200f, 0f);

    public Label m_tmpSkillUp = null!;
    public SceneObject m_objSkel = null!;      // pops up with him
    public SceneObject m_effectStar = null!;
    public SwitchSkin m_heroes = null!;
    public Particles? m_fx;

    public static UIUpgradeView? I { get => Only<UIUpgradeView>.One; private set => Only<UIUpgradeView>.One = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ShowView();
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/VuzLevelUpVoice");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/applause");
        StartRoutine(Celebrate());
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>As it is before anything has appeared.</summary>
    public void ShowView()
    {
        m_heroes.UpdateSkin();
        m_heroes.m_vuzSkel!.SetAnim("Win", false);
        m_tmpSkillUp.Object.SetActive(false);
        m_objSkel.SetActive(false);
        m_effectStar.SetActive(false);
    }

    public void Hide() => Object.SetActive(false);

    private IEnumerator<Wait> Celebrate()
    {
        m_effectStar.SetActive(true);
        m_fx?.Play();
        yield return Wait.For(AnimPopup.Popup(m_objSkel, 0f, 1f, 30f, 10f));
        yield return Wait.Frame;
        SceneObject text = m_tmpSkillUp.Object;
        text.SetActive(true);
        text.LocalPosition = TEXT_START;
        m_tmpSkillUp.Colour = m_tmpSkillUp.Colour with { A = 0 };
        World.Tweens.Tint(m_tmpSkillUp, m_tmpSkillUp.Colour with { A = byte.MaxValue }, TEXT_TIME);
        World.Tweens.Move(text, TEXT_END, TEXT_TIME, Ease.OutQuart);
        yield return Wait.Seconds(SHOW_TIME);
        if (!IsEnabled()) yield break;    // the player has gone back meanwhile
        UIHandler.I?.PopMenu();
        UIHandler.I?.GotoMenu(typeof(UIComboPreviewPage));
        UIHandler.I?.GetMenu<UIComboPreviewPage>()?.ShowNew();
        ShowNewLevel();
        Hide();
    }

    /// <summary>On its way back the upgrade page has already looked at the level after it.</summary>
    private static void ShowNewLevel()
    {
        if (UIComboPreviewVUZ.I is not { } stage) return;
        stage.SetComboLevelCurrent(UserStorageHandler.Instance.GetComboLevel((int)stage.GetComboCurrent()));
        stage.SetCurrCombo(stage.GetComboCurrent(), false);
    }
}
