namespace Halvanes;

/// <summary>Of all heroes below it only the one who plays shows.</summary>
public class SwitchSkin : Component
{
    public BTCUISkel[] m_characterSkelUIs = [];    // by CharacterResources.Character

    public string m_rest = "";                     // what he does in place of idling, e.g. "SitLoop"

    private int m_hat;                             // that he has on

    /// <summary>The one who shows.</summary>
    public BTCUISkel? m_vuzSkel { get; private set; }

    private BTCUISkel Chosen => m_characterSkelUIs[UserStorageHandler.Instance.GetPlayerData().m_currCharacter];

    protected override void OnActivated() => UpdateSkin();

    /// <summary>Another page may have changed him, or his hat.</summary>
    protected override void OnFrame()
    {
        if (m_vuzSkel != Chosen || m_hat != UserStorageHandler.Instance.GetCurrentHat()) UpdateSkin();
    }

    public void UpdateSkin()
    {
        m_vuzSkel = Chosen;
        foreach (BTCUISkel hero in m_characterSkelUIs) hero.Object.SetActive(hero == m_vuzSkel);
        m_hat = UserStorageHandler.Instance.GetCurrentHat();
        m_vuzSkel.UpdateHat(m_hat);
        m_vuzSkel.Rest(m_rest);
    }

    public void Rest(string clip)
    {
        m_rest = clip;
        m_vuzSkel?.Rest(clip);
    }
}
