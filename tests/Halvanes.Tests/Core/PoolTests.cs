namespace Halvanes.Tests;

public sealed class PoolTests
{
    private DirectoryInfo m_folder = null!;
    private HeadlessGame m_game = null!;

    [SetUp]
    public void OpenGame()
    {
        m_folder = Directory.CreateTempSubdirectory("halvanes");
        m_game = new HeadlessGame(GameSetup.Create() with { ContentFolder = m_folder.FullName });
        Write("PCoin", "<Object><BoxCollider/></Object>");
        Write("PCoinBoss", "<PCoin/>");
        Write("Pools", """
            <Object>
              <CategoryPool prefabs="PCoin PCoinBoss" count="2" step="3"/>
              <PoolManager><TypePool name="all"><PrefabParticles prefab="PCoin" total="1"/></TypePool></PoolManager>
            </Object>
            """);
    }

    [TearDown]
    public void CloseGame()
    {
        m_game.Dispose();
        m_folder.Delete(true);
    }

    [TestCase(5, 8)]
    [TestCase(0, 4)]
    public void APoolGrowsWhenAllAreBusy(int step, int size)
    {
        ObjectPool pool = MakePool(3);
        pool.m_step = step;
        SceneObject first = Take(pool);
        Take(pool);
        Take(pool);
        SceneObject fourth = Take(pool);
        Assert.That((pool.m_count, pool.Object.Children.Count), Is.EqualTo((size, size)));
        Assert.That(pool.Object.Children[3], Is.SameAs(fourth));

        first.SetActive(false);
        Assert.That(pool.Get(), Is.SameAs(first), "who is switched off is free");
        first.SetActive(true);
        pool.m_visual = true;
        while (pool.Get() is { IsOn: false } free) free.SetActive(true);
        Assert.That(pool.Get(), Is.SameAs(first), "nobody minds one effect less");
        Assert.That(pool.m_count, Is.EqualTo(size));
    }

    [Test]
    public void APoolThatGivesAwayKeepsNoMoreThanItHolds()
    {
        ObjectPool pool = MakePool(1);
        pool.m_autoReturn = false;
        SceneObject own = pool.Get();
        Assert.That(pool.Get(), Is.Not.SameAs(own));
        pool.ResetPool(1);
        pool.Return(own);
        Assert.That(own.Exists(), Is.False);
    }

    [Test]
    public void PoolsAreFoundByTheirTemplatesName()
    {
        SceneObject pools = m_game.World.Content.Template("Pools")!.Create();
        CategoryPool coins = pools.Get<CategoryPool>()!;
        Assert.That(coins.Get("PCoinBoss")!.Name, Is.EqualTo("PCoinBoss"));
        Assert.That(coins.Get("PCoin")!.IsOn, Is.False);

        SceneObject first = PoolManager.Instance!.GetFreeObject("PCoin", new(1f, 2f, 0f), true)!;
        SceneObject second = PoolManager.Instance.GetFreeObject("PCoin", new(3f, 4f, 0f), true)!;
        Assert.That((first.Position.X, second.Position.X, PoolManager.Instance.GetCount("PCoin")), Is.EqualTo((1f, 3f, 2)));

        Assert.That(coins.Get("PNothing"), Is.Null);
        Assert.That(PoolManager.Instance.GetFreeObject("Nothing"), Is.Null);
        Assert.That(m_game.Problems, Has.Count.EqualTo(2));
    }

    private ObjectPool MakePool(int count) => ObjectPool.CreatePool(m_game.World.Content.Template("PCoin")!, count, null);

    private static SceneObject Take(ObjectPool pool)
    {
        SceneObject taken = pool.Get();
        taken.SetActive(true);
        return taken;
    }

    private void Write(string name, string text)
    {
        string folder = Path.Combine(m_folder.FullName, "objects");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, name + ".xml"), text);
    }
}
