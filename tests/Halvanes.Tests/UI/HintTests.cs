namespace Halvanes.Tests;

/// <summary>What a level tells without stopping the game.</summary>
public sealed class HintTests
{
    /// <summary>Unseen for two seconds, then it pulses with a sound, and ends in a dark moment.</summary>
    [Test]
    public void TheWayOnBlinksForFiveSeconds()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""<Object><GameLoader/> <Canvas/> <Object name="Go" active="false"><Group/><TutorialGoGo text="Go"/></Object></Object>""");
        game.Step(17);
        SceneObject go = game.World.Find("Objects")!.Find("Go")!;
        for (int i = 0; i < 2; i++)    // again and again
        {
            go.SetActive(true);
            game.Step(115);
            Assert.That((go.Get<Group>()!.Alpha, game.Heard("event:/gameplay/Effect/TutorialGo")), Is.EqualTo((0f, false)));
            game.StepUntil(() => go.Get<Group>()!.Alpha > 0.95f, limit: 1f);
            float rest = game.StepUntil(() => !go.IsOn);
            Assert.That(game.Heard("event:/gameplay/Effect/TutorialGo"), Is.True);
            Assert.That(rest, Is.InRange(2f, 4f));
            Assert.That(go.Get<Group>()!.Alpha, Is.LessThanOrEqualTo(0.1f));
        }
    }

    /// <summary>A box beside the road is no fight.</summary>
    [Test]
    public void TheWayOnIsToldBesideABox()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("""<Level stageIndex="0" mapIndex="0" levelIndex="1"><Segment><Run n="4"/><Gift/><Run n="40"/><Out/></Segment></Level>""");
        game.StepUntil(() => Level.I!.m_player.Object.IsActive);
        Player.I!.Object.Position = Player.I.Object.Position with { X = game.Find<Box>()!.Object.Position.X - 2f };
        game.StepUntil(() => game.Heard("event:/gameplay/Effect/TutorialGo"), 6f);
    }

    [Test]
    public void ASignSpeaksToWhoeverStandsNear()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("0-0");
        game.StepUntil(() => Level.I!.m_player.Object.IsActive);
        TutorialBannerCheckShow sign = null!;
        Player hero = Level.I!.m_player;
        game.StepUntil(() =>
        {
            hero.Object.Position += new System.Numerics.Vector3(0.2f, 0.4f, 0f);    // until its segment is there
            return (sign = game.Find<TutorialBannerCheckShow>()!).Exists();
        });
        foreach ((float aside, float size) in new[] { (-2.1f, 0f), (-1.9f, 1f), (1.9f, 1f), (2.1f, 0f), (0f, 1f) })
        {
            for (int i = 0; i < 30; i++)
            {
                hero.Object.Position = sign.Object.Position + new System.Numerics.Vector3(aside, 0f, 0f);
                game.Step();
            }
            Assert.That(sign.m_objPopupSpeech.LocalScale.X, Is.EqualTo(size).Within(0.01f), $"{aside} units aside");
        }
    }

    [Test]
    public void WhoeverIsHeldIsToldToHammerAway()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""<Object><GameLoader/> <Object><TapFree time="0.5"/></Object></Object>""");
        int sounds = 0;
        for (int i = 0; i < 125; i++)
        {
            game.Step();
            if (game.Heard("event:/gameplay/Effect/TutorialFree")) sounds++;
        }
        Assert.That(sounds, Is.EqualTo(4));
    }
}
