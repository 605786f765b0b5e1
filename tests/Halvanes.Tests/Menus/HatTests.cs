using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Hats are tried on, bought and worn.</summary>
public sealed class HatTests
{
    private static readonly string[] POSES =
        ["IdleLoop", "RunLoop", "AttackHead1", "PreSkill", "JumpLoop", "Damage", "Win", "AttackFoot1", "HighKickAttack", "SitLoop", "AttackHand1"];

    private static (int Coins, int Worn) State => (UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.GetCurrentHat());

    [Test]
    public void ABoughtHatStaysOn()
    {
        using HeadlessGame game = Open(300);
        game.Click("HatNodeButton2");
        Assert.That(State, Is.EqualTo((300, 0)), "tried on");
        game.Click("UpgradeButton");
        Assert.That(State, Is.EqualTo((0, 2)));
        game.Step();
        Assert.That(game.Shows("UpgradeButton"), Is.False, "there is nothing more to do with it");
        game.Click("HatNodeButton3");
        game.Click("UpgradeButton");
        game.StepUntil(() => game.Sees("COINS_LIMIT_DES"));
        game.Reopen();
        Assert.That(State, Is.EqualTo((0, 2)));
    }

    [Test]
    public void TheWayOutIsShortAndTriedOnHatsStayBehind()
    {
        using HeadlessGame game = Open(0);
        game.Click("HatNodeButton11");
        game.Step(30);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("MENU_MOVES"));
        game.Step(40);
        Assert.That(CharacterResource.CurrHat.m_baseDamagePercentage, Is.Zero);
        Assert.That(game.Find<UIUpgradePage>()!.m_skillUpgradeNameText.Text, Does.Contain($"{theLocalizer.GetText("DAMAGE")} 8 "), "nor on the page below");
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("MENU_PLAY"));
    }

    [Test]
    public void EachHeroHasHatsOfHisOwn()
    {
        using HeadlessGame game = Open(250);
        game.Click("HatNodeButton1");
        game.Click("UpgradeButton");
        game.Click("Button_Pre_Char");
        Assert.That((State.Worn, UserStorageHandler.Instance.GetPlayerData().m_currCharacter), Is.EqualTo((0, 3)), "from the first one to the last");
        game.Click("Button_Next_Char");
        Assert.That(State.Worn, Is.EqualTo(1));
    }

    [Test]
    public void TheHeroOnTheMapWearsHisNewHat()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            MapTests.AsKnown(store);
            store.AddCoins(250, true);
        });
        foreach (string button in (string[])["PlayerUpgradeButton", "SkinButton", "HatNodeButton1", "UpgradeButton", "BackButton", "BackButton"])
        {
            game.Click(button);
            game.Step(40);
        }
        Assert.That(MapHandler.I!.m_avata.m_heroes.m_vuzSkel!.m_hatSkin!.m_renderer!.Sprite, Is.EqualTo(CharacterResources.I!.GetCurrResource().GetHatIcon(1)));
    }

    /// <summary>Every hat on every hero, in all kinds of poses.</summary>
    [Test]
    public void HatsSitWell()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object><GameLoader/><Object name=\"Page\" fill=\"Both\"><Canvas/><Picture sprite=\"ui/white\" colour=\"#8fd0c0\"/></Object></Object>");
        SceneObject page = game.World.Find("Page")!;
        for (int i = 0; i < 44; i++)
        {
            (int hero, int hat) = (i / 11, i % 11 + 1);
            SceneObject figure = game.World.Content.Template("MenuHero")!.Create(page);
            figure.LocalPosition = new Vector3(-510f + i % 11 * 99f, 165f - hero * 155f, 0f);
            figure.LocalScale = new Vector2(0.74f);
            figure.Get<Puppet>()!.Skin = new[] { "vuz", "girl", "bch", "btg" }[hero];
            figure.Get<BTCUISkel>()!.Rest(POSES[(hat + hero * 3) % POSES.Length]);
            figure.Get<BTCUISkel>()!.UpdateHat(hat);
        }
        game.Step(8);
        Assert.That(game.Picture().DifferenceTo("hats"), Is.Null);
    }

    private static HeadlessGame Open(uint coins)
    {
        HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.AsKnown(store);
            store.GetPlayerData().m_uCoins = coins;
        });
        game.Click("PlayerUpgradeButton");
        game.Step(40);
        game.Click("SkinButton");
        game.Step(40);
        return game;
    }
}
