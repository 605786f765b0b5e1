namespace Halvanes;

/// <summary>Brings up all that lives as long as the game. Any scene may hold one: what is there already stays.</summary>
public sealed class GameLoader : Component
{
    public Template? m_uiPrefab;         // all pages
    public Template? m_gameCfgPrefab;    // the game's numbers
    public Template? m_coinDropUI;       // the shower of coins
    public bool m_uiLater;               // the very first picture doesn't wait for pages

    /// <summary>In this order: each may ask those before it.</summary>
    protected override void OnCreated()
    {
        if (!GameCfg.I.Exists()) m_gameCfgPrefab?.Create();
        if (!UICoinDropPage.I.Exists()) m_coinDropUI?.Create().Keep();
        GameManager.CreateGameManager();
        TutorialManager.Initialize();
        KVOTwitterHandler.Initialize();
        KVOAdsHandler.Initialize();
        UserStorageHandler.Initialize();
        Facebook.FacebookManager.Initialize();
        theLocalizer.Initialize();
        _ = TovraManager.Instance;
        RUvIManager.Create();
        CrossPromotionHandler.Initialize();
        if (m_uiLater) StartRoutine(CreateLater());
        else CreatePages();
        MusicManager.Initialize();
        SoundManager.Initialize();
        CharacterResources.I?.TakeHat();
    }

    private IEnumerator<Wait> CreateLater()
    {
        yield return Wait.Frame;
        yield return Wait.Frame;
        CreatePages();
    }

    private void CreatePages()
    {
        if (!UIHandler.I.Exists()) m_uiPrefab?.Create();
    }
}
