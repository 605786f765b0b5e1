namespace Halvanes;

/// <summary>It slides in by itself, when the hero is calm. Where he must fight or somebody speaks it steps aside, and comes again.</summary>
public abstract class SlidingNote : UIPage
{
    public UIMovHelper m_holder = null!;    // moves it in and out

    /// <returns>Whether it can be read now.</returns>
    protected bool Stands(bool isFree = true)
    {
        bool comes = m_holder.IsParentHide();
        bool waits = !isFree || TutorialManager.Instance.IsShowing()
            || TextPopupHandler.I?.m_textNotifi.Object.IsActive == true    // the banner has the same place
            || (Level.I is { } level && (level.m_paused || (comes ? !level.IsCalm() : level.IsInFight())));
        m_holder.SetParentStatus(waits);
        if (comes && !waits) UpdateSortingOrder();    // the results may have come meanwhile
        return !waits;
    }

    /// <summary>It only tells: the page below leads back.</summary>
    public override void OnBackButtonDown() { }
}
