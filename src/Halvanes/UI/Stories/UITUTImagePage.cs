namespace Halvanes;

/// <summary>Tells a story in pictures over the level, which stands still. Every press leads on: the text is there at once, or the story is over.</summary>
public sealed class UITUTImagePage : UIPage
{
    public SceneObject m_holder = null!, m_arrow = null!;

    private TUTScene? m_currTUTScene;

    public static UITUTImagePage? I { get => Only<UITUTImagePage>.One; private set => Only<UITUTImagePage>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        base.OnCreated();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_currTUTScene is not { } scene) return;
        m_arrow.SetActive(scene.IsShown() || scene.IsExiting());
        if (!m_enabled) return;
        if (IsRaycasterEnable() && (World.Input.Take(Key.Space) || World.Input.Take(Key.Enter))) Next();
        if (!scene.IsExited()) return;
        Enable(false);
        TutorialManager.Instance.HideTutorial();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        if (m_currTUTScene.Exists()) World.Destroy(m_currTUTScene.Object);
        m_currTUTScene = null;
    }

    /// <param name="story">Goes with the page.</param>
    public void ShowStory(SceneObject story)
    {
        story.SetParent(m_holder, stay: false);
        story.LocalPosition = Vector3.Zero;
        story.LocalScale = Vector2.One;
        story.SetActive(true);
        m_currTUTScene = story.Get<TUTScene>();
        m_arrow.SetActive(false);
        Enable(true);
    }

    public override void OnButtonClicked(Button button)
    {
        if (IsButtonClicked(button, "DarkPanel")) Next();
    }

    public override void OnBackButtonDown() => Next();

    private void Next()
    {
        if (m_currTUTScene is not { } scene || scene.IsExiting()) return;
        SoundManager.Click();
        if (scene.IsMoveFinished() && !scene.IsShown()) scene.SkipOnce();
        if (!scene.IsShown()) return;
        scene.Exit();
        scene.Stop();
    }
}
