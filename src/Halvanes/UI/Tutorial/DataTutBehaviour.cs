namespace Halvanes;

/// <summary>A step of a lesson: one button to press.</summary>
public sealed class DataTutBehaviour
{
    public string m_speech = "";               // the id of its hint
    public ButtonBehaviour m_btnBehaviour;
}
