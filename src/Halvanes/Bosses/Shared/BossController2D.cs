namespace Halvanes;

/// <summary>The mover of bosses: floors and walls. Branches and springs are not for them.</summary>
public sealed class BossController2D : PickupController2D
{
    protected override bool Stops(in RayHit hit, int side) =>
        hit.Distance != 0f && hit.Box.Object.Tag is not (GameDef.TAG_THROUGH or GameDef.TAG_SPRING_PLATFROM);
}
