namespace Halvanes;

/// <summary>The hat that a hero wears. On the hero who plays it also brings its bonus.</summary>
public sealed class VUZHatSkin : SkelSkin
{
    public Picture? m_renderer;
    public string m_overrideBoneName = "";
    public int m_character = -1;     // whose hat, by CharacterResources.Character; -1: of whoever plays

    private Picture Renderer => m_renderer ??= Object.Get<Picture>()!;

    private Slot? m_head, m_coin;    // no head, no hat; and a hat covers the half of a coin that he has on

    public override string GetAttachBoneName() => m_overrideBoneName.Length > 0 ? m_overrideBoneName : "hat1";

    /// <summary>He may have changed it since he was last seen.</summary>
    protected override void OnActivated() => UpdateHat(UserStorageHandler.Instance.GetPlayerData().GetCharacterData(m_character).m_hatSkin);

    /// <param name="hat">None for a number that there is not.</param>
    public void UpdateHat(int hat)
    {
        if (CharacterResources.I is not { } resources) return;
        CharacterResource hero = m_character < 0 ? resources.GetCurrResource() : resources.m_resources[m_character];
        if (m_character < 0) CharacterResource.CurrHat = hero.GetHat(hat);
        Renderer.Sprite = hat == CharacterResource.OWN_COIN ? null : hero.GetHatIcon(hat);
    }

    protected override void OnFigure(Puppet puppet)
    {
        base.OnFigure(puppet);
        m_head = puppet.FindBone(GetAttachBoneName()) is null ? null : puppet.FindSlot("head");
        m_coin = puppet.FindSlot("coin");
    }

    protected override void UpdateComplete(Puppet puppet)
    {
        base.UpdateComplete(puppet);
        bool headless = m_head is null or { Hidden: true } or { Part: "none" };
        Renderer.Enabled = !headless;
        if (m_coin is not null && !headless) m_coin.Hidden = Renderer.Sprite is not null;
    }
}
