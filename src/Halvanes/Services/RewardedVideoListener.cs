namespace Halvanes;

/// <summary>Shows a video and gives what was promised for it.</summary>
public partial class RewardedVideoListener : Component
{
    public enum PLACE { SHOP, STAMINA, REVIVE, CHECK_POINT, TV_ADS, ADS_DOUBLECOIN, ADS_SPIN, SKIP_MISSION, HEART_SHOP_INGAME }

    /// <returns>False when there is no video to show.</returns>
    public static bool ShowVideo(PLACE place, Vector3 pos) => false;
}
