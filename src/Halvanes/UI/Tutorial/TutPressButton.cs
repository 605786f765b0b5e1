namespace Halvanes;

/// <summary>A lesson: buttons to press, one after the other.</summary>
public sealed class TutPressButton
{
    public string m_nameTutorial = "";
    public List<DataTutBehaviour> m_listDataTutBehaviours = [];    // those that are left
}
