namespace Halvanes;

/// <summary>Marks where hero and enemy stand when a combo begins.</summary>
public sealed class UIComboPreviewPlatform : Component
{
    public SceneObject m_playerMarker = null!, m_enemyMarker = null!;
}
