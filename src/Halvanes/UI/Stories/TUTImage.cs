namespace Halvanes;

/// <summary>A picture of a story, with its texts.</summary>
public sealed class TUTImage : Component
{
    public List<TUTDialog> m_dialogs = [];    // all below it; content may leave it empty

    private TUTImageMov m_movHeler = null!;
    private TUTDialog? m_currDialog;          // is being typed
    private bool m_isShowing;

    protected override void OnCreated()
    {
        m_movHeler = Object.Get<TUTImageMov>()!;
        if (m_dialogs.Count == 0) Object.GetAllBelow(m_dialogs);
    }

    protected override void OnFrame()
    {
        if (!m_isShowing || m_currDialog?.IsFinished() != true) return;
        m_currDialog = GetNextDialog(m_currDialog);
        m_currDialog?.ShowDialog();
    }

    public void ShowDialogs()
    {
        if (m_dialogs.Count == 0) return;
        m_isShowing = true;
        m_currDialog = m_dialogs[0];
        m_currDialog.ShowDialog();
    }

    public TUTDialog? GetNextDialog(TUTDialog dialog)
    {
        int next = m_dialogs.IndexOf(dialog) + 1;
        return next > 0 && next < m_dialogs.Count ? m_dialogs[next] : null;
    }

    public bool IsDialogShown() => m_dialogs.Count == 0 || (m_isShowing && m_currDialog is null);

    public void StopDialogs()
    {
        foreach (TUTDialog dialog in m_dialogs) dialog.StopTyping();
    }

    public void Skip() => m_currDialog?.StopTyping();
    public void Exit() => m_movHeler.Exit();
    public bool IsMoveFinished() => m_movHeler.IsMoveFinished();
    public bool IsExited() => m_movHeler.IsExited();
}
