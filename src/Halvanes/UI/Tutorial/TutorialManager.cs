namespace Halvanes;

/// <summary>Directs lessons, speeches and picture stories.</summary>
public partial class TutorialManager : Singleton<TutorialManager>
{
    public bool m_isShow, m_isFinish;

    public bool IsShowing() => false;
    public bool IsShowingButtonTUT() => false;

    /// <summary>False while another one must end first.</summary>
    public bool CanBegin(TutorialHandler lesson) => true;
    public void ShowTutBtnPress(TutorialButtonHandler.TutPressButton tutorial) { }
    public IEnumerator<Wait> TutorialSpeech(List<string> speeches, bool flag) { yield break; }
    public static TUTScene? GetTUTScene(string? tutName) => null;
    public void ShowImageStory(TUTScene? s) { }
}
