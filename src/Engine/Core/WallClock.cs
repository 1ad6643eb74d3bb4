namespace Engine;

/// <summary>The local date and time. All calendar time comes from here, so that tests can set it.</summary>
public static class WallClock
{
    public static TimeProvider Provider { get; set; } = TimeProvider.System;

    public static DateTime Now => Provider.GetLocalNow().DateTime;

    public static DateTime Today => Now.Date;
}
