namespace Halvanes;

/// <summary>The hero learns a button here. The name says which, and is its hint's as well: "BTN_JUMP".</summary>
public sealed class LessonBeat : Beat
{
    private const int PREFIX = 4;    // letters of "BTN_"

    public override void Build(Road road)
    {
        Element marker = road.Put("Marker", 0f, 0f, ("point", "Tutorial"), ("name", Name));
        Element lesson = road.Add(marker, nameof(TutorialButtonHandler), ("tutorialName", Name));
        Element steps = road.Add(lesson, nameof(TutPressButton), ("nameTutorial", Name));
        road.Add(steps, nameof(DataTutBehaviour), ("speech", Name), ("btnBehaviour", Enum.Parse<ButtonBehaviour>(Name[PREFIX..], ignoreCase: true)));
    }
}
