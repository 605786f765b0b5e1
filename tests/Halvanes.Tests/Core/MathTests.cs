namespace Halvanes.Tests;

public sealed class MathTests
{
    [Test]
    public void TheDiceThrowsWhatItAlwaysThrew()
    {
        using HeadlessGame game = new();
        KVO.Math.g_seed = 0;
        Assert.That((KVO.Math.RandomGet(), KVO.Math.RandomGet(), KVO.Math.RandomGet()), Is.EqualTo((0u, 54236u, 42756u)));
        for (int i = 0; i < 1000; i++) Assert.That(KVO.Math.RandomGetIntInRange(-1, 1), Is.InRange(-1, 1));
    }

    [Test]
    public void StepsNeverOvershoot()
    {
        Assert.That(KVO.Math.StepToDesiredValue(0.2f, 1f, 0.5f), Is.EqualTo(0.5f));
        Assert.That(KVO.Math.StepToDesiredValue(1f, 0f, 0.5f), Is.EqualTo(-0.5f));
        Assert.That(KVO.Math.StepToDesiredVector3(new(1f, 0f, 0f), new(1f, 3f, 0f), 1f).Y, Is.EqualTo(1f));
        Assert.That(KVO.Math.StepToDesiredVector3(new(1f), new(1f), 1f), Is.EqualTo(System.Numerics.Vector3.Zero));
    }

    [TestCase(-1f, 0f)]
    [TestCase(0.5f, 0.5f)]
    [TestCase(0.25f, 0.103515625f)]
    [TestCase(2f, 1f)]
    public void EasingIsFlatAtBothEnds(float t, float eased) => Assert.That(KVO.Math.SmoothStep(t), Is.EqualTo(eased));

    [TestCase(0, "0")]
    [TestCase(999, "999")]
    [TestCase(1005, "1 005")]
    [TestCase(1234567, "1 234 567")]
    public void ScoresAreReadInGroupsOfThree(long score, string text)
    {
        string shown = "";
        KVOHelper.FormatScoreString(ref shown, score);
        Assert.That(shown, Is.EqualTo(text));
    }

    [Test]
    public void WhatHasJustHappenedCanBeRare()
    {
        using HeadlessGame game = new();
        KVO.StatFunc<char> drawing = new(KVO.StatFunc<char>.Counted.STAT_TEST, KVO.StatFunc<char>.Curve.FUNC_LINEAR);
        foreach (char letter in "abc") drawing.m_results.Add(new KVO.StatResult<char>(letter) { m_startWeight = 0f, m_tests = 2 });
        drawing.m_results.Add(new KVO.StatResult<char>('d') { m_invalid = true });
        Assert.That(drawing.TestStat(), Is.Null, "they all wait");

        char last = ' ';
        HashSet<char> seen = [];
        for (int i = 0; i < 100; i++)
        {
            char next = drawing.TestStat()!.m_value;
            Assert.That(next, Is.Not.EqualTo(last));
            seen.Add(last = next);
        }
        Assert.That(seen, Is.EquivalentTo("abc"));
    }
}
