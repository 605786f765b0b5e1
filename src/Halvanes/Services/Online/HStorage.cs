using System.Text;

namespace Halvanes;

/// <summary>Fetches documents that anybody may read.</summary>
public sealed class HStorage
{
    private static readonly PerWorld<HStorage> _instance = new(() => new HStorage());

    private int m_waiting;    // downloads on their way

    public static HStorage Instance => _instance.Value;

    public bool m_busy => m_waiting > 0;

    /// <param name="then">Gets its text. Null: it is not there, or nobody answers.</param>
    public void Download(string fileName, Action<string?> then)
    {
        m_waiting++;
        ServiceClient.Download(ServiceSettings.Storage is { } storage ? new Uri(storage, fileName) : null, answer =>
        {
            m_waiting--;
            then(answer.IsGood ? Encoding.UTF8.GetString(answer.Bytes) : null);
        });
    }
}
