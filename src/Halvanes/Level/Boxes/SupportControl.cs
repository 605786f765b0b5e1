namespace Halvanes;

/// <summary>Says how a box chooses its support.</summary>
public class SupportControl : Component
{
    public SupportInitType m_supportInitType;
}
