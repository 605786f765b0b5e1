namespace Halvanes;

/// <summary>
/// Behind a page: the woods of the level that is played or read, in its own light. Elsewhere the usual drawing stays.
/// Its pictures are called like the parts of a map's scenery, the objects around them like what they are.
/// </summary>
public sealed class LevelView : Component
{
    public SceneObject m_usual = null!, m_view = null!;

    private Light? m_light;    // that it is painted in

    protected override void OnActivated()
    {
        LevelInfo? level = Level.I is { } played ? played.m_LevelPlatform.m_info : LoadDataForLevel.I.Exists() ? LoadDataForLevel.m_levelSelected : null;
        Light? light = level is { } info && (info.IsNormalLevel || info.IsTUT) ? Light.Of(info.m_mapID, info.m_levelID) : null;
        m_usual.SetActive(light is null);
        m_view.SetActive(light is not null);
        if (light is null || light == m_light) return;
        m_light = light;
        foreach (SceneObject layer in m_view.Children) Paint(layer, level!.m_mapID, light);
    }

    private void Paint(SceneObject layer, int map, Light light)
    {
        Colour pale = Light.Mix(Colour.White, light.Haze, 0.35f), road = Easel.TintOf(Math.Max(map, 0), light);
        (Colour colour, Colour foot) = layer.Name switch
        {
            "Top" => (light.Top, light.Top),
            "High" => (light.Top, light.High),
            "Middle" => (light.High, light.Low),
            "Low" => (light.Low, light.Haze),
            "Coin" => (pale, default),
            "Far" => (light.Far, Light.Mix(light.Far, light.Haze, 0.8f)),
            "Mid" => (light.Mid, Light.Mix(light.Mid, light.Haze, 0.5f)),
            "Near" => (light.Near, Light.Mix(light.Near, light.High, 0.5f)),
            _ => (road, default),
        };
        List<Picture> pictures = [];
        layer.GetAllBelow(pictures);
        foreach (Picture picture in pictures)
        {
            picture.Sprite = World.Content.Sprite($"scenery-{MapCfg.IndexOf(map) + 1}/{picture.Object.Name}");
            (picture.Colour, picture.Foot) = (colour, foot);
        }
    }
}
