namespace Halvanes;

/// <summary>Gives a white diamond the colour of the one that the player has found first.</summary>
public sealed class DiamondTint : Component
{
    private static readonly Colour[] COLOURS = [new(79, 191, 142), new(98, 182, 238), new(240, 154, 94), new(165, 130, 230), new(63, 143, 216), new(178, 216, 78), new(74, 68, 88)];    // by map

    protected override void OnActivated()
    {
        int map = 0;
        while (map < COLOURS.Length && !UserStorageHandler.Instance.IsDiamondOwned(map)) map++;
        Object.Get<Picture>()!.Colour = COLOURS[map % COLOURS.Length];
    }
}
