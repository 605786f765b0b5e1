namespace Halvanes;

/// <summary>Of all heroes below it only the one who plays shows.</summary>
public class SwitchSkin : Component
{
    public BTCUISkel[] m_characterSkelUIs = [];    // by CharacterResources.Character

    /// <summary>The one who shows.</summary>
    public BTCUISkel? m_vuzSkel { get; private set; }

    protected override void OnActivated() => UpdateSkin();

    public void UpdateSkin()
    {
        m_vuzSkel = m_characterSkelUIs[UserStorageHandler.Instance.GetPlayerData().m_currCharacter];
        foreach (BTCUISkel hero in m_characterSkelUIs) hero.Object.SetActive(hero == m_vuzSkel);
        m_vuzSkel.UpdateHat(UserStorageHandler.Instance.GetCurrentHat());
    }
}
