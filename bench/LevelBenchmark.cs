using System.Text;
using System.Xml;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>A level of 3,000 lines becomes a template. Beside it, somebody only looks at its XML.</summary>
[MemoryDiagnoser]
public class LevelBenchmark
{
    private const int LINES = 3000;

    private DirectoryInfo m_content = null!;
    private HeadlessGame m_game = null!;
    private Setup m_setup = null!;
    private string m_file = "";

    [GlobalSetup]
    public void WriteLevel()
    {
        StringBuilder text = new("<Object>\n");
        for (int i = 2; i < LINES; i++)
        {
            text.Append($"""<Object name="Crate{i}" at="{i * 0.5f},{i % 7}" layer="Ground"><BoxCollider size="1,{i % 3 + 1}" offset="0,0.5"/></Object>""").Append('\n');
        }
        m_content = Directory.CreateTempSubdirectory("level");
        m_file = Path.Combine(m_content.CreateSubdirectory("levels").FullName, "Long.xml");
        File.WriteAllText(m_file, text.Append("</Object>").ToString());
        m_setup = GameSetup.Create() with { ContentFolder = m_content.FullName };
        m_game = new HeadlessGame();
    }

    [GlobalCleanup]
    public void DeleteLevel()
    {
        m_game.Dispose();
        m_content.Delete(true);
    }

    /// <summary>In a new world, because content keeps what it has read.</summary>
    [Benchmark]
    public Template Read()
    {
        using World world = new(m_setup, m_game);
        return world.Content.Template("levels/Long") ?? throw new InvalidDataException(m_game.Problems[0]);
    }

    [Benchmark(Baseline = true)]
    public int Look()
    {
        int values = 0;
        using XmlReader reader = XmlReader.Create(m_file);
        while (reader.Read())
        {
            while (reader.MoveToNextAttribute()) values += reader.Value.Length;
        }
        return values;
    }

    internal static double RatioToLook()
    {
        LevelBenchmark level = new();
        level.WriteLevel();
        double ratio = Budget.Ratio(() => level.Read(), () => level.Look());
        level.DeleteLevel();
        return ratio;
    }
}
