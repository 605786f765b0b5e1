namespace Halvanes;

/// <summary>Another game of the house.</summary>
public sealed class AppURLInfo
{
    public string appName = "", bundleID = "";
    public bool feature;          // the list recommends it
    public Sprite? image;

    public void Open()
    {
        if (CrossPromotionHandler.GetStoreLink(bundleID) is { } link) World.Current.Devices.OpenAddress(link);
    }
}
