namespace Halvanes;

/// <summary>A picture that is drawn for every hero ("first-diamond/vuz-hero-1"). It shows the one who plays.</summary>
public sealed class HeroPicture : Component
{
    protected override void OnActivated()
    {
        Picture picture = Object.Get<Picture>()!;
        if (picture.Sprite is { } drawn) picture.Instead = World.Content.Sprite(drawn.Name.Replace("/vuz-", $"/{HeroPortrait.CurrentSkin}-", StringComparison.Ordinal));
    }
}
