namespace Halvanes.Tests;

public sealed class PiecesTests
{
    [Test]
    public void AnEffectLosesSomeParticlesOnce()
    {
        using HeadlessGame game = new();
        SceneObject effect = game.World.Create("effect"), inner = game.World.Create("inner", game.World.Create("between", effect));
        effect.Add<Particles>().Most = 100;
        inner.Add<Particles>().Most = 10;
        effect.Add<PEOptimization>();
        effect.SetActive(false);
        effect.SetActive(true);
        Assert.That((effect.Get<Particles>()!.Most, inner.Get<Particles>()!.Most), Is.EqualTo((85, 8)));
    }

    [Test]
    public void WhatNeedsTheNetworkShowsOnlyThen()
    {
        using HeadlessGame game = new() { IsOnline = true };
        SceneObject button = game.World.Create("button");
        button.Add<ObjectIsOnline>();
        game.Step();
        Assert.That(button.IsOn, Is.True);
        game.IsOnline = false;
        Assert.That(game.StepUntil(() => !button.IsOn), Is.LessThanOrEqualTo(1f));
        game.IsOnline = true;
        Assert.That(game.StepUntil(() => button.IsOn), Is.LessThanOrEqualTo(1.05f));
    }

    [Test]
    public void ARoutineTellsHowItEnded()
    {
        using HeadlessGame game = new();
        KVOMarker owner = game.World.Create("owner").Add<KVOMarker>();
        List<string> ends = [];
        CoroutineUtils.StartThrowingCoroutine(owner, Steps(false), problem => ends.Add(problem?.Message ?? "well"));
        CoroutineUtils.StartThrowingCoroutine(owner, Steps(true), problem => ends.Add(problem?.Message ?? "well"));
        game.Step(3);
        Assert.That(ends, Is.EqualTo(["well", "badly"]));

        static IEnumerator<Wait> Steps(bool fails)
        {
            yield return Wait.Frame;
            if (fails) throw new InvalidOperationException("badly");
        }
    }
}
