namespace Halvanes;

/// <summary>A booster on the level card. One can be taken along; owned ones are free.</summary>
public sealed class UIBoosterItem : Component
{
    private const float LIFT = 25f;             // canvas units: the chosen one stands higher
    private const float LIFT_SHARE = 0.35f;     // of the rest of the way, each step
    private const float MOST_LIFT = 100f;
    private const float HOP_EVERY = 2f, HOP_TIME = 0.25f;    // seconds
    private const float HOP_SCALE = 1.2f;

    private static readonly Colour TOO_DEAR = new(0xff, 0x8a, 0x6a);    // on the dark

    private static readonly PerWorld<UIBoosterItem?> s_selectedItem = new();

    public PlayerManager.Booster m_type = PlayerManager.Booster.Invalid;
    public Picture m_icon = null!;
    public SceneObject m_tickObj = null!, m_glow = null!;
    public SceneObject m_freeImage = null!;     // instead of the price
    public Label m_priceText = null!, m_numberText = null!;
    public SceneObject m_lock = null!;          // boosters are still unknown

    private BoosterItemCfg m_cfg = new();
    private Area m_rectTM = null!;
    private Vector2 m_orgPos;
    private Colour m_priceColour;
    private Call? m_hops;

    /// <summary>The chosen one. Its price can still be had back.</summary>
    public static UIBoosterItem? m_selectedItem { get => s_selectedItem.Value; set => s_selectedItem.Value = value; }

    protected override void OnCreated()
    {
        m_rectTM = Object.Get<Area>()!;
        m_orgPos = m_rectTM.At;
        m_priceColour = m_priceText.Colour;
    }

    protected override void OnActivated()
    {
        if (!GameCfg.I.Exists() || m_type == PlayerManager.Booster.Invalid) return;
        m_cfg = GameCfg.I.m_shopCfgs.m_boosterItems[(int)m_type];
        m_icon.Sprite = m_cfg.m_icon;
        m_priceText.Text = theLocalizer.Format("MENU_PRICE_TEXT", m_cfg.m_price);
        int owned = UserStorageHandler.Instance.GetPlayerData().m_boosters[(int)m_type];
        m_numberText.Text = $"{owned}";
        m_numberText.Object.Parent!.SetActive(owned > 0);
        m_freeImage.SetActive(owned > 0);
        m_priceText.Object.SetActive(owned <= 0);
        SetTick(m_type == PlayerManager.GetActivedBooster());
        m_hops = owned > 0 ? Every(HOP_EVERY, ArletNumberFree) : null;
    }

    protected override void OnFrame()
    {
        m_tickObj.SetActive(IsSelected());
        m_lock.SetActive(UserStorageHandler.Instance.GetPlayerData().m_showBooster);
        m_priceText.Colour = IsSelected() || UserStorageHandler.Instance.CanBuyByCoins(GetPrice()) ? m_priceColour : TOO_DEAR;
        float goal = m_orgPos.Y + (IsSelected() ? LIFT : 0f);
        m_rectTM.At = new Vector2(m_rectTM.At.X, m_rectTM.At.Y + KVO.Math.StepToDesiredValue(m_rectTM.At.Y, goal, MOST_LIFT) * LIFT_SHARE);
    }

    protected override void OnDeactivated() => m_hops?.Cancel();

    public void SetTick(bool b)
    {
        m_tickObj.SetActive(b);
        m_glow.SetActive(b);
        if (b)
        {
            m_selectedItem = this;
            PlayerManager.SetActivedBooster(m_type);
        }
        else if (IsSelected())
        {
            m_selectedItem = null;
            PlayerManager.SetActivedBooster(PlayerManager.Booster.Invalid);
        }
    }

    public bool IsSelected() => m_selectedItem == this;
    public bool IsFree() => m_freeImage.IsOn;
    public int GetPrice() => IsFree() ? 0 : (int)m_cfg.m_price;
    public BoosterItemCfg GetItemCfg() => m_cfg;

    /// <summary>The number of owned ones hops.</summary>
    public void ArletNumberFree()
    {
        SceneObject badge = m_numberText.Object.Parent!;
        badge.LocalScale = Vector2.One;
        World.Tweens.Scale(badge, new Vector2(HOP_SCALE), HOP_TIME).Then(() => World.Tweens.Scale(badge, Vector2.One, HOP_TIME));
    }
}
