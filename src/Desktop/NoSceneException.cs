namespace Halvanes.Desktop;

/// <summary>Nobody should wait before a black window for a scene that was misspelt.</summary>
internal sealed class NoSceneException(string name) : Exception($"There is no scene \"{name}\", or it has faults.");
