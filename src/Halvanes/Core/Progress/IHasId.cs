namespace Halvanes;

/// <summary>A record of the save tree that is found by its number.</summary>
internal interface IHasId
{
    int Id { get; set; }
}
