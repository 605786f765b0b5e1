using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The shop stand on the road.</summary>
public class ShopStandTests
{
    private HeadlessGame m_game = null!;

    private PlatformShop Stand => m_game.Find<PlatformShop>()!;
    private Level Level => m_game.Find<Level>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase(true)]
    [TestCase(false)]
    public void ItComesSellsAWeaponAndGoes(bool keys)
    {
        Open(100);
        Vector3 home = Stand.Object.Position;
        m_game.StepUntil(() => Level.m_hud.IsEnabled() && m_game.Shows("Hand"));
        if (keys) m_game.Press(Key.Enter);
        else m_game.Click("Machine");
        m_game.StepUntil(() => m_game.Shows("WeaponItem") && Stand.GetState() == PlatformShop.State.Showing);
        Assert.That(Level.m_paused, Is.True);
        m_game.Step(30);
        if (keys) m_game.Press(Key.Enter);
        else m_game.Click("ButtonWeapon");
        Assert.Multiple(() =>
        {
            Assert.That(Level.m_player.HaveActivedWeapon(), Is.True);
            Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(40));
        });
        m_game.StepUntil(() => !Stand.IsOpen());
        Assert.That((Stand.Object.Position, Level.m_paused), Is.EqualTo((home, false)));
        m_game.StepUntil(() => Level.m_hud.IsEnabled());

        m_game.Click("Machine");    // nothing is left
        m_game.StepUntil(() => m_game.Shows("SoldOutImg"));
        Assert.That(Stand.IsOpen(), Is.False);
        m_game.Step(90);
        Assert.That(m_game.Shows("SoldOutImg"), Is.False);
    }

    /// <summary>The first one has opened it, and he hasn't seen yet what it sells.</summary>
    [Test]
    public void ASecondEnterBuysNothing()
    {
        Open(100);
        m_game.StepUntil(() => m_game.Shows("Hand"));
        m_game.Press(Key.Enter);
        m_game.StepUntil(static () => UIHandler.I!.IsMenuEnabled(typeof(UIStandPage)));
        m_game.Step(6);
        m_game.Press(Key.Enter);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(100));
    }

    [Test]
    public void WhoCantPayIsToldAndLeaves()
    {
        Open(59);
        m_game.StepUntil(() => m_game.Shows("Hand"));
        m_game.Click("Machine");
        m_game.Click("ButtonWeapon");
        m_game.StepUntil(() => m_game.Sees("COINS_LIMIT"));
        Assert.That(Level.m_player.HaveActivedWeapon(), Is.False);
        m_game.Step(60);
        m_game.Press(Key.Escape);
        m_game.Step(60);
        Assert.That((m_game.Sees("COINS_LIMIT"), Stand.GetState()), Is.EqualTo((false, PlatformShop.State.Showing)), "one press closes one page");
        m_game.Press(Key.Escape);
        m_game.StepUntil(() => !Stand.IsOpen());
        Assert.That((UserStorageHandler.Instance.GetCoins(), Stand.CanOpen()), Is.EqualTo((59, true)));
    }

    /// <summary>A film stops the level by itself, and its end wakes it: the open shop must not be forgotten.</summary>
    [Test]
    public void AFilmPaysForAHeartOnce()
    {
        Open(0);
        AdvertTests.Network films = new() { Starts = true };
        KVOAdsHandler.Instance.AddNetwork(films);
        Level.m_player.m_skelHanlder.m_health.m_fCurrValue = 20f;
        m_game.StepUntil(() => m_game.Shows("Hand"));
        m_game.Click("Machine");
        m_game.Click("ButtonHeart");
        films.End(false);
        m_game.Step(10);
        Assert.That((Level.m_player.m_skelHanlder.m_health.m_fCurrValue, Level.m_paused), Is.EqualTo((20f, true)), "closed early: nothing is paid");
        m_game.Click("ButtonHeart");
        films.End(true);
        m_game.Step(10);
        Assert.Multiple(() =>
        {
            Assert.That(Level.m_player.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(100f));
            Assert.That(m_game.Shows("HeartItem"), Is.False);
            Assert.That((Stand.IsOpen(), Level.m_paused), Is.EqualTo((true, true)), "a weapon is left");
        });
    }

    /// <summary>The hero stands beside it.</summary>
    private void Open(uint coins)
    {
        m_game = HeadlessGame.OpenRoom("<Shop at=\"12,0\"/><ShortcutVirus at=\"30,0\"><EnemyOverrideSettings DONT_MOVE=\"true\"/></ShortcutVirus>", save => save.AddCoins(coins, true));
        m_game.Step(120);
    }
}
