namespace Halvanes;

/// <summary>Fetches and shows the house's films for one network. A unit is the name of a film's document.</summary>
public sealed class AdsClient
{
    /// <summary>What becomes of a film, in this order.</summary>
    public enum Step { Loaded, FailedToLoad, Opened, Started, Rewarded, Closed }

    private static readonly PerWorld<int> s_turn = new();    // films of a document take turns

    private readonly Dictionary<string, Film[]?> m_films = [];    // null: they are on their way

    public event Action<string, Step>? Told;

    public bool IsReady(string unit) => m_films.GetValueOrDefault(unit) is not null;

    /// <summary>One at a time: what is there or on its way stays.</summary>
    public void Load(string unit)
    {
        if (unit.Length == 0 || ServiceSettings.Storage is not { } storage || !m_films.TryAdd(unit, null)) return;
        ServiceClient.Download(new Uri(storage, $"ads/{Uri.EscapeDataString(unit)}.json"), answer =>
        {
            if (answer.IsGood && Film.Read(answer) is { Length: > 0 } films) m_films[unit] = films;
            else m_films.Remove(unit);
            Told?.Invoke(unit, IsReady(unit) ? Step.Loaded : Step.FailedToLoad);
        });
    }

    /// <param name="pays">Whether something is promised for its end.</param>
    /// <returns>Whether it runs.</returns>
    public bool Show(string unit, bool pays)
    {
        if (m_films.GetValueOrDefault(unit) is not { } films) return false;
        Film film = films[s_turn.Value++ % films.Length];
        if (!UIFilmPage.Show(film, pays, step => Told?.Invoke(unit, step))) return false;
        m_films.Remove(unit);
        return true;
    }
}
