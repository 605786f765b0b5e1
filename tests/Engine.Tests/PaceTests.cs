using Halvanes.Desktop;

namespace Halvanes.Tests;

public sealed class PaceTests
{
    private const double SECONDS = 20.0;

    // What a display asks for, and how many steps a picture then has.
    [TestCase(59.5, 1, 1)]
    [TestCase(60.0, 1, 1)]
    [TestCase(60.5, 1, 1)]
    [TestCase(144.0, 1, 1)]    // the others show the same picture again
    [TestCase(75.0, 1, 2)]
    [TestCase(50.0, 1, 2)]
    [TestCase(30.0, 2, 2)]
    public void EveryDisplayShowsTheSameSpeed(double pictures, int fewest, int most)
    {
        double now = 0.0;
        Pace pace = new(() => now);
        int steps = 0;
        while (now < SECONDS)
        {
            now += pace.Rest();
            int due = pace.Steps();
            if (now > 1.0) Assert.That(due, Is.InRange(fewest, most), $"after {now} seconds");
            steps += due;
            now = (Math.Floor(now * pictures + 0.001) + 1.0) / pictures;    // the display shows it, then asks for the next
        }
        Assert.That(steps, Is.EqualTo(60.0 * SECONDS).Within(fewest == most ? 1.0 : 0.3).Percent);
    }

    [Test]
    public void WithoutADisplaysPaceItSleeps()
    {
        double now = 0.0;
        Pace pace = new(() => now);
        int steps = 0;
        while (now < SECONDS)
        {
            now += 0.003;    // a picture's work
            now += pace.Rest() + 0.0001;
            steps += pace.Steps();
        }
        Assert.That(steps, Is.EqualTo(60.0 * SECONDS).Within(2));
    }

    [Test]
    public void AStallIsNotCaughtUpWith()
    {
        double now = 0.0;
        Pace pace = new(() => now);
        now = 5.0;
        Assert.That(pace.Steps(), Is.EqualTo(3));
        Assert.That(pace.Steps(), Is.Zero);
        now += Pace.STEP;
        Assert.That(pace.Steps(), Is.EqualTo(1));
    }
}
