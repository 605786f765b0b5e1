namespace Halvanes;

/// <summary>Routines that tell how they ended.</summary>
public static class CoroutineUtils
{
    /// <param name="done">Gets what went wrong, or null.</param>
    public static Routine StartThrowingCoroutine(Component owner, IEnumerator<Wait> enumerator, Action<Exception?> done) =>
        owner.StartRoutine(RunThrowingIterator(enumerator, done));

    public static IEnumerator<Wait> RunThrowingIterator(IEnumerator<Wait> enumerator, Action<Exception?> done)
    {
        using IEnumerator<Wait> steps = enumerator;
        Exception? problem = null;
        while (Advance(steps, ref problem)) yield return steps.Current;
        done(problem);
    }

    private static bool Advance(IEnumerator<Wait> steps, ref Exception? problem)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception thrown)
        {
            problem = thrown;
            return false;
        }
    }
}
