namespace Halvanes;

/// <summary>The lucky wheel. It turns by itself; STOP costs a turn and lets it run out.</summary>
public sealed partial class LuckySpin : UIPage
{
    public const int TURNS_TO_BUY = 5;                        // in one visit

    private const float m_speed = 10f;                        // degrees a step, at most
    private const float START = 0.25f, GAIN = 10f;            // seconds until it moves; degrees a step that it gains each second
    private const float LOSS = 1f, LAST_LOSS = 0.3f;          // what it loses each second: less when it is slow,
    private const float SLOW = 2f;                            // below this
    private const float SETTLE_SPEED = 2.5f;
    private const int PULSES = 5;                             // of what was won
    private const int HURRY = 6;                              // times as fast, for whoever presses again
    private const float FLICK = 75f, FLICK_SPEED = 2.5f;      // degrees; times a second

    public SceneObject circleRotate = null!;
    public SceneObject[] m_gifts = [];                        // the pictures on it, clockwise
    public GiftData[] m_listGiftSpin = [];                    // what they stand for
    public Button m_btnStop = null!, m_btnBack = null!;
    public Label m_tmpAmountTurn = null!;
    public SceneObject m_arrow = null!;
    public Picture m_rectTurnAnim = null!;                    // flies into the wheel when a turn is spent
    public SwitchSkin m_hero = null!;
    public SceneObject m_hurryHint = null!;                   // while it runs out

    private float countSpeed;                                 // degrees a step
    private bool isRotate, m_isStopping, m_isHurried;
    private int m_indexGiftOld;                               // under the finger
    private float m_timer;                                    // seconds since it was set going
    private int m_maxBuyTurn = TURNS_TO_BUY;
    private Vector3 m_posOrigin;                              // of the turn that flies

    /// <summary>Null in every other scene.</summary>
    public static LuckySpin? INSTANCE { get => Only<LuckySpin>.One; private set => Only<LuckySpin>.One = value; }

    private static PlayerSaveData Player => UserStorageHandler.Instance.GetPlayerData();

    private int Segment => (int)(((circleRotate.LocalAngle % 360f) + 360f) % 360f / (360f / m_listGiftSpin.Length)) % m_listGiftSpin.Length;

    public int GetAmountTurn() => m_maxBuyTurn;
    public void SetAmountBuyTurn(int turns) => m_maxBuyTurn = turns;

    protected override void OnCreated()
    {
        base.OnCreated();
        INSTANCE = this;
        m_posOrigin = m_rectTurnAnim.Object.LocalPosition;
        Enable(true);    // the scene has no other page
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        FadeOutScreen.ResetMe(1f, -1);
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
        KVOAdsHandler.Instance.HideBanner();
        ResetMe();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isRotate) return;
        for (int i = m_isHurried ? HURRY : 1; i > 0 && isRotate; i--) Turn();    // it stops where it would have stopped
        ShowSegment();
        m_isHurried |= m_isStopping && m_hurryHint.IsActive && World.Input.WantsToGoOn;
        m_btnStop.Interactable = countSpeed >= m_speed;
    }

    protected override void OnDestroyed()
    {
        if (INSTANCE == this) INSTANCE = null;
    }

    /// <summary>Sets it going for the next turn.</summary>
    public void ResetMe()
    {
        StopAll();
        (isRotate, m_isStopping, countSpeed, m_timer) = (true, false, 0f, 0f);
        m_hurryHint.SetActive(false);
        m_btnBack.Interactable = true;
        UpdateAmountTurn(Player.m_spinCount);
        StartRoutine(Pop(m_btnStop.Object, 0f, 1f, 12f));
    }

    public void UpdateAmountTurn(int amount) => m_tmpAmountTurn.Text = $"x{amount}";

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button == m_btnStop) StopRotate();
    }

    /// <summary>A turn is spent from its full speed on.</summary>
    public void StopRotate()
    {
        if (!isRotate || m_isStopping || countSpeed < m_speed) return;
        if (Player.m_spinCount == 0)
        {
            UIHandler.I?.Enable(typeof(UIGetMoreTurn), true);
            return;
        }
        Player.m_spinCount--;
        UserStorageHandler.Instance.Save();
        UpdateAmountTurn(Player.m_spinCount);
        m_btnBack.Interactable = false;
        m_isStopping = true;
        StopAll();
        StartRoutine(HideStop());
        StartRoutine(StopSpin());
    }

    /// <summary>Home, unless a turn is spent and not yet over.</summary>
    protected override void Close()
    {
        if (m_btnBack.Interactable) GoHome();
    }

    public void GoHome()
    {
        Enable(false);
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), 3f);
    }

    /// <summary>After a prize.</summary>
    public void ButtonNext()
    {
        if (Player.m_spinCount > 0) ResetMe();
        else if (m_maxBuyTurn == 0) GoHome();
        else UIHandler.I?.Enable(typeof(UIGetMoreTurn), true);
    }

    private void Turn()
    {
        m_timer += Delta;
        if (m_isStopping) countSpeed -= (countSpeed > SLOW ? LOSS : LAST_LOSS) * Delta;
        else countSpeed = MathF.Min(countSpeed + GAIN * Math.Clamp(m_timer - START, 0f, 1f) * Delta, m_speed);
        circleRotate.LocalAngle -= countSpeed;
        if (countSpeed >= 0f) return;
        isRotate = m_isStopping = m_isHurried = false;
        m_hurryHint.SetActive(false);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/SpinPayout");
        StopAll();
        StartRoutine(PopupGiftResult());
    }

    private void ShowSegment()
    {
        if (!isRotate || Segment == m_indexGiftOld) return;
        m_indexGiftOld = Segment;
        SoundManager.PlaySoundEvent("event:/ui/Scroll", 1f - 0.5f * countSpeed / m_speed);    // thirteen a second would be as loud as the music
        StartRoutine(Pop(m_gifts[Segment], 1f, 1f, 3f));
    }

    private void StopAll()
    {
        StopRoutines();
        foreach (SceneObject gift in m_gifts) gift.LocalScale = Vector2.One;
        m_arrow.LocalAngle = 0f;
        m_rectTurnAnim.Object.SetActive(false);
    }

    private IEnumerator<Wait> HideStop()
    {
        float scale = m_btnStop.Object.LocalScale.X;
        yield return Wait.For(Pop(m_btnStop.Object, scale, scale, 5f));
        m_btnStop.Object.SetActive(false);
        m_hurryHint.SetActive(true);
    }

    private IEnumerator<Wait> StopSpin()
    {
        yield return Wait.Frame;
        SceneObject turn = m_rectTurnAnim.Object;
        turn.SetActive(true);
        (turn.LocalPosition, turn.LocalScale, m_rectTurnAnim.Colour) = (m_posOrigin, Vector2.One, Colour.White);
        SoundManager.PlaySoundEvent("event:/ui/ui_slide_in");
        World.Tweens.Move(turn, circleRotate.Position, 0.75f, Ease.OutExpo, local: false);
        World.Tweens.Scale(turn, new Vector2(2f), 0.75f, Ease.OutExpo);
        yield return Wait.Seconds(0.75f);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/UINodeOutImpact");
        World.Tweens.Scale(turn, new Vector2(10f), 0.5f);
        World.Tweens.Tint(m_rectTurnAnim, Colour.White with { A = 0 }, 0.5f);
        yield return Wait.Seconds(1f);
        turn.SetActive(false);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/StopSpin");
        for (float time = 0f; time <= 1f; time += Delta * FLICK_SPEED)
        {
            m_arrow.LocalAngle = -FLICK * MathF.Sin(MathF.PI * MathF.Sqrt(time));
            yield return Wait.Frame;
        }
        m_arrow.LocalAngle = 0f;
    }

    /// <summary>Past its size and back.</summary>
    private static IEnumerator<Wait> Pop(SceneObject target, float from, float to, float speed) => AnimPopup.Popup(target, from, to * 1.2f, to, speed, SETTLE_SPEED);
}
