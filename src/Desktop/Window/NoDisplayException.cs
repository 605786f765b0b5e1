namespace Halvanes.Desktop;

/// <summary>The window library would go on unseen.</summary>
internal sealed class NoDisplayException() : Exception("There is no display to show the game on.");
