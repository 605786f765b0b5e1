namespace Halvanes;

/// <summary>The first camera that bites. No wall makes it give up.</summary>
public class SpywareLv1 : SpywareLv3
{
    protected override bool StopsAtWalls => false;

    protected override void UpdateBody() => UpdateRoot();
}
