namespace Halvanes;

/// <summary>Coach marks: the screen darkens around one thing, a text explains it, the level waits. A press goes on.</summary>
public sealed class UITutorialHandler : Singleton<UITutorialHandler>
{
    public enum SHOW { TOP = 0, CENTER = 1, HALF_BOTTOM = 2, BOTTOM = 3, HALF_TOP = 4, AUTO = 5 }

    private const float SETTLED = 0.6f;                 // size of the hole
    private const float LEAST = 0.01f;                  // share of that: it begins a hundred times as large

    private UITUTPage? m_page;
    private SceneObject? m_showingObj;
    private bool m_bShowing, m_bExit;
    private float m_fTime, m_fExitTime;                 // seconds since it came; from 1 to 0 while it leaves

    public bool IsShowing() => m_bShowing;
    public bool IsExiting() => m_bExit;

    /// <param name="obj">On a page or in the level. Null darkens all.</param>
    public void ShowDialog(string text, SHOW showPos, SceneObject? obj)
    {
        if (UIHandler.I?.GetMenu<UITUTPage>() is not { } page) return;
        m_page = page;
        m_showingObj = obj;
        (m_bShowing, m_bExit, m_fTime, m_fExitTime) = (true, false, 0f, 1f);
        page.Enable(true);
        page.ShowText(text, showPos, obj is not null);
        if (Level.I is not { } level) return;
        level.m_player.GetInput()?.ResetAllButtons();
        level.m_paused = true;
    }

    /// <returns>False if there is none, or it leaves already.</returns>
    public bool Next()
    {
        if (!m_bShowing || m_bExit) return false;
        Exit();
        if (Level.I is { } level) level.m_paused = false;
        return true;
    }

    /// <summary>A level stays paused.</summary>
    public void Exit()
    {
        if (m_bExit) return;
        m_bExit = true;
        m_fExitTime = 1f;
    }

    protected override void OnFrame()
    {
        if (!m_bShowing || m_page is not { } page) return;
        if (!page.IsEnabled()) Next();    // somebody has closed all pages: nobody must wait for this one
        float delta = World.RealClock.Delta;
        m_fTime += delta;
        if (m_bExit && (m_fExitTime -= 2f * delta) < 0f)
        {
            m_bShowing = m_bExit = false;
            page.Enable(false);
            return;
        }
        if (m_showingObj.Exists()) page.PointAt(m_showingObj);
        float open = 1f - MathF.Pow(Math.Clamp(1f - m_fTime, 0f, 1f), 2.5f);
        page.m_fCircleScaler = SETTLED / Math.Clamp(open * m_fExitTime, LEAST, 1f);
        page.ShowBox(KVO.Math.SmoothIn(Math.Clamp(2f * MathF.Min(m_fExitTime, m_fTime), 0f, 1f)));
        if (m_bExit && m_fExitTime < 0.5f && page.IsEnabled()) page.Enable(false);
        else if (page.IsEnabled() && page.CanGoOn && IsPressed() && Next())
        {
            if (m_showingObj is null) SoundManager.PlaySoundEvent("event:/gameplay/Effect/TapOutTutorial");
            else SoundManager.Click();
            if (m_showingObj.Exists() && m_showingObj.GetBelow<Button>() is { } button) PressShown(button);
        }
    }

    /// <summary>Whoever clicks the very button that is shown needn't click it again.</summary>
    private void PressShown(Button button)
    {
        for (int i = 0; i < World.Input.Pointers.Count; i++)
        {
            if (World.Input.Pointers[i] is not { WentUp: true } pointer || button.Object.Get<Area>() is not { } area) continue;
            Vector3 place = button.Object.ToLocal(new Vector3(World.Screen.ToCanvas(pointer.Position), 0f));
            if (area.Box.Contains(new Vector2(place.X, place.Y))) button.Click();
        }
    }

    private bool IsPressed()
    {
        bool pressed = World.Input.Take(Key.Space) || World.Input.Take(Key.Enter);
        for (int i = 0; i < World.Input.Pointers.Count; i++) pressed |= World.Input.Pointers[i].WentUp;
        return pressed;
    }
}
