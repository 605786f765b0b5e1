using System.Globalization;

namespace Halvanes;

/// <summary>Any boss, at once, with what a player has bought by then. Nothing of it is saved.</summary>
public sealed class BossChoice : UIPage
{
    private const string HALF = "Mid";    // the end of a template's name

    /// <summary>By map.</summary>
    private static readonly string[] BOSSES = ["Ethereum", "XR", "Doge", "Stellar", "Catcoin", "ASH", "Nullcoin"];

    protected override void OnCreated()
    {
        base.OnCreated();
        Enable(true);
    }

    public override void OnButtonClicked(Button button)
    {
        string name = button.Object.Name;
        bool half = name.EndsWith(HALF, StringComparison.Ordinal);
        int map = Array.IndexOf(BOSSES, half ? name[..^HALF.Length] : name);
        SoundManager.Click();
        UserStorageHandler.Instance.PlayAsGuest();
        Purchases.Make(UserStorageHandler.Instance, map, half);
        LoadDataForLevel.Prepare(World.Content.Template(Arena(name, map, half ? 3 : 7))!);
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.IngameScene), 2f);
    }

    protected override void Close() { }

    /// <summary>A level with a boss and nobody else.</summary>
    /// <param name="level">From 0: for his words and his reward.</param>
    public static Element Arena(string boss, int map, int level)
    {
        Place place = new(nameof(BossChoice), 1, 1);
        Element New(string name, params ReadOnlySpan<(string Name, object Value)> fields)
        {
            Element made = new(name, place);
            foreach ((string field, object value) in fields) made.Attributes.Add(new Element.Attribute(field, Convert.ToString(value, CultureInfo.InvariantCulture)!, place));
            return made;
        }
        bool last = map == BOSSES.Length - 1;
        Element road = New("Level", ("stageIndex", 0), ("mapIndex", map), ("levelIndex", last ? 0 : level), ("par", 100));
        if (last) road.Attributes.Add(new Element.Attribute("light", "Eclipse", place));
        Element way = New("Segment", ("gate", true)), arena = New("Segment", ("gate", true));
        way.Children.Add(New("Run", ("n", 24)));
        arena.Children.Add(New(last ? "Table" : "Boss", ("who", boss), ("name", last ? "7_1" : $"{map + 1}_{level + 1}")));
        road.Children.AddRange([way, arena]);
        return road;
    }
}
