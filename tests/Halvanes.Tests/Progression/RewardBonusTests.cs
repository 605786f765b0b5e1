namespace Halvanes.Tests;

/// <summary>The coins of a run on the win page.</summary>
public sealed class RewardBonusTests
{
    [TestCase(50, false)]
    [TestCase(125, true)]
    public void OnlyMoreThanAFewCoinsAreCounted(int coins, bool shown)
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("<Object name='Scene'><GameLoader/><UIWinPage/></Object>");
        UIWinPage page = game.World.Find("Scene")!.GetBelow<UIWinPage>()!;
        page.m_rewarBonus!.SetCoinReward(coins);
        page.Enable(true);
        game.StepUntil(() => game.Shows("RewardBonus") || game.Shows("CountScore"));
        Assert.That(game.Shows("RewardBonus"), Is.EqualTo(shown));
        if (!shown) return;

        game.StepUntil(() => game.Sees("MENU_VIDEO_ADS_RECIVE_BONUS"));
        Assert.That(game.Sees("125"));
        game.Click("DoubleCoinButton");
        game.StepUntil(() => game.Sees("NO_VIDEO_ADS_DES"));
        game.Click("SecondaryButton");
        game.Click("NextButton");
        game.StepUntil(() => game.Shows("CountScore"));
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.Zero, "they were the player's already");
    }
}
