namespace Halvanes;

/// <summary>The hat that a hero wears. Whoever shows a hat also chooses its bonus.</summary>
public sealed class VUZHatSkin : SkelSkin
{
    public Picture? m_renderer;
    public string m_overrideBoneName = "";

    private Picture Renderer => m_renderer ??= Object.Get<Picture>()!;

    private Slot? m_head, m_coin;    // no head, no hat; and a hat covers the half of a coin that he has on

    public override string GetAttachBoneName() => m_overrideBoneName.Length > 0 ? m_overrideBoneName : "hat1";

    protected override void OnFirstFrame() => UpdateHat(UserStorageHandler.Instance.GetCurrentHat());

    /// <param name="hat">Of the current hero's; none for a number that he has not.</param>
    public void UpdateHat(int hat)
    {
        if (CharacterResources.I is not { } resources) return;
        CharacterResource hero = resources.GetCurrResource();
        CharacterResource.CurrHat = hero.GetHat(hat);
        Renderer.Sprite = hero.GetHatIcon(hat);
    }

    protected override void UpdateComplete(Puppet puppet)
    {
        base.UpdateComplete(puppet);
        m_head ??= puppet.FindSlot("head");
        m_coin ??= puppet.FindSlot("coin");
        bool headless = m_head is null or { Hidden: true } or { Part: "none" };
        Renderer.Enabled = !headless;
        if (m_coin is not null && !headless) m_coin.Hidden = Renderer.Sprite is not null;
    }
}
