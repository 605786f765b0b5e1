namespace Halvanes;

/// <summary>What has become of a request to the coupon service.</summary>
public enum TovraErrorCode
{
    NetworkFailed = -1,
    Successed = 0,
    Failed = 1,
    AccountExisted = 2,
    AccountNotExisted = 3,
    UserNotValid = 4,
    InvalidToken = 5,
}

/// <param name="Message">The service's own word.</param>
public readonly record struct TovraError(TovraErrorCode Code, string? Message);

/// <summary>A key that can become a coupon.</summary>
public sealed record TovraKeyCoupon(string Id, string Key, string Package, long Value, string StartAt, string ExpireAt);

/// <summary>A coupon that was made.</summary>
public sealed record TovraHistoryCoupon(string Key, string Coupon, long Value, string ExpireAt);
