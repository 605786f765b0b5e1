namespace Halvanes;

/// <summary>At the start of a level: what there is to do, one mission after the other.</summary>
public sealed class MissionNotifi : SlidingNote
{
    private const float FADE = 120f;         // canvas units to the side in which a row fades: beside it are health and coins

    public SceneObject m_content = null!;    // a strip of rows side by side
    public float m_timeWait = 2f;            // seconds for each
    public float m_speedSlide = 5f;          // share of the rest, per second

    private int m_indexElement, m_amount;
    private float m_countTimeWait, m_distanceTarget;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsEnabled()) return;
        if (!Stands(UIHandler.I?.IsMenuEnabled(typeof(MissionComplete)) != true)) return;    // one note at a time
        m_countTimeWait += Delta;
        if (m_countTimeWait > m_timeWait) Next();
        Slide(float.Lerp(m_content.Get<Area>()!.At.X, m_distanceTarget, MathF.Min(Delta * m_speedSlide, 1f)));
    }

    /// <summary>Nothing opens if there is nothing to do.</summary>
    public override void Enable(bool bEnable)
    {
        if (!bEnable || ShowMission(true)) base.Enable(bEnable);
    }

    /// <returns>Whether there is a mission to show.</returns>
    public bool ShowMission(bool bEnable)
    {
        if (!bEnable) return false;
        m_amount = 0;
        foreach (MissionDesc mission in MissionHandler.I.GetOpenMissions()) m_content.Children[m_amount++].Get<UIMissionElement>()!.UpdateMisison(mission);
        m_indexElement = 0;
        ShowRows();
        m_countTimeWait = m_distanceTarget = 0f;
        Slide(0f);
        return m_amount > 0;
    }

    private void Slide(float x)
    {
        Area strip = m_content.Get<Area>()!;
        strip.At = strip.At with { X = x };
        float middle = m_content.Children[0].Get<Area>()!.At.X;
        foreach (SceneObject row in m_content.Children) row.Get<Group>()!.Alpha = Math.Clamp(1f - MathF.Abs(row.Get<Area>()!.At.X + x - middle) / FADE, 0f, 1f);
    }

    /// <summary>The one that comes and the one that leaves.</summary>
    private void ShowRows()
    {
        for (int i = 0; i < m_content.Children.Count; i++) m_content.Children[i].SetActive(i == m_indexElement || i == m_indexElement - 1);
    }

    private void Next()
    {
        m_countTimeWait = 0f;
        m_indexElement++;
        ShowRows();
        if (m_indexElement < m_amount) m_distanceTarget -= m_content.Get<Area>()!.Size.X / m_content.Children.Count;
        else
        {
            Enable(false);
            SoundManager.UIMoveOut();
        }
    }
}
