namespace Halvanes;

/// <summary>A press: it falls, bounces, rises. It hurts whoever is under it, and carries whoever stands on its back. A MoveFollowWaypoints beside it moves it.</summary>
public class MassTrap : Trap
{
    private const int RAYS = 4;
    private const float WARN_TIME = 0.5f;    // seconds before it falls
    private const float REACH = 0.3f;        // units below its face

    public SceneObject m_raycastTransform = null!;    // the left end of its face
    public float m_raySpacing = 0.6f;
    public int m_passengerMask;                       // whom its rays meet
    public bool m_isDamageEnemy;
    public SceneObject? m_rod;                        // as long as it needs, up to m_top
    public float m_top = 9f;                          // units over its lowest point

    private MoveFollowWaypoints m_path = null!;
    private Puppet? m_puppet;
    private string m_clip = "";

    protected override bool IsFelt => false;

    public override void OnAwake()
    {
        base.OnAwake();
        m_path = Object.Get<MoveFollowWaypoints>()!;
        m_puppet = Object.GetBelow<Puppet>();
    }

    protected override void OnFrame()
    {
        if (m_path.IsFalling && m_puppet?.IsSeen != false) RaycastTrap();    // out of view it only keeps its time
        ShowRod();
        string clip = !m_path.IsFalling ? m_path.IsMoving ? "Rise" : "IdleLoop"
            : !m_path.IsMoving ? m_path.TimeToMove <= WARN_TIME ? "Warn" : "IdleLoop"
            : m_path.HasLanded ? "Stamp" : "IdleLoop";
        if (clip == m_clip) return;
        m_clip = clip;
        m_puppet?.Play(clip, clip == "IdleLoop");
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_massDamage ?? 0;

    /// <summary>Whoever is hit flies out from under its middle.</summary>
    public void RaycastTrap()
    {
        for (int i = 0; i < RAYS; i++)
        {
            Vector3 from = m_raycastTransform.Position + new Vector3(m_raySpacing * i, 0f, 0f);
            if (!World.Physics.Ray(new Vector2(from.X, from.Y), -Vector2.UnitY, REACH, m_passengerMask, out RayHit hit)) continue;
            if (hit.Box.Object.Get<Player>() is { } hero)
            {
                if (!hero.IsInvisibleTimer()) hero.TakeDamage(GetDamage(), new Vector3(i < RAYS / 2 ? -1f : 1f, 0f, 1f), PlayerSkel.DamageType.Normal, false, true);
            }
            else if (m_isDamageEnemy && hit.Box.Object.Get<Enemy>() is { } enemy)
            {
                enemy.SetDead();
            }
        }
    }

    private void ShowRod()
    {
        if (m_rod?.Get<Area>() is { } rod) rod.Size = new Vector2(rod.Size.X, m_top + m_info.m_originPos.Y - Object.Position.Y);
    }
}
