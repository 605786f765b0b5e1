namespace Halvanes;

/// <summary>
/// Lies over the level and shows one of two faces: a hand that points at a button, or somebody who speaks.
/// Nothing on it catches a touch, for the button lies below it.
/// </summary>
public sealed class UITutorialPage : UIPage
{
    private const float SIDE_TURN = 100f, ACTION_TURN = 210f;      // degrees of the hand, on the left and on the right edge
    private const float RING = 98f;                                // size of the button that the ring is drawn for
    private const float RING_SPEED = -60f;                         // degrees per second
    private const float BREATH = 0.04f, BREATH_SPEED = 4f;         // share of the ring's size; radians per second
    private const float BURST = 5f, GONE_RING = 1f;                // sizes per second that it grows when the lesson is over, and how many until it is gone
    private const float JUMP = 14f, JUMP_TIME = 0.3f;              // canvas units and seconds of the hint's jump at a wrong press
    private const float BOB = 4f, BOB_SPEED = 12.6f;               // canvas units; radians per second
    private const float NOD = 3f, NOD_TIME = 0.2f;                 // of a portrait, at each line
    private const float NARRATOR_OUT = 2.167f;                     // seconds until he is gone; a press sends him away at once
    private const float BOX_OUT = 1.4f;                            // when the box follows him
    private const float BELOW = 16f, ABOVE = 36f;                  // from the picture's edge to the box; a portrait stands out of it
    private const float GONE = 18f;                                // units that the hero has run on since a line began
    private const float LOOK = 1f, LETTER = 0.045f;                // seconds to find a line, and to read each of its letters
    private const float GLANCE = 1f;                               // seconds that a whole line stands until one knows it
    private const float HAMMERING = 0.25f;                         // seconds between the blows of somebody who doesn't look up
    private const float HINT_READ = 3f;                            // seconds that a hint outlives its lesson
    private const int SPEECH_SPEED = 2, HINT_SPEED = 1;            // letters each step

    private static readonly Vector2 TEXT_BESIDE = new(-52f, 0f);   // beside a portrait

    public SceneObject m_tutorialButton = null!, m_tutorialSpeech = null!;      // the two faces
    public SceneObject m_speechBoxButton = null!, m_speechBoxSpeech = null!;
    public Puppet m_skelHand = null!;
    public SceneObject m_ring = null!;
    public Label m_textSpeech = null!, m_textSpeech2 = null!;                   // the hint; what is said
    public SceneObject m_key = null!;                                           // the button's key, large
    public Puppet m_ash_Skel = null!;
    public SceneObject m_avatar = null!;                                        // the frame around a portrait
    public Picture m_imgAvatarSpeech = null!;
    public SceneObject m_btnNextSpeech = null!, m_nextArrow = null!, m_nextKey = null!;
    public SceneObject m_avatarLvComplete = null!;
    public Sprite? m_sprBossEthereum, m_sprBossXRP1, m_sprASH, m_sprDoge, m_sprStellar;

    private readonly Typewriter m_typewriter = new();
    private Vector2 m_ringSize = Vector2.One;
    private Vector2 m_hintPlace;
    private float m_time, m_burst, m_nod, m_jump;
    private string m_speaker = "";
    private bool m_leaves;                                                      // the narrator goes
    private bool m_isBoxPlaced;
    private TouchButtons? m_thumbs;                                             // whose button the lesson is about
    private float m_stood, m_stays;                                             // seconds that the line has stood; that the hint still stays
    private float m_heardAt;                                                    // where the hero was when the line began; the narrator's first one
    private float m_sinceBlow;                                                  // seconds

    public static UITutorialPage? instance { get => Only<UITutorialPage>.One; private set => Only<UITutorialPage>.One = value; }

    /// <summary>The line has stood long enough.</summary>
    public bool IsRead => m_stood > LOOK + m_textSpeech2.Text.Length * LETTER;

    /// <summary>Nobody wants to see the line again.</summary>
    public bool IsKnown => m_stood > GLANCE;

    protected override void OnCreated()
    {
        instance = this;
        m_hintPlace = m_speechBoxButton.Get<Area>()!.At;
        HideAllTutorial();
        base.OnCreated();
    }

    protected override void OnFrame()
    {
        if (m_enabled || m_stays <= 0f) base.OnFrame();
        else m_stays -= Delta;
        m_time += Delta;
        m_sinceBlow += Delta;
        if (m_tutorialButton.IsOn) MoveRing();
        if (m_tutorialSpeech.IsOn) MoveSpeech();
        if (!m_enabled) return;
        if (IsNextPressed())
        {
            if (TutorialManager.Instance.m_listSpeechesCurrent is not null) World.Input.Take(Key.Space);    // it is no blow
            TutorialManager.Instance.NextTutorialSpeech();
        }
        else if (m_tutorialSpeech.IsOn && m_speechBoxSpeech.IsOn && !m_leaves && Level.I is { m_paused: false } level) GoOnWithout(level);
        if (World.Input.WentDown(Key.Space)) m_sinceBlow = 0f;
        if (TutorialManager.Instance.IsShowingButtonTUT() && IsRaycasterEnable() && Player.I?.GetInput()?.IsBarredPressed() == true) Insist();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        StopTypingSound();
        HideAllTutorial();
    }

    /// <summary>Nobody has to stop for a speech, and where blows turn no page it turns by itself.</summary>
    private void GoOnWithout(Level level)
    {
        bool gone = MathF.Abs(level.m_player.Object.Position.X - m_heardAt) > GONE;
        if (gone && m_ash_Skel.Object.IsActive) TutorialManager.Instance.HideTutorial();    // his lessons wait there
        else if (gone || (IsRead && !IsLesson && level.IsSomebodyToStrike())) TutorialManager.Instance.NextTutorialSpeech();
    }

    /// <summary>The hand, the ring and the hint, for one button.</summary>
    public void ShowLesson(EventButton button, DataTutBehaviour step)
    {
        ShowTutorialButton();
        m_thumbs = button.Object.GetAbove<TouchButtons>();
        SetAnimSkelHand(nameof(HandTutState.ClickLoop));
        SetPosHand(button.Object.Position, step.m_btnBehaviour);
        m_ring.Position = button.Object.Position;
        m_ringSize = new Vector2((button.Object.Get<Area>()?.Size.X ?? RING) / RING);
        if (button.Object.GetBelow<KeyCap>() is { } cap)
        {
            m_key.Get<Area>()!.Size = cap.Object.Get<Area>()!.Size;
            m_key.GetBelow<Label>()!.Text = cap.Object.GetBelow<Label>()!.Text;
        }
        string hint = theLocalizer.GetText(step.m_speech);
        m_speechBoxButton.SetActive(hint.Length > 0);
        if (hint.Length > 0) ShowSpeechBoxTypeButton(hint);
    }

    public void ShowTutorialButton()
    {
        Enable(true);
        HideAllTutorial();
        m_tutorialButton.SetActive(true);
        m_speechBoxButton.SetActive(true);
        m_burst = 0f;
    }

    public void HideAllTutorial()
    {
        m_tutorialButton.SetActive(false);
        m_tutorialSpeech.SetActive(false);
        m_speechBoxButton.SetActive(false);
        m_speechBoxSpeech.SetActive(false);
        HideAllAvatar();
        m_ash_Skel.Object.SetActive(false);
        m_speaker = "";
        m_leaves = m_isBoxPlaced = false;
        m_stays = 0f;
    }

    public void SetAnimSkelHand(string nameAnim)
    {
        m_tutorialButton.SetActive(true);
        Play(m_skelHand, nameAnim);
    }

    /// <param name="posIn">In the world.</param>
    public void SetPosHand(Vector3 posIn, ButtonBehaviour btnBehaviour)
    {
        m_skelHand.Object.Position = posIn;
        m_skelHand.Object.LocalAngle = btnBehaviour switch
        {
            ButtonBehaviour.Left or ButtonBehaviour.Right => SIDE_TURN,
            ButtonBehaviour.Fight or ButtonBehaviour.Jump or ButtonBehaviour.Shoot => ACTION_TURN,
            _ => throw new ArgumentOutOfRangeException(nameof(btnBehaviour)),
        };
        m_skelHand.Object.SetActive(true);
    }

    public void ShowSpeechBoxTypeButton(string str)
    {
        StopRoutines();
        StartRoutine(m_typewriter.Type(m_textSpeech, str, HINT_SPEED));
    }

    /// <summary>The narrator comes up out of his pipe. The box follows with his first word.</summary>
    public void ShowTutSpeechWithASH()
    {
        Enable(true);
        HideAllTutorial();
        m_textSpeech2.Text = "";
        m_btnNextSpeech.SetActive(false);
        m_tutorialSpeech.SetActive(true);
        m_ash_Skel.Object.SetActive(true);
        m_speechBoxSpeech.Get<UIMovHelper>()!.SetParentStatus(true);
        StandAside();
        SetAnimASH_Skel(nameof(AshState.intro));
    }

    public void SetAnimASH_Skel(string nameAnim) => Play(m_ash_Skel, nameAnim);

    /// <param name="str">With its speaker's tag.</param>
    public void ShowSpeechBoxTypeSpeech(string str)
    {
        m_tutorialButton.SetActive(false);
        m_tutorialSpeech.SetActive(true);
        m_speechBoxSpeech.SetActive(true);
        m_stood = 0f;
        if (!m_isBoxPlaced || !m_ash_Skel.Object.IsActive) m_heardAt = Level.I?.m_player.Object.Position.X ?? 0f;
        HideAllAvatar();
        string tag = SpeakerTag.TakeFrom(ref str);
        if (tag == SpeakerTag.COMPLETE) m_avatarLvComplete.SetActive(true);
        else if (PortraitOf(tag) is { } portrait) ChangeSpriteImage(m_imgAvatarSpeech, portrait, isFlip: tag is "SAT:" or SpeakerTag.HERO);
        m_nod = NOD_TIME;
        if (m_ash_Skel.Object.IsActive) SetAnimASH_Skel(nameof(AshState.SaystorysLoop));
        SoundManager.PlaySoundEvent("event:/ui/BtPopupPreviewCombo");
        ShowDialogTUT(str);
        if (!m_isBoxPlaced) PlaceBox();    // by now it is there
        m_avatar.LocalScale = Vector2.One;    // a quick press has cut its pop-up short
        if (tag != m_speaker && m_avatar.IsOn) StartRoutine(AnimPopup.Popup(m_avatar, 0.6f, 1f, 30f, 10f));
        m_speaker = tag;
    }

    public void ShowDialogTUT(string s)
    {
        if (!m_enabled) Enable(true);
        m_leaves = false;
        StopRoutines();
        StartRoutine(TypeDialogue(s));
    }

    public void HideTutorialSpeech()
    {
        StopRoutines();
        m_typewriter.Finish(m_tutorialButton.IsOn ? m_textSpeech : m_textSpeech2);    // nobody breaks off in the middle of a word
        StartRoutine(FinishTutSpeech());
    }

    public void HideAllAvatar()
    {
        m_avatar.SetActive(false);
        m_imgAvatarSpeech.Object.SetActive(false);
        m_avatarLvComplete.SetActive(false);
    }

    public void ChangeSpriteImage(Picture img, Sprite spr, bool isFlip)
    {
        m_avatar.SetActive(true);
        img.Object.SetActive(true);
        img.Instead = spr;
        img.Object.LocalScale = new Vector2(isFlip ? -1f : 1f, 1f);
    }

    public void SetPositionText() => m_textSpeech2.Object.Get<Area>()!.At = m_imgAvatarSpeech.Object.IsActive || m_avatarLvComplete.IsActive ? TEXT_BESIDE : Vector2.Zero;

    public void StopTypingSound() => m_typewriter.StopSound();

    /// <summary>Escape ends a speech at once.</summary>
    public override void OnBackButtonDown()
    {
        if (!m_tutorialSpeech.IsOn || m_leaves) return;
        SoundManager.Click();
        TutorialManager.Instance.HideTutorial();
    }

    private IEnumerator<Wait> TypeDialogue(string dialogue)
    {
        SetPositionText();
        yield return Wait.For(m_typewriter.Type(m_textSpeech2, dialogue, SPEECH_SPEED));
        if (m_ash_Skel.Object.IsActive) SetAnimASH_Skel(nameof(AshState.IdlestorysLoop));
    }

    private IEnumerator<Wait> FinishTutSpeech()
    {
        m_btnNextSpeech.SetActive(false);
        yield return Wait.EndOfFrame;
        if (m_ash_Skel.Object.IsActive)
        {
            m_leaves = true;
            SetAnimASH_Skel(nameof(AshState.outstorys));
            for (float time = 0f; time < NARRATOR_OUT; time += Delta)
            {
                yield return Wait.Frame;
                if (time > BOX_OUT) m_speechBoxSpeech.Get<UIMovHelper>()!.Show(false);
                if (IsNextPressed() || World.Input.WentDown(Key.Escape) || Level.I?.m_player.GetInput()?.IsMoveButtonDown() == true) break;
            }
        }
        if (m_tutorialButton.IsOn) m_stays = HINT_READ;
        Enable(false);
        TutorialManager.Instance.Finish();
    }

    /// <summary>In a level above, where it hides neither pits nor lower floors; with the narrator below, where his pipe ends.</summary>
    private void PlaceBox()
    {
        UIMovHelper slide = m_speechBoxSpeech.Get<UIMovHelper>()!;
        bool below = Level.I is null || m_ash_Skel.Object.IsActive;
        float height = m_speechBoxSpeech.Get<Area>()!.Size.Y, way = height + 2f * ABOVE;
        slide.SetOrgPosition(new Vector2(0f, below ? BELOW : World.Screen.CanvasSize.Y - ABOVE - height));
        slide.SetOrgHidePosition(slide.GetOrgPosition() + new Vector2(0f, below ? -way : way));
        slide.ResetMe();
        slide.SetParentStatus(false);
        m_isBoxPlaced = true;
    }

    /// <summary>Anywhere. What lies under another page doesn't hear it, and who has something to strike strikes.</summary>
    private bool IsNextPressed() => IsRaycasterEnable() && World.Input.WantsToGoOn && ((CanSpaceTurn && !IsInTheAir) || !World.Input.WentDown(Key.Space));

    /// <summary>There that key dives, or would like to.</summary>
    private static bool IsInTheAir => Player.I.Exists() && !Player.I.IsOnGround();

    /// <summary>That key strikes as well: whoever hammers on it must have seen the line. Until then, and while there is somebody to strike, it strikes. Before a keeper nobody does.</summary>
    private bool CanSpaceTurn =>
        !Player.I.Exists() || Level.I is not { } level || level.IsMeetBoss()
        || ((IsKnown || (m_stood > 0f && m_sinceBlow > HAMMERING) || m_leaves || !m_speechBoxSpeech.IsOn)
            && (!level.IsSomebodyToStrike() || (IsLesson && TutorialManager.Instance.m_listSpeechesCurrent is { Count: > 0 })));

    /// <summary>The narrator speaks, and who stands near is there to try his last words on: they stay until that is done.</summary>
    private bool IsLesson => m_ash_Skel.Object.IsActive && Level.I?.IsDummyNear() == true;

    private Sprite? PortraitOf(string tag) => tag switch
    {
        "SAT:" => m_sprASH,
        "MON:" => FaceOf(m_sprBossEthereum),
        "TUE:" => FaceOf(m_sprBossXRP1),
        "THU:" => FaceOf(m_sprDoge),
        "WED:" => FaceOf(m_sprStellar),
        SpeakerTag.HERO => World.Content.Sprite($"ui/avatar-{HeroPortrait.CurrentSkin}"),
        _ => null,
    };

    /// <summary>Whoever has just been beaten looks like it.</summary>
    private Sprite? FaceOf(Sprite? keeper) => keeper is not null && Level.I?.IsWinBoss() == true ? World.Content.Sprite(keeper.Name + "-beaten") : keeper;

    /// <summary>On the side where the hero isn't, and turned towards him.</summary>
    private void StandAside()
    {
        if (Level.I is not { } level || !CameraFollow.I.Exists()) return;
        bool right = level.m_player.Object.Position.X < CameraFollow.I.Object.Position.X;
        Area place = m_ash_Skel.Object.Get<Area>()!;
        place.At = place.At with { X = MathF.Abs(place.At.X) * (right ? 1f : -1f) };
        m_ash_Skel.FlipX = right;
    }

    private static void Play(Puppet puppet, string clip) => puppet.Play(clip, clip.Contains("Loop", StringComparison.Ordinal));

    /// <summary>No other button works now: the hint jumps.</summary>
    private void Insist()
    {
        if (m_jump > 0f) return;
        m_jump = JUMP_TIME;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/TutorialFree");
    }

    /// <summary>It turns and breathes, and bursts at the right press.</summary>
    private void MoveRing()
    {
        if (!m_enabled) m_burst += BURST * Delta;
        m_ring.LocalAngle = RING_SPEED * m_time;
        m_ring.SetActive(m_thumbs?.AreShown != false && m_burst < GONE_RING);    // who plays with keys reads which one
        m_skelHand.Object.SetActive(m_ring.IsActive);
        m_ring.LocalScale = m_ringSize * (1f + BREATH * MathF.Sin(m_time * BREATH_SPEED) + m_burst);
        m_jump = MathF.Max(m_jump - Delta, 0f);
        m_speechBoxButton.Get<Area>()!.At = m_hintPlace + new Vector2(0f, JUMP * MathF.Sin(m_jump / JUMP_TIME * MathF.PI));
        if (Level.I is { } level && level.m_hud.IsEnabled() && GetSortingOrder() < level.m_hud.GetSortingOrder()) UpdateSortingOrder();    // the HUD comes back after a speech
    }

    /// <summary>The arrow bobs once the line stands; the speaker nods at its beginning.</summary>
    private void MoveSpeech()
    {
        m_stood = m_typewriter.IsDone ? m_stood + Delta : 0f;
        m_nextKey.SetActive(CanSpaceTurn);
        m_nextArrow.SetActive(m_nextKey.IsOn || !KeyCap.KeysInUse);    // it asks for no press that does something else
        m_nextArrow.Get<Area>()!.At = new Vector2(0f, m_typewriter.IsDone ? BOB * MathF.Sin(m_time * BOB_SPEED) : 0f);
        m_nod = MathF.Max(m_nod - Delta, 0f);
        m_imgAvatarSpeech.Object.Get<Area>()!.At = new Vector2(0f, -NOD * MathF.Sin(m_nod / NOD_TIME * MathF.PI));
    }
}
