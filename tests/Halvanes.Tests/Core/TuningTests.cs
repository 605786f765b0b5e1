namespace Halvanes.Tests;

public sealed class TuningTests
{
    [TestCase(0f, 30f)]
    [TestCase(1f, 32f, Description = "32.5 goes to the even neighbour")]
    [TestCase(3f, 38f, Description = "37.5, too")]
    [TestCase(9f, 40f)]
    public void AWeaponsShotsGrowInALine(float level, float shots) =>
        Assert.That(new SkillSettings { m_minValue = 30f, m_maxValue = 40f, m_maxLevel = 4f }.GetValue(level), Is.EqualTo(shots));

    [TestCase(0.9f, 10f)]
    [TestCase(2.9f, 14.4f)]
    public void OrByAShareForEachWholeLevel(float level, float value) =>
        Assert.That(new SkillSettings { m_minValue = 10f, m_stepValue = 0.2f, m_useStep = true }.GetValue(level), Is.EqualTo(value).Within(0.001f));

    [TestCase(-1f, 60)]
    [TestCase(1f, 420)]
    [TestCase(5f, 780)]
    public void PricesStopRisingAtTheTopLevel(float level, int price) =>
        Assert.That(new SkillSettings { m_priceBase = 60.9f, m_priceStep = 360f, m_maxLevel = 2f }.GetPrice(level), Is.EqualTo(price));

    [Test]
    public void ACombosDamageGrowsWithLevelChainAndHat()
    {
        using HeadlessGame game = new();
        SkillSettings combo = new() { m_minValue = 8f, m_stepValue = 4f, m_comboStep = 2f, m_maxLevel = 2f };
        Assert.That((combo.GetComboValue(-1f, -1), combo.GetComboValue(9f, 2)), Is.EqualTo((8f, 20f)));
        CharacterResource.CurrHat = new HatItemCfg { m_baseDamagePercentage = 20f };
        Assert.That(combo.GetComboValue(0f, 0), Is.EqualTo(10f));
    }

    [Test]
    public void AHatHelpsOnlyWhatItIsMadeFor()
    {
        HatItemCfg hat = new() { m_coinChancePercentage = 0.2f, m_weapon = PlayerManager.Weapon.Disc, m_weaponPercentage = 25f };
        Assert.That(hat.GetCoinChance(0.5f), Is.EqualTo(0.6f).Within(0.0001f));
        Assert.That(hat.GetWeaponAmount(10f, PlayerManager.Weapon.Disc), Is.EqualTo(12f));
        Assert.That(hat.GetWeaponAmount(10f, PlayerManager.Weapon.Rocket), Is.EqualTo(10f));
    }

    [TestCase(0, true, 7)]
    [TestCase(2, false, 7)]
    public void AGunsDamageIsCutToAWholeNumber(int level, bool power, int damage) =>
        Assert.That(new GunDesc { m_stepDamage = 0.2f }.GetDamage(level, power), Is.EqualTo(damage));

    /// <summary>The tables of content/tuning, as the game reads them.</summary>
    [Test]
    public void AllThatCanBeBoughtIsThere()
    {
        using HeadlessGame game = new();
        game.World.Content.Template("GameCfg")!.Create();
        GameCfg cfg = GameCfg.I!;
        for (int i = 0; i < (int)PlayerManager.Weapon.Count; i++) Assert.That(cfg.WeaponSettings(i).GetValue(3f), Is.GreaterThan(cfg.WeaponSettings(i).GetValue(0f)), "more shots for more coins");
        foreach (string bullet in PlayerManager.l_szBulletNames) Assert.That(cfg.GetGunByName(bullet)?.m_icon, Is.Not.Null, bullet);
        for (int i = 0; i < (int)PlayerManager.Weapon.Count; i++) Assert.That(cfg.m_shopCfgs.GetWS((PlayerManager.Weapon)i).m_sprite, Is.Not.Null);
        Assert.That((cfg.m_shopCfgs.GetHatPrice(11), cfg.m_shopCfgs.GetHatPrice(12)), Is.EqualTo((2500, 1500)));
        Assert.That(cfg.m_shopCfgs.m_boosterItems, Has.Length.EqualTo((int)PlayerManager.Booster.Count));

        for (int hat = 0; hat < 12; hat++) Assert.That(CharacterResources.I!.GetCurrResource().GetDesc(hat), Is.Not.Empty.And.Not.Contains("{"));
        Assert.That(CharacterResources.I!.GetCurrResource().GetHatIcon(99), Is.Null);
    }

    /// <summary>The map's prompts go by the prices: first the ground combo, then the high kick.</summary>
    [Test]
    public void TheFirstThingsToBuyAreTheOnesTheMapPointsAt()
    {
        using HeadlessGame game = new();
        game.World.Content.Template("GameCfg")!.Create();
        UIMapOverlayPage page = game.World.Create("overlay").Add<UIMapOverlayPage>();
        Assert.That((GameCfg.CanUpgradePlayer(), GameCfg.CanForceUpgrade(), GameCfg.CanForceUnlock()), Is.EqualTo((false, false, false)));
        UserStorageHandler.Instance.AddCoins(150, false);
        Assert.That((GameCfg.CanForceUnlock(), page.m_indexForcus), Is.EqualTo((true, (int)ComboEnum.COMBO_HIGH_KICK)));
        UserStorageHandler.Instance.AddCoins(270, false);
        Assert.That((GameCfg.CanForceUpgrade(), page.m_indexForcus), Is.EqualTo((true, (int)ComboEnum.COMBO_H_HE_F)));
    }
}
