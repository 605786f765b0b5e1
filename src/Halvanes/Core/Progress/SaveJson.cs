using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>Turns the save tree into text and back, without reflection.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(SaveData))]
internal sealed partial class SaveJson : JsonSerializerContext;
