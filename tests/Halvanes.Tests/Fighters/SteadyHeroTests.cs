namespace Halvanes.Tests;

/// <summary>A run must not stutter: what happens all the time makes no garbage.</summary>
public class SteadyHeroTests : TrainingGround
{
    private const long SPARE = 600;   // bytes in a second: the runtime takes some now and then, an object a step would be 1440
    private const long SOUND = 80;    // bytes: each step of his is heard

    private readonly List<TutorialGoGo> m_signs = [];

    [Test]
    public void OnlyWhatIsNewTakesMemory()
    {
        Game.World.FindAll(m_signs);
        foreach (TutorialGoGo sign in m_signs) sign.Enabled = false;    // it is heard, too
        PutAt(10f);
        Run();    // clips and sounds are looked up
        Game.Step(60);
        Assert.That(Taken(60), Is.LessThan(SPARE), "he stands");
        Run();
        Game.Hold(Key.Right);
        Game.Step(13);
        Assert.That(Taken(48), Is.LessThan(4 * SOUND + SPARE), "he runs");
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
