namespace Halvanes;

/// <summary>A thing that the hero picks up by touching it.</summary>
public partial class Pickup : Component
{
    public enum TYPE
    {
        Live = 0,
        Coin = 1,
        SilverCoin = 2,
        GoldCoin = 3,
        CoinBag = 4,
        Box = 5,
        StopTimer = 6,
        Shield = 7,
        MachineGun = 8,
        Rocket = 9,
        Disc = 10,
        Pickaxe = 11,
        MatrixBomb = 12,
        VideoAdsBox = 13,
        MinerHelper = 14,
        Diamond = 15,
        Tovra = 16,
        Count = 17,
    }

    private const float RIPE = 0.35f;    // seconds until it can be taken: one sees it first
    private const float COMING = 12f;    // units per second, of a coin that the hero could not fetch
    private const float UNDER = 0.2f;    // units below it in which its floor lies

    private static readonly TYPE[] WEAPONS = [TYPE.MachineGun, TYPE.Rocket, TYPE.Disc, TYPE.Pickaxe, TYPE.MatrixBomb];
    private static readonly string[] POOL_NAMES = Array.ConvertAll(Enum.GetNames<TYPE>(), name => "P" + name);

    public TYPE m_type;
    public float m_gravity = -200f;       // units per second, each second
    public bool m_isTutorial;             // comes back while the hero has no weapon
    public bool m_scecetItem;             // can't be seen
    public float m_eachTimeCheck = 1f;    // seconds between two looks whether it is needed again
    public int m_trapMask;                // whoever goes there is hurt

    public int m_originPlatform;          // whose segment placed it
    public PickupController2D m_controller = null!;
    public readonly BoxHelper m_boxHelper = new();

    private readonly List<BoxCollider> m_found = [];
    private Vector2 m_velocity;
    private Vector3 m_posOld;
    private float m_timer, m_countTime;
    private bool m_spawnFromBox, m_isHide, m_isLost;

    public bool IsCoin => m_type is >= TYPE.Coin and <= TYPE.CoinBag;

    /// <summary>Box and mover, also before the object was ever active.</summary>
    private PickupController2D Mover => m_controller ??= Object.Get<PickupController2D>()!;

    protected override void OnCreated()
    {
        if (m_scecetItem) Show(false);
    }

    protected override void OnActivated()
    {
        if (m_isTutorial) m_posOld = Object.Position;
    }

    protected override void OnFirstFrame() => UpdateBox();

    public static string GetPPoolName(TYPE t) => POOL_NAMES[(int)t];
    public static TYPE GetRandomWeapon() => WEAPONS[World.Current.Dice.Int(0, WEAPONS.Length)];

    public static void GetWeaponList(List<TYPE> list)
    {
        list.Clear();
        list.AddRange(WEAPONS);
    }

    public static PlayerManager.Weapon GetWeaponFromPType(TYPE t) => Array.IndexOf(WEAPONS, t) is >= 0 and int weapon ? (PlayerManager.Weapon)weapon : PlayerManager.Weapon.Count;
    public static TYPE GetPTypeFromWeapon(PlayerManager.Weapon w) => (int)w < WEAPONS.Length ? WEAPONS[(int)w] : TYPE.Count;

    /// <summary>A segment shows it. Coins stay where they were laid.</summary>
    public void OnSpawn()
    {
        Object.SetActive(true);
        UpdateBox();
        m_timer = 0f;
        EnableMover(m_spawnFromBox || !IsCoin);
    }

    /// <summary>It jumps out in the middle of the game: it falls, also as a coin.</summary>
    public void SpawnIngame()
    {
        m_spawnFromBox = true;
        m_isLost = false;
        OnSpawn();
    }

    public void SetPosition(Vector3 pos) => Object.Position = pos;
    public void CalVelocity(float velX, float velY) => m_velocity = new Vector2(velX, velY);
    public bool CanEat() => m_timer >= RIPE && !m_isHide;
    public bool IsHealthPickup() => m_type == TYPE.Live;

    public void OnUpdate()
    {
        m_timer += Delta;
        if (Mover.Enabled && (m_spawnFromBox || !IsCoin)) Fall();
        if (m_isLost && Player.I is { } hero && !hero.IsDeath()) Object.Position += KVO.Math.StepToDesiredVector3(Object.Position, hero.m_centerPos.Position, COMING * Delta);
        if (!m_isHide) return;
        m_countTime -= Delta;
        if (m_countTime >= 0f) return;
        m_countTime = m_eachTimeCheck;
        if (Player.I?.HaveActivedWeapon() == false) ShowPickup();
    }

    public void HidePickup()
    {
        m_isHide = true;
        m_countTime = m_eachTimeCheck;
        EnableMover(false);
        Show(false);
    }

    public void ShowPickup()
    {
        m_isHide = false;
        EnableMover(true);
        Object.Position = m_posOld;
        Show(true);
    }

    public void DisableController() => EnableMover(false);

    private void Fall()
    {
        m_velocity.Y += m_gravity * Delta;
        StopAtWalls();
        Mover.Move(m_velocity * Delta);
        StopAtWalls();
        if (!Mover.m_collisionInfo.below) return;
        m_isLost = m_spawnFromBox && IsCoin && (Level.I?.IsWinBoss() == true || IsOutOfReach());
        m_spawnFromBox = false;
        EnableMover(false);
    }

    /// <summary>Among thorns, within the earth, or on a floor that travels on without it.</summary>
    private bool IsOutOfReach()
    {
        Bounds place = m_boxHelper.GetBounds();
        Vector2 middle = (place.Min + place.Max) / 2f;
        m_found.Clear();
        World.Physics.Touching(new Bounds(place.Min - new Vector2(0f, UNDER), place.Max), m_trapMask | Mover.m_collisionMask, m_found);
        foreach (BoxCollider box in m_found)
            if (box.Object.Get<Trap>() is not null || box.Object.Get<PlatformController>() is not null || box.Bounds.Contains(middle)) return true;
        return false;
    }

    private void StopAtWalls()
    {
        if (Mover.m_collisionInfo is { left: false, right: false, above: false, below: false }) return;
        m_velocity = default;
    }

    private void UpdateBox() => m_boxHelper.GetInfoFromBoxCollider2D(Object.Get<BoxCollider>()!);

    private void EnableMover(bool on)
    {
        Mover.Enabled = on;
        Object.Get<BoxCollider>()!.Enabled = on;
        if (on) Mover.m_collisionInfo.ResetBoxController();
    }

    private void Show(bool on)
    {
        foreach (SceneObject child in Object.Children) child.SetActive(on);
        if (Object.Get<Picture>() is { } picture) picture.Enabled = on;
    }
}
