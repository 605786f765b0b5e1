namespace Halvanes;

/// <summary>A short story over the level. Its pictures slide in, then their texts are typed, one after the other.</summary>
public sealed class TUTScene : Component
{
    public List<TUTImage> m_tutImages = [];    // all below it; content may leave it empty

    private TUTImage? m_currImage;             // whose texts are typed now
    private bool m_isDialogShowing, m_moveFinished, m_exiting;

    protected override void OnCreated()
    {
        if (m_tutImages.Count == 0) Object.GetAllBelow(m_tutImages);
    }

    protected override void OnActivated() => m_moveFinished = false;

    protected override void OnFrame()
    {
        if (m_exiting) return;
        m_moveFinished = m_tutImages.TrueForAll(static image => image.IsMoveFinished());
        if (!m_moveFinished) return;
        if (!m_isDialogShowing) ShowDialog();
        if (m_currImage?.IsDialogShown() != true) return;
        m_currImage = GetNextTUTImage(m_currImage);
        m_currImage?.ShowDialogs();
    }

    public void ShowDialog()
    {
        m_exiting = false;
        m_isDialogShowing = true;
        m_currImage = m_tutImages.Count > 0 ? m_tutImages[0] : null;
        m_currImage?.ShowDialogs();
    }

    public TUTImage? GetNextTUTImage(TUTImage image)
    {
        int next = m_tutImages.IndexOf(image) + 1;
        return next > 0 && next < m_tutImages.Count ? m_tutImages[next] : null;
    }

    public bool IsMoveFinished() => m_moveFinished;
    public bool IsExiting() => m_exiting;
    public bool IsExited() => m_exiting && m_tutImages.TrueForAll(static image => image.IsExited());

    /// <summary>All that there is to read stands there.</summary>
    public bool IsShown() => m_isDialogShowing && m_currImage is null;

    public void Exit()
    {
        m_exiting = true;
        foreach (TUTImage image in m_tutImages) image.Exit();
    }

    /// <summary>Nobody types any more.</summary>
    public void Stop()
    {
        foreach (TUTImage image in m_tutImages) image.StopDialogs();
    }

    /// <summary>The text that is being typed stands there at once.</summary>
    public void SkipOnce() => m_currImage?.Skip();
}
