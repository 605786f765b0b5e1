namespace Halvanes;

/// <summary>The booster's button: in sight until the booster is used.</summary>
public sealed class UIBoosterMovHelper : Component
{
    public Picture m_icon = null!;

    private UIMovHelper? m_moveHelper;

    protected override void OnCreated() => m_moveHelper = Object.Get<UIMovHelper>();

    protected override void OnActivated()
    {
        if (!PlayerManager.HasBooster() || GameCfg.I is not { } cfg) return;
        m_icon.Sprite = cfg.m_shopCfgs.m_boosterItems[(int)PlayerManager.GetActivedBooster()].m_icon;
    }

    protected override void OnFrame() => m_moveHelper?.SetParentStatus(!PlayerManager.HasBooster());
}
