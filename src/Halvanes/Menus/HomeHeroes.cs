namespace Halvanes;

/// <summary>The four heroes of the home page. They come running, one after the other; whoever plays comes last, kicks, and stands in front.</summary>
public sealed class HomeHeroes : Component
{
    private const float WAY = 1000f;                 // canvas units, from beyond the window
    private const float TIME = 0.7f, GAP = 0.1f;     // seconds
    private const float BLOW = 0.35f;                // seconds that one sees him strike

    public BTCUISkel[] m_heroes = [];                // by CharacterResources.Character; the first one stands in front

    private (Vector3 At, Vector2 Scale)[] m_places = [];

    protected override void OnCreated() =>
        m_places = Array.ConvertAll(m_heroes, static hero => (hero.Object.LocalPosition, hero.Object.LocalScale));

    protected override void OnActivated()
    {
        int first = UserStorageHandler.Instance.GetPlayerData().m_currCharacter;
        m_heroes[first].Object.SetParent(Object);    // drawn over the others
        for (int i = 0; i < m_heroes.Length; i++)
        {
            (Vector3 at, Vector2 scale) = m_places[i == first ? 0 : i == 0 ? first : i];    // he changes places with the usual first one
            m_heroes[i].Object.LocalScale = scale;
            m_heroes[i].Pressed = i == first ? null : Choose;
            if (i == first) LetRun(m_heroes[i], at, m_heroes.Length * GAP, "AttackFoot1", loops: false);
            else LetRun(m_heroes[i], at, i * GAP, "IdleLoop", loops: true);
        }
    }

    /// <summary>Whoever presses one of the others wants to play him: there they stand side by side.</summary>
    private void Choose() => After(BLOW, static () =>
    {
        if (UIHandler.I?.IsCurrMenu(typeof(UIHomePage)) == true) UIHandler.I.GotoMenu(typeof(UIUpgradePage));
    });

    /// <param name="last">The clip at the end of his way.</param>
    private void LetRun(BTCUISkel hero, Vector3 place, float delay, string last, bool loops)
    {
        hero.Object.LocalPosition = place - new Vector3(WAY, 0f, 0f);
        hero.SetAnim("RunLoop", true);
        World.Tweens.Move(hero.Object, place, TIME).Delay(delay).Then(() => hero.SetAnim(last, loops));
    }
}
