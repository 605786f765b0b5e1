namespace Halvanes;

/// <summary>A beam that lets the hero by, then follows him and closes the way back.</summary>
public class LazerNoThroughFollow : LazerNoThroughTrap
{
    public bool m_hoz;                  // it lies, and follows him up or down
    public int m_dir = 1;               // 1: to the right or up, -1: the other way
    public float m_dis = 5f;            // units that it stays behind him
    public SceneObject? m_endMarker;    // it goes no farther

    private bool m_isActived, m_activating;

    protected override bool IsFelt => false;

    public override void OnAwake()
    {
        base.OnAwake();
        m_dir = m_dir < 0 ? -1 : 1;
        m_lazerAppear.OnAwake();
    }

    protected override void OnFirstFrame() => m_lazerAppear.SetDeactive(true);

    protected override void OnFrame()
    {
        if (Player.I is not { } hero) return;
        if (!m_isActived && m_boxHelper.IsOverlap(hero.GetBoxHelper()))
        {
            m_isActived = m_activating = true;
            StartRoutine(WaitForHero(hero));
        }
        if (m_isActived && !m_activating) Follow(hero);
    }

    private IEnumerator<Wait> WaitForHero(Player hero)
    {
        while (!IsPast(hero)) yield return Wait.Frame;
        m_lazerAppear.Announce();
        yield return Wait.Seconds(LazerAppear.WARN_TIME);
        while (!IsPast(hero)) yield return Wait.Frame;    // he has come back to look
        m_lazerAppear.SetDeactive(false);
        m_activating = false;
    }

    private bool IsPast(Player hero) =>
        m_dir * (Along(hero.Object.Position) - Along(Object.Position)) > 0f && !m_boxHelper.IsOverlap(hero.GetBoxHelper());

    /// <summary>Never back towards its start: whoever turns round runs into it.</summary>
    private void Follow(Player hero)
    {
        float own = Along(Object.Position), goal = Along(hero.Object.Position) - m_dir * m_dis;
        if (m_endMarker is { } end && end.Exists()) goal = m_dir * MathF.Min(m_dir * goal, m_dir * Along(end.Position));
        if (m_dir * (goal - own) <= 0f) return;
        Vector3 place = Object.Position;
        Object.Position = m_hoz ? place with { Y = goal } : place with { X = goal };
    }

    private float Along(Vector3 place) => m_hoz ? place.Y : place.X;
}
