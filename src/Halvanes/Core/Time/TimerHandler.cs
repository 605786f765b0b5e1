namespace Halvanes;

/// <summary>The game's clock: what time it is, and how fast it runs.</summary>
public sealed class TimerHandler : Singleton<TimerHandler>
{
    public enum status { invalid = -1, local = 0, sever = 1 }

    public const float slowdownFactor = 0.035f;    // how slow slow motion is
    public const float slowdownLength = 2f;        // real seconds from standstill to full speed

    public static readonly TimeSpan m_timePerKey = TimeSpan.FromMinutes(GameDef.MINUTE_FOR_ONE_LIFE);
    public static readonly TimeSpan m_timePerReward = TimeSpan.FromDays(1);

    private static readonly PerWorld<Reading> s_reading = new(() => new Reading(status.local, DeviceTime, DeviceTime));

    /// <summary>What two clocks showed at the same moment.</summary>
    private readonly record struct Reading(status Status, DateTime Local, DateTime Sever);

    /// <summary>The time where the player lives, as the machine knows it.</summary>
    public static DateTime DeviceTime => World.Current.Devices.Now.ToLocalTime();

    /// <summary>The server's time once it is known, else the machine's; both where the player lives.</summary>
    public static DateTime GetCurrTime() => s_reading.Value.Sever + (DeviceTime - s_reading.Value.Local);

    /// <summary>As it was when it came.</summary>
    public static DateTime GetServerTime() => s_reading.Value.Sever;

    public static bool IsUsingLocalTime() => s_reading.Value.Status == status.local;
    public static bool IsUsingSeverTime() => s_reading.Value.Status == status.sever;

    public void ResetToLocalTime() => s_reading.Value = new Reading(status.local, DeviceTime, DeviceTime);

    /// <param name="result">In UTC.</param>
    public void OnGetTimeResult(DateTime result) => s_reading.Value = new Reading(status.sever, DeviceTime, result.ToLocalTime());

    /// <summary>Nearly stops the game; it comes back to speed by itself.</summary>
    public void DoSlowMotion() => World.Clock.Scale = slowdownFactor;

    /// <summary>Without an answer the machine's own time holds.</summary>
    public void OnPlayFabError(string error) => ResetToLocalTime();

    /// <summary>Asks the boards what time it is there.</summary>
    public void GetSeverTime()
    {
        if (!KVO.PlayfabBackendHandler.Instance.IsLoggedIn()) return;
        s_reading.Value = s_reading.Value with { Status = status.invalid };
        KVO.PlayfabBackendHandler.Instance.RequestGetTime(OnGetTimeResult, OnPlayFabError);
    }

    /// <summary>At once: whoever has called it into being asks the boards in the same step.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        ResetToLocalTime();
        KVO.PlayfabBackendHandler.Instance.RegisterListener(new LoginListener(this));
    }

    protected override void OnFrame() => World.Clock.Scale = Math.Clamp(World.Clock.Scale + World.RealClock.Delta / slowdownLength, 0f, 1f);

    private sealed class LoginListener(TimerHandler timer) : KVO.PlayfabListener
    {
        public override void OnLoginResult() => timer.GetSeverTime();
    }
}
