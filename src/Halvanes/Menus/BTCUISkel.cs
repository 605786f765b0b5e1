namespace Halvanes;

/// <summary>A hero outside a level: he idles as he likes, and strikes when he is pressed.</summary>
public sealed class BTCUISkel : Component, ITouched
{
    private const float MIN_ATTACK_GAP = 0.15f;    // seconds
    private const float ATTACK_TIME = 7f;          // seconds that he may take, at most
    private const int IDLES = 4;

    private static readonly string[] ATTACKS = ["AttackHand1", "AttackHead1", "AttackFoot1"];

    public Puppet m_skel = null!;
    public VUZHatSkin? m_hatSkin;

    /// <summary>What a press does besides.</summary>
    public Action? Pressed { get; set; }

    private string m_rest = "";                    // the clip that he stays in
    private float m_stateTimer;                    // seconds until he changes his mind
    private double m_timeSinceAttack = double.NegativeInfinity;
    private int m_combo;                           // 1 hand, 2 head, 3 foot

    protected override void OnCreated() => m_skel ??= Object.Get<Puppet>()!;

    protected override void OnActivated()
    {
        m_stateTimer = World.Dice.Float(4f, 7f);
        if (m_skel.Current is null) m_skel.Play("IdleLoop", loop: true);
    }

    protected override void OnFirstFrame() => m_hatSkin?.AttachToSkel(m_skel);

    protected override void OnFrame()
    {
        m_stateTimer -= Delta;
        if ((m_stateTimer > 0f || m_rest.Length > 0) && KVOHelper.IsSkelAnimationRunning(m_skel)) return;
        if (m_rest.Length > 0)
        {
            m_skel.Play(m_rest, loop: true);
            return;
        }
        int idle = World.Dice.Int(0, IDLES);
        if (idle != 0 && World.Dice.Float(0f, 1f) < 0.5f) m_skel.Play($"IdleLoop{idle + 1}");
        else m_skel.Play("IdleLoop", loop: true);
        m_stateTimer = World.Dice.Float(4f, 6f);
        m_combo = 0;
    }

    /// <param name="hat">Of the hero who plays.</param>
    public void UpdateHat(int hat) => m_hatSkin?.UpdateHat(hat);

    /// <param name="clip">A loop in place of his idling, e.g. "SitLoop". Empty: he idles.</param>
    public void Rest(string clip)
    {
        if (clip == m_rest) return;
        m_rest = clip;
        SetAnim(clip.Length > 0 ? clip : "IdleLoop", true);
    }

    public void SetAnim(string anim, bool loop)
    {
        m_stateTimer = World.Dice.Float(4f, 7f);
        m_skel.Play(anim, loop);
    }

    public void RandomAttack()
    {
        if (World.Clock.Now - m_timeSinceAttack < MIN_ATTACK_GAP) return;
        m_timeSinceAttack = World.Clock.Now;
        m_stateTimer = ATTACK_TIME;
        m_combo = World.Dice.Int(1, ATTACKS.Length + 1);
        m_skel.Play(ATTACKS[m_combo - 1]);
    }

    void ITouched.OnPressed(Pointer pointer)
    {
        RandomAttack();
        Pressed?.Invoke();
    }

    void ITouched.OnReleased(Pointer pointer) { }
    void ITouched.OnLeft(Pointer pointer) { }
}
