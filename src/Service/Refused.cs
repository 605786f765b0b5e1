namespace Halvanes.Service;

/// <summary>Ends a request with a word that the game understands.</summary>
internal sealed class Refused(int status, string code) : Exception(code)
{
    public int Status => status;

    public static Refused Unknown => new(StatusCodes.Status401Unauthorized, "NOT_LOGGED_IN");
}
