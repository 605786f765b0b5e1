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
}
