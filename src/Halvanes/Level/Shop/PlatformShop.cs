namespace Halvanes;

/// <summary>A shop stand on the road. Touched, it comes to the middle of the picture and sells a heart for a film and a weapon for coins, each once.</summary>
public class PlatformShop : Component
{
    public enum State { Invalid = -1, GettingCenter = 0, Showing = 1, GoBack = 2, Closing = 3 }

    private const float LARGE = 1.75f;                    // times its size while it is open
    private const float MIDDLE = 1.73f;                   // units from its foot to its middle
    private const float MOVE = 0.2f, GROW = 0.15f;        // share of the way left, each step
    private const float MAX_MOVE = 10f, MAX_GROW = 1f;
    private const float AT_CENTRE = 0.1f, AT_HOME = 0.05f, HAND_DISTANCE = 4f;    // units
    private const float DARK_LEVEL_FACTOR = 0.5f;
    private const float NEARLY_DARK = 0.999f, NEARLY_LIGHT = 0.01f;
    private const float HAND_TIME = 1f;                   // seconds after closing in which it may still show
    private const float HEART = 100f;                     // health

    public IngameShopSkel m_skelHandler = null!;
    public SceneObject m_shopNameBar = null!;
    public Picture m_soldOutImg = null!;
    public SceneObject? m_hand;
    public Picture? m_imgDarkPanel;
    public Picture[] m_goods = [];                        // heart and weapon, behind its window
    public float m_timeShowSoldOut = 1f, m_timeBlinkSoldOut = 0.25f;    // seconds
    public float m_smoothDampTime = 0.15f;

    private UIStandPage? m_offers;                        // made when it first opens
    private Puppet m_machine = null!;
    private int m_depth, m_order;                         // of the machine in the level
    private Vector3 m_startPos;
    private Vector2 m_orgScale;
    private Colour m_darkPanelColor;
    private State m_state = State.Invalid;
    private bool m_open, m_isShowSoldOut, m_isRandomItem;
    private float m_timeCountShowImg, m_timeCountBlinking, m_fTransitionFactor, m_velocity;

    private static bool HasFilms => KVOAdsHandler.Instance.HasNetwork;
    private bool IsHeartLeft => HasFilms && m_offers is not { m_heartItem.m_isBought: true };
    private bool IsWeaponLeft => m_offers is not { m_weaponItem.m_isBought: true };

    public State GetState() => m_state;
    public bool IsOpen() => m_open;
    public bool CanOpen() => IsHeartLeft || IsWeaponLeft;
    public void HideHand() => m_hand?.SetActive(false);

    protected override void OnCreated()
    {
        Object.Clock = World.Clock;    // the level stands still while it is open
        m_machine = m_skelHandler.Object.Get<Puppet>()!;
        (m_depth, m_order) = (m_machine.Depth, m_machine.Order);
        (m_startPos, m_orgScale) = (Object.Position, Object.LocalScale);
        m_soldOutImg.Enabled = false;
        HideHand();
        if (m_imgDarkPanel is not null) m_darkPanelColor = m_imgDarkPanel.Colour;
        ShowDark();
        ShowGoods(false);
    }

    protected override void OnDestroyed()
    {
        if (m_offers.Exists()) World.Destroy(m_offers.Object);
    }

    protected override void OnFrame()
    {
        if (m_open) Move();
        if (m_isShowSoldOut) BlinkSoldOut();
        if (m_hand is null || Player.I is not { } hero) return;
        bool near = !m_open && CanOpen() && MathF.Abs(Object.Position.X - hero.Object.Position.X) < HAND_DISTANCE;
        if (m_hand.IsActive != near) m_hand.SetActive(near);
        if (near && Level.I is { m_paused: false } level && level.m_hud.IsEnabled() && World.Input.Take(Key.Enter)) OnTouched();
    }

    /// <summary>A tap on the stand, or Enter beside it.</summary>
    public void OnTouched()
    {
        if (m_open || Level.I is not { m_paused: false } level || level.IsFinshed() || level.m_player.IsDeath()) return;
        if (!m_isRandomItem) MakeOffers();
        if (!CanOpen())
        {
            m_isShowSoldOut = true;
            return;
        }
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/TouchInGameShop");
        m_open = true;
        m_state = State.GettingCenter;
        level.EnableHud(false);
        level.m_paused = true;
        m_offers!.m_heartItem.Object.Parent!.SetActive(IsHeartLeft);
        m_shopNameBar.SetActive(false);
        HideHand();
        if (m_imgDarkPanel is { } dark) (m_machine.Depth, m_machine.Order) = (dark.Depth, dark.Order + 1);
    }

    public void OnHeartButtonClicked()
    {
        if (m_state != State.Showing || !IsHeartLeft) return;
        if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.HEART_SHOP_INGAME, done: OnFilmEnded)) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
    }

    public void OnWeaponButtonClicked()
    {
        if (m_state != State.Showing || !IsWeaponLeft) return;
        UIShopItem item = m_offers!.m_weaponItem;
        int price = (int)item.m_price;
        if (!UserStorageHandler.Instance.CanBuyByCoins(price))
        {
            UIMessageBox.TellPrice(price);
            return;
        }
        UserStorageHandler.Instance.RemoveCoins((uint)price, true);
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.SPEND, AK.COINS), HAnalytics.GetParameter(AK.INGAME_SHOP, price));
        Level.I?.ActiveWeapon(item.m_weaponSprite!.m_weaponType, true);
        Sell(item);
    }

    /// <summary>The film was watched to its end.</summary>
    public void OnRewardHeart()
    {
        if (!m_open || !IsHeartLeft) return;
        Player.I?.AddHealth(HEART);
        Sell(m_offers!.m_heartItem);
    }

    public void OnExitButtonClicked()
    {
        if (!m_open || m_state != State.Showing) return;
        m_state = State.Closing;
        m_skelHandler.Close();
        m_offers!.Enable(false);
        ShowGoods(false);
        if (Level.I is { } level) level.m_paused = false;
        After(HAND_TIME, HideHand);
    }

    private void MakeOffers()
    {
        m_isRandomItem = true;
        m_offers = World.Content.Template(nameof(UIStandPage))!.Create().Get<UIStandPage>()!;
        m_offers.Stand = this;
        UIShopItem item = m_offers.m_weaponItem;
        bool found = false;
        item.m_weaponSprite = GameCfg.I?.m_shopCfgs.RandomWeapon(out found);
        item.m_isBought = !found;
        item.Object.Parent!.SetActive(found);
        if (!found) return;
        item.m_icon!.Sprite = item.m_weaponSprite!.m_sprite;
        m_goods[1].Sprite = item.m_weaponSprite.m_sprite;
    }

    private void Sell(UIShopItem item)
    {
        item.m_isBought = true;
        item.Object.Parent!.SetActive(false);
        item.OnItemBought();
        ShowGoods(true);
        if (!CanOpen()) OnExitButtonClicked();
    }

    /// <summary>The end of a film wakes the level, but the shop is still open.</summary>
    private void OnFilmEnded(bool watched)
    {
        if (!this.Exists() || Level.I is not { } level) return;
        if (m_open && m_state == State.Showing) level.m_paused = true;
        if (watched) OnRewardHeart();
    }

    private void Move()
    {
        bool large = m_state != State.GoBack;
        Vector3 target = large && CameraFollow.I is { } camera ? camera.Object.Position with { Y = camera.Object.Position.Y - MIDDLE * LARGE, Z = m_startPos.Z } : m_startPos;
        Vector3 place = Object.Position + MOVE * KVO.Math.StepToDesiredVector3(Object.Position, target, MAX_MOVE);
        float left = Vector3.Distance(place, target);
        switch (m_state)
        {
            case State.GettingCenter when left < AT_CENTRE:
                place = target;
                m_skelHandler.Open();
                m_state = State.Showing;
                break;
            case State.Showing when m_skelHandler.GetState() == IngameShopSkel.State.Opened && !m_offers!.IsEnabled():
                m_offers.Enable(true);
                ShowGoods(true);
                break;
            case State.Closing when m_skelHandler.GetState() == IngameShopSkel.State.Idle:
                m_state = State.GoBack;
                break;
            case State.GoBack when left < AT_HOME:
                place = m_startPos;
                ComeHome();
                break;
        }
        Object.Position = place;
        Vector3 size = new(m_orgScale * (large ? LARGE : 1f), 0f), now = new(Object.LocalScale, 0f);
        now += GROW * KVO.Math.StepToDesiredVector3(now, size, MAX_GROW);
        Object.LocalScale = m_open ? new Vector2(now.X, now.Y) : m_orgScale;
        Darken(m_open && large);
    }

    private void ComeHome()
    {
        m_state = State.Invalid;
        m_open = false;
        (m_machine.Depth, m_machine.Order) = (m_depth, m_order);
        m_shopNameBar.SetActive(true);
        m_fTransitionFactor = 0f;
        if (Level.I is { } level && level.IsFinshed()) level.SetEnableHud(true);    // he has fallen meanwhile: it waits for his next life
        else Level.I?.EnableHud(true);
    }

    private void Darken(bool dark)
    {
        m_fTransitionFactor = Smooth.Damp(m_fTransitionFactor, dark ? 1f : 0f, ref m_velocity, m_smoothDampTime, Delta);
        if (dark && m_fTransitionFactor > NEARLY_DARK) m_fTransitionFactor = 1f;
        else if (!dark && m_fTransitionFactor < NEARLY_LIGHT) m_fTransitionFactor = 0f;
        ShowDark();
    }

    private void ShowDark()
    {
        if (m_imgDarkPanel is null) return;
        m_imgDarkPanel.Enabled = m_fTransitionFactor > 0f;
        m_imgDarkPanel.Colour = m_darkPanelColor with { A = (byte)((1f - DARK_LEVEL_FACTOR) * m_fTransitionFactor * byte.MaxValue) };
    }

    private void ShowGoods(bool open)
    {
        m_goods[0].Enabled = open && IsHeartLeft;
        m_goods[1].Enabled = open && IsWeaponLeft;
    }

    private void BlinkSoldOut()
    {
        m_timeCountShowImg += Delta;
        m_timeCountBlinking += Delta;
        if (m_timeCountShowImg > m_timeShowSoldOut)
        {
            m_isShowSoldOut = m_soldOutImg.Enabled = false;
            m_timeCountShowImg = m_timeCountBlinking = 0f;
        }
        else if (m_timeCountBlinking >= m_timeBlinkSoldOut)
        {
            m_soldOutImg.Enabled = !m_soldOutImg.Enabled;
            m_timeCountBlinking = 0f;
        }
    }
}
