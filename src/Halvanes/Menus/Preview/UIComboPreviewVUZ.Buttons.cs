namespace Halvanes;

/// <summary>The row of buttons: each press lights the next one.</summary>
public sealed partial class UIComboPreviewVUZ
{
    public SceneObject m_GroupButton = null!;
    public ButtonPreviewActive[] m_listButtonPreview = [];    // as many as the longest combo needs
    public Sprite? m_sprRight, m_sprAttack, m_sprJump;
    public Sprite? m_sprRightActive, m_sprAttackActive, m_sprJumpActive;
    public float m_distanceBetween = 1f;                      // units

    private int m_btnIndex;                // how many the combo has
    private float m_amountBtnActive = -1f; // one less
    private int m_buttonCounter;           // the next to light

    private void SetUpButtons(PlatformCombo combo)
    {
        ButtonPreviewActive.m_currActive = null;
        m_btnIndex = 0;
        m_amountBtnActive = -1f;
        foreach (ButtonPreview step in combo.listButtonPreview)
        {
            for (int i = 0; i < step.m_amount && m_btnIndex < m_listButtonPreview.Length; i++) SetUpButton(m_listButtonPreview[m_btnIndex++], step);
        }
        for (int i = 0; i < m_listButtonPreview.Length; i++) m_listButtonPreview[i].Object.LocalPosition = new Vector3(i * m_distanceBetween, 0f, 0f);
        m_GroupButton.LocalPosition = m_GroupButton.LocalPosition with { X = -0.5f * m_distanceBetween * m_amountBtnActive };
    }

    private void SetUpButton(ButtonPreviewActive button, ButtonPreview step)
    {
        PlayerInput input = m_player.GetInput()!;
        button.m_btnBehaviour = step.m_btnBehaviour;
        switch (step.m_btnBehaviour)
        {
            case ButtonBehaviour.Fight: Show(m_sprAttack, m_sprAttackActive, input.AttackButton, "SPACE"); break;
            case ButtonBehaviour.Jump: Show(m_sprJump, m_sprJumpActive, input.JumpButton, "↑"); break;
            case ButtonBehaviour.Right: Show(m_sprRight, m_sprRightActive, input.MoveRightButton, "→"); break;
        }
        button.Object.SetActive(true);
        m_amountBtnActive++;

        void Show(Sprite? none, Sprite? active, EventButton? owned, string key)
        {
            if (button.Object.GetBelow<Label>() is { } cap)
            {
                cap.Text = key;
                cap.Size = key.Length > 1 ? 16f : 26f;
                cap.Object.Parent!.SetActive(KeyCap.KeysInUse);
            }
            (button.m_sprNone, button.m_sprActive) = (step.m_none ?? none, step.m_active ?? active);
            button.SetButtonOwned(owned);
        }
    }

    private void ActiveNextButton()
    {
        if (m_buttonCounter >= m_listButtonPreview.Length) return;
        m_listButtonPreview[m_buttonCounter++].SetCurrActive();
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ButtonPressPreview");
    }
}
