namespace Halvanes.Engine;

/// <summary>A movement: the ways of bones and feet, parts that are swapped, events. Times are steps of 1/60 s.</summary>
/// <param name="Blend">Its first steps ease out of the pose that was on screen.</param>
/// <param name="Still">Where all bones and then all feet are; those that move are overwritten.</param>
/// <param name="Moving">By the number of their bone or foot.</param>
/// <param name="Swaps">By time. At 0 only what differs from the slots' own parts.</param>
/// <param name="Events">By time.</param>
internal sealed record Clip(
    float Steps,
    float Blend,
    Stance[] Still,
    (int Number, Track Track)[] Moving,
    (float At, int Slot, string Part)[] Swaps,
    (float At, ClipEvent Event)[] Events)
{
    public void Sample(float time, Stance[] into)
    {
        Still.CopyTo(into, 0);
        foreach ((int number, Track track) in Moving) into[number] = track.At(time);
    }
}
