namespace Halvanes;

/// <summary>A storm that rolls after the hero, level with him and a little slower. Whoever lets it come near is gone.</summary>
public class StormTrap : Trap
{
    public enum State { Invalid = -1, None = 0, Started = 1, Deactived = 2 }

    private const float SPEED = 0.8f;      // of his
    private const int DEADLY = 1000;
    private const float LIES_DOWN = 1f;    // seconds of its last clip
    private const float LAST_REACH = 0.5f, SEEN = 3.5f;    // seconds for which it gets into sight once more, and units that one sees of it then
    private const float ROOM = 3f;         // units between it and him whom it hasn't caught: its billows end just behind him
    private const float SHRINKS = 12f;     // units per second, back to there

    public SceneObject m_beginMarker = null!, m_endMarker = null!;
    public float m_length;                 // units to its end, when no marker stands there
    public float m_behind = 8f;            // units behind him at which it begins

    private SceneObject m_holderTransform = null!;    // all that is seen of it
    private Puppet? m_puppet;

    public State m_state { get; private set; } = State.Invalid;

    protected override bool IsFelt => false;          // it has hands of its own, below

    public override void OnAwake()
    {
        base.OnAwake();
        m_info.m_boxCollider2D.Enabled = false;
        m_holderTransform = Object.Children[0];
        m_puppet = m_holderTransform.Get<Puppet>();
        m_holderTransform.SetActive(false);
        m_state = State.Invalid;
        if (m_length > 0f) m_endMarker.Position = m_beginMarker.Position + new Vector3(m_length, 0f, 0f);
    }

    /// <summary>He has left it two segments behind. It doesn't wait there for somebody who turns back.</summary>
    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        if (m_state == State.Invalid) return;
        m_state = State.Deactived;
        m_holderTransform.SetActive(false);
    }

    public override int GetDamage() => DEADLY;

    protected override void OnFrame()
    {
        if (Player.I is not { } hero) return;
        if (m_state == State.Invalid && hero.Object.Position.X >= m_beginMarker.Position.X) StartRoutine(ActivatingStorm(hero));
        else if (m_state == State.Started) Sweep(hero);
    }

    private void Sweep(Player hero)
    {
        Vector3 place = m_holderTransform.Position;
        m_holderTransform.Position = place with { X = place.X + SPEED * hero.m_moveSpeed * Delta, Y = hero.Object.Position.Y };
        if (m_holderTransform.Position.X >= m_endMarker.Position.X) StartRoutine(DeactivatingStorm());
    }

    private IEnumerator<Wait> ActivatingStorm(Player hero)
    {
        m_state = State.None;
        m_holderTransform.Position = hero.Object.Position - new Vector3(m_behind, 0f, 0f);
        m_holderTransform.SetActive(true);
        m_puppet?.Play("Start");
        m_puppet?.Queue("RunLoop", loop: true);
        yield return Wait.Frame;
        m_state = State.Started;
    }

    private IEnumerator<Wait> DeactivatingStorm()
    {
        m_state = State.None;
        yield return Wait.Frame;
        m_holderTransform.GetBelow<StormEdge>()?.Object.SetActive(false);
        m_state = State.Deactived;
        for (float time = 0f; IsOutOfSight && time < LAST_REACH; time += Delta)
        {
            ShowEnd(time / LAST_REACH * SEEN);
            yield return Wait.Frame;
        }
        m_puppet?.Play("End");
        for (float time = 0f; time < LIES_DOWN; time += Delta)
        {
            ShowEnd(SEEN);
            yield return Wait.Frame;
        }
        m_holderTransform.SetActive(false);
    }

    /// <summary>Whoever has outrun it sees how it ends all the same. It hurts nobody by then.</summary>
    private bool IsOutOfSight => CameraFollow.I is { } camera && m_endMarker.Position.X < camera.m_leftMarker.Object.Position.X + SEEN;

    /// <summary>At the edge of the picture at least, and back from somebody who stands beyond its end.</summary>
    private void ShowEnd(float seen)
    {
        Vector3 hero = Player.I!.Object.Position;
        float own = m_holderTransform.Position.X, x = MathF.Max(own, CameraFollow.I!.m_leftMarker.Object.Position.X + seen);
        if (hero.X > m_endMarker.Position.X) x = MathF.Min(x, MathF.Max(hero.X - ROOM, own - SHRINKS * Delta));
        m_holderTransform.Position = m_holderTransform.Position with { X = x, Y = hero.Y };
    }
}
