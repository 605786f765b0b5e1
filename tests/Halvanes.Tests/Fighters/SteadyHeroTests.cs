namespace Halvanes.Tests;

/// <summary>A run must not stutter: what happens all the time makes no garbage.</summary>
public class SteadyHeroTests : TrainingGround
{
    private const long SOUNDS = 5 * 80;    // bytes: each step of his is heard, and what stands about isn't silent

    [Test]
    public void OnlyWhatIsNewTakesMemory()
    {
        PutAt(10f);
        Run();    // clips and sounds are looked up
        Game.Step(60);
        Assert.That(Taken(60), Is.LessThanOrEqualTo(SOUNDS), "he stands");
        Run();
        Game.Hold(Key.Right);
        Game.Step(13);
        Assert.That(Taken(48), Is.LessThanOrEqualTo(SOUNDS), "he runs");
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
