using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The bot plays the game as it is. Where it gets stuck, a player does.</summary>
public class PlayThroughTests
{
    [TestCase("0-0")]
    [TestCase("1-1")]
    [TestCase("1-2")]
    [TestCase("1-3")]
    public void ALevelCanBeWon(string level)
    {
        using HeadlessGame game = HeadlessGame.OpenLevel(level);
        Bot bot = new(game);
        float farthest = 0f; int kills = 0; int last = 0, worstBatches = 0; float worst = 0f, worstX = 0f;
        for (int step = 0; step < 60 * 400; step++)
        {
            bot.Step();
            Level run = Level.I!;
            Vector3 p = run.m_player.Object.Position;
            if (p.X > farthest + 0.5f || run.m_stats.m_amountEnemiesKill != kills)
            {
                if ((int)(p.X / 20f) != (int)(farthest / 20f) || run.m_stats.m_amountEnemiesKill != kills)
                    Log($"{level} {step / 60f:0.0}s x {p.X:0.0} y {p.Y:0.0} kills {run.m_stats.m_amountEnemiesKill} health {run.m_player.m_skelHanlder.m_health.m_fCurrValue}");
                farthest = MathF.Max(p.X, farthest); kills = run.m_stats.m_amountEnemiesKill; last = step;
            }
            if (level == "1-3" && step > 2480 && step % 6 == 0) Log($"{step} {p.X:0.00} {p.Y:0.00} {bot.Note} foes {string.Join(" ", run.m_activeList.ConvertAll(e => $"{e.Object.Position.X:0.0},{e.Object.Position.Y:0.0}"))}");
            if (step % 30 == 0) { DrawList list = game.World.Step(); step++; worstBatches = Math.Max(worstBatches, list.BatchCount); if (list.FindArea() is var area && area > worst) (worst, worstX) = (area, p.X); }
            if (step % 300 < 2) game.Picture().Save($"/tmp/bot/{level}-{step / 60:000}.png");
            if (run.m_uiWinPage?.IsEnabled() == true) { game.Step(240); game.Picture().Save($"/tmp/bot/{level}-win.png"); break; }
            if (step - last > 60 * 15 || run.m_player.IsDeath())
            {
                game.Picture().Save($"/tmp/bot/{level}-stuck.png");
                Assert.Fail($"{level}: {(run.m_player.IsDeath() ? "dead" : "stuck")} at {p}, {step / 60}s, area {worst} at {worstX}, batches {worstBatches}");
            }
        }
        Log($"{level} done, area {worst} at {worstX}, batches {worstBatches}");
    }

    private static void Log(string line) => File.AppendAllText("/tmp/bot/log", line + "\n");
}
