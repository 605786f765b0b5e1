namespace Halvanes.Tests;

/// <summary>The coins of a run on the win page.</summary>
public sealed class RewardBonusTests
{
    [TestCase(50, false, false)]
    [TestCase(125, true, false)]
    [TestCase(125, true, true)]
    public void OnlyMoreThanAFewCoinsAreCounted(int coins, bool shown, bool films)
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object name='Scene'><GameLoader/><UIWinPage/></Object>");
        UIWinPage page = game.World.Find("Scene")!.GetBelow<UIWinPage>()!;
        if (films) KVOAdsHandler.Instance.AddNetwork(new AdvertTests.Network());
        page.m_rewarBonus!.SetCoinReward(coins);
        page.Enable(true);
        game.StepUntil(() => game.Shows("RewardBonus") || game.Shows("CountScore"));
        Assert.That(game.Shows("RewardBonus"), Is.EqualTo(shown));
        if (!shown) return;

        game.StepUntil(() => game.Shows("NextButton"));
        Assert.That((game.Sees("125"), game.Sees("MENU_VIDEO_ADS_RECIVE_BONUS"), game.Shows("DoubleCoinButton")), Is.EqualTo((true, films, films)));
        if (films)
        {
            game.Click("DoubleCoinButton");
            game.StepUntil(() => game.Sees("NO_VIDEO_ADS_DES"));
            game.Click("SecondaryButton");
            game.Step(60);
        }
        game.Press(Key.Escape);
        game.StepUntil(() => game.Shows("CountScore"));
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero, "they were the player's already");
    }

    [Test]
    public void WhoeverIsInAHurryPressesEnter()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object name='Scene'><GameLoader/><UIWinPage/></Object>");
        UIWinPage page = game.World.Find("Scene")!.GetBelow<UIWinPage>()!;
        page.m_rewarBonus!.SetCoinReward(125);
        page.Enable(true);
        game.Step(50);
        foreach (string next in (string[])["CoinCount", "NextButton", "CountScore"])
        {
            game.Press(Key.Enter);
            float seconds = game.StepUntil(() => game.Shows(next));
            Assert.That(seconds, Is.LessThan(1.5f), next);
        }
    }
}
