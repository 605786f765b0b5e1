namespace Halvanes;

/// <summary>The hat on a hero's portrait.</summary>
public sealed class UIHatUpdate : Component
{
    public int m_character = -1;    // whose, by CharacterResources.Character; -1: of whoever plays

    private Picture m_hatiImage = null!;

    protected override void OnCreated() => m_hatiImage = Object.Get<Picture>()!;

    protected override void OnActivated()
    {
        if (CharacterResources.I is not { } resources) return;
        CharacterResource hero = m_character < 0 ? resources.GetCurrResource() : resources.m_resources[m_character];
        int hat = UserStorageHandler.Instance.GetPlayerData().GetCharacterData(m_character).m_hatSkin;
        m_hatiImage.Sprite = hat == CharacterResource.OWN_COIN ? null : hero.GetHatIcon(hat);
        Object.LocalScale = new Vector2(hero.m_uiHatScale.X, hero.m_uiHatScale.Y);
        Object.LocalPosition = new Vector3(hero.m_uiHatOffset, 0f);
    }
}
