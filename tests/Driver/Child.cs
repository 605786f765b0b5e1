using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Sits at a computer for the first time: any key, any place, any length. Who calls it home finds the way from wherever it has got to.</summary>
public sealed class Child(HeadlessGame game, int seed)
{
    private const float STEPS = 60f;       // a second
    private const int ROUNDS = 60;         // presses that anybody needs at most to get home

    /// <summary>They lead out of where one is, the surest first.</summary>
    private static readonly string[] WAYS_OUT =
        ["SecondaryButton", "QuitButton", "ContinuteButton", "NextButton", "NoButton", "CloseButton", "BackButton", "HomeButton", "SelectButton", "OkButton"];

    private readonly Dice m_dice = new(seed);

    public void Play(float seconds)
    {
        for (float left = seconds * STEPS; left > 0f;)
        {
            int steps = m_dice.Int(1, 40);
            left -= steps;
            Act(steps);
            game.Now = game.Now.AddSeconds(steps / STEPS);
            if (game.HasQuit) game.Reopen("LoadingScene");
        }
        foreach (Key key in Enum.GetValues<Key>()) game.Release(key);
        game.Step();
    }

    /// <summary>With nothing but what the pages offer.</summary>
    /// <returns>False: it is caught somewhere.</returns>
    public bool GoHome()
    {
        for (int round = 0; round < ROUNDS; round++)
        {
            if (IsAtHome()) return true;
            if (Array.Find(WAYS_OUT, game.Shows) is { } way) Try(way);
            else game.Press(Key.Escape);
            game.Step(60);
        }
        return false;
    }

    private void Act(int steps)
    {
        switch (m_dice.Int(0, 10))
        {
            case < 5:
                Key key = Any(Enum.GetValues<Key>());
                if (m_dice.Int(0, 2) == 0) key = Any([Key.Right, Key.Up, Key.Space, Key.Left, Key.Down]);
                game.Hold(key);
                game.Step(steps);
                if (m_dice.Int(0, 4) > 0) game.Release(key);    // sometimes it forgets one
                break;
            case < 8 when game.Buttons() is { Count: > 0 } buttons:
                game.Drag(buttons[m_dice.Int(0, buttons.Count)], buttons[m_dice.Int(0, buttons.Count)], 0f);
                Vector2 button = buttons[m_dice.Int(0, buttons.Count)];
                game.Drag(button, button, steps / STEPS);
                break;
            case 8:
                game.Drag(AnyPlace(), AnyPlace(), steps / STEPS);
                break;
            case 9 when m_dice.Int(0, 20) == 0:
                game.Resize(m_dice.Int(320, 2560), m_dice.Int(240, 1440));
                game.Step(steps);
                break;
            default:
                game.Turn(m_dice.Float(-3f, 3f));
                game.Type(((char)m_dice.Int(' ', 'z')).ToString());
                game.Step(steps);
                break;
        }
    }

    private bool IsAtHome() => game.World.Scenes.Active == "HomeScene" && game.Find<UIHomePage>() is { } home && home.IsEnabled() && home.IsOnTopUI();

    private void Try(string way)
    {
        try
        {
            game.Click(way);
        }
        catch (InvalidOperationException)
        {
            game.Press(Key.Escape);    // it can be seen, but not reached
        }
    }

    private Key Any(Key[] keys) => keys[m_dice.Int(0, keys.Length)];
    private Vector2 AnyPlace() => new Vector2(m_dice.Float(0f, 1f), m_dice.Float(0f, 1f)) * game.World.Screen.Size;
}
