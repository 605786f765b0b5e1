namespace Halvanes.Baker;

/// <summary>A mistake in a text file, told with its place.</summary>
internal sealed class TextError(string message) : Exception(message);
