namespace Halvanes.Tests;

/// <summary>A run must not stutter: what happens all the time makes no garbage.</summary>
public class SteadyHeroTests : TrainingGround
{
    private const long SOUND = 80;    // bytes: each step of his is heard

    [Test]
    public void OnlyWhatIsNewTakesMemory()
    {
        PutAt(10f);
        Run();    // clips and sounds are looked up
        Game.Step(60);
        Assert.That(Taken(60), Is.Zero, "he stands");
        Run();
        Game.Hold(Key.Right);
        Game.Step(13);
        Assert.That(Taken(48), Is.LessThanOrEqualTo(4 * SOUND), "he runs");
    }

    private void Run()
    {
        Game.Hold(Key.Left);
        Game.Step(60);
        Game.Release(Key.Left);
        Game.Step(60);
    }

    private long Taken(int steps)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        Game.Step(steps);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
