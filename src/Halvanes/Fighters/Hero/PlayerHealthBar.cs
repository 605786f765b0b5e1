using System.Globalization;

namespace Halvanes;

/// <summary>A meter on the HUD: the hero's health, or the shots that his weapon has left.</summary>
public sealed class PlayerHealthBar : Component
{
    public enum TYPE { HEALTH = 0, POISON = 1 }

    public const float HEALTHBAR_GLOW_TIME = 1f;    // seconds

    private const float REST_TIME = 0.35f;          // seconds without a change, until the meter counts as still
    private const float POP = 1.2f, POP_SPEED = 7f, POP_BACK_SPEED = 2.5f;

    public Slider m_slider = null!;
    public Picture? m_meter;
    public Slider? m_glowSlider;
    public Picture? m_glowImage;
    public Label m_text = null!;
    public Picture? m_imgWeapon, m_imgRefill;
    public SceneObject? m_objChangeWeapon;          // pops when the weapon changes
    public float m_speed = 0.01f;                   // of the whole meter, each step
    public Colour m_healthColor = Colour.White;

    private readonly EntityStat m_health = new(0f, 100f, 100f);
    private float m_desiredValue = 1f;
    private float m_fTimeSinceChanged;
    private TYPE m_nType;
    private int m_shown = -1;                       // the number in the text
    private bool m_doneAnim = true;

    protected override void OnCreated()
    {
        if (m_meter is not null) m_meter.Colour = m_healthColor;
        m_slider.Value = 1f;
    }

    protected override void OnActivated()
    {
        m_doneAnim = true;
        UpdateText();
    }

    protected override void OnFrame()
    {
        m_fTimeSinceChanged += Delta;
        m_desiredValue = Share;
        float step = KVO.Math.StepToDesiredValue(m_slider.Value, m_desiredValue, m_speed);
        if (step != 0f)
        {
            m_slider.Value += step;
            m_fTimeSinceChanged = 0f;
            UpdateText();
        }
        if (m_glowSlider is not null) m_glowSlider.Value = m_slider.Value;
        if (m_glowImage is null) return;
        float glow = Math.Clamp(1f - m_fTimeSinceChanged / HEALTHBAR_GLOW_TIME, 0f, 1f);
        m_glowImage.Colour = m_glowImage.Colour with { A = (byte)(glow * byte.MaxValue) };
    }

    private float Share => m_health.m_fMaxValue > 0f ? Math.Clamp(m_health.m_fCurrValue / m_health.m_fMaxValue, 0f, 1f) : 0f;

    /// <param name="bReset">At once; else it slides there.</param>
    public void UpdateMeter(EntityStat health, bool bReset)
    {
        m_health.Init(health.m_fMinValue, health.m_fMaxValue, health.m_fCurrValue);
        if (!bReset) return;
        m_slider.Value = m_desiredValue = Share;
        UpdateText();
    }

    /// <param name="value">How much of the pause after a shot is over, 0 to 1.</param>
    public void SetTimeRefill(float value)
    {
        if (m_imgRefill is not null) m_imgRefill.Fill = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>The hero takes his next weapon in hand.</summary>
    public void ChangeWeapon()
    {
        Level.I?.m_player.ChangeWeaponSkill();
        if (m_doneAnim && m_objChangeWeapon is not null) StartRoutine(PopWeapon(m_objChangeWeapon));
    }

    public void UpdateText()
    {
        int number = (int)MathF.Round(m_slider.Value * m_health.m_fMaxValue);
        if (number == m_shown) return;
        m_shown = number;
        m_text.Text = number.ToString("D2", CultureInfo.InvariantCulture);
    }

    public void SetType(TYPE nType)
    {
        m_nType = nType;
        UpdateText();
    }

    public float GetHealthRatioCurrent() => m_desiredValue;
    public bool IsMeterFinishedMove() => m_slider.Value == m_desiredValue;
    public bool IsMeterFinishedMove2() => IsMeterFinishedMove() && m_fTimeSinceChanged > REST_TIME;
    public SceneObject GetMidNode() => Object;

    private IEnumerator<Wait> PopWeapon(SceneObject weapon)
    {
        m_doneAnim = false;
        yield return Wait.For(AnimPopup.Popup(weapon, 1f, POP, 1f, POP_SPEED, POP_BACK_SPEED));
        m_doneAnim = true;
    }
}
