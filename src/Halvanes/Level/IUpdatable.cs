namespace Halvanes;

/// <summary>Furniture that moves only while its level does.</summary>
public interface IUpdatable
{
    void OnUpdate();
}
