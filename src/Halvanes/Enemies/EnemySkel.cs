namespace Halvanes;

/// <summary>The half of an enemy that is seen and strikes.</summary>
public partial class EnemySkel : Entity
{
    public EnemyCfg m_desc = null!;

    public EnemyCfg GetDesc() => m_desc;
}
