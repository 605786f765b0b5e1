namespace Halvanes;

/// <summary>The hero learns a button here.</summary>
public sealed class LessonBeat : Beat
{
    public override void Build(Road road) => road.Put("Lesson", 0f, 0f, ("name", Name), ("tutorialName", Name));
}
