using System.Numerics;

namespace Halvanes.Tests;

public sealed class SteadyStepTests
{
    /// <summary>Does what enemies and bullets do all the time.</summary>
    private sealed class Crawler : Component
    {
        private readonly List<BoxCollider> m_touched = [];
        private BoxCollider m_box = null!;
        private SceneObject m_bullet = null!;
        private float m_way = 0.02f;

        public int Hits { get; private set; }

        protected override void OnFirstFrame()
        {
            m_box = Object.Get<BoxCollider>()!;
            m_bullet = World.Create("bullet", Object);
            m_bullet.Add<BoxCollider>();
            m_bullet.Add<Picture>().Sprite = World.Content.Sprite("hero/vuz-head");
            StartRoutine(Turn());
            Every(0.2f, Shoot);
        }

        protected override void OnFrame()
        {
            Object.Move(new Vector2(m_way, 0f));
            Nearby near = World.Physics.Near(m_box.Bounds.Grown(2f), -1, m_box);
            if (near.Ray(m_box.Bounds.Center, -Vector2.UnitY, 2f, out RayHit _)) Hits++;
            m_touched.Clear();
            World.Physics.Touching(m_box.Bounds, -1, m_touched);
        }

        private void Shoot() => m_bullet.SetActive(!m_bullet.IsOn);

        private IEnumerator<Wait> Turn()
        {
            while (true)
            {
                yield return Wait.Seconds(0.5f);
                m_way = -m_way;
            }
        }
    }

    [Test]
    public void ItMakesNoGarbage()
    {
        using HeadlessGame game = new();
        game.World.Create("camera").Add<Camera>().Object.Position = new Vector3(0f, 0f, -10f);
        game.World.Create("ground").Add<BoxCollider>().Size = new Vector2(100f, 1f);
        for (int i = 0; i < 60; i++)
        {
            SceneObject crawler = game.World.Create("crawler");
            crawler.Position = new Vector3(i * 0.3f - 9f, 1f, 0f);
            crawler.Add<BoxCollider>();
            crawler.Add<Crawler>();
        }
        game.Step(120);    // its lists grow
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Step(600);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
        Assert.That(game.Find<Crawler>()!.Hits, Is.EqualTo(720));
    }
}
