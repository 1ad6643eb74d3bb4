namespace Engine;

/// <summary>Where a program keeps what belongs to its user.</summary>
public static class UserFolders
{
    /// <summary>
    /// The place that each system has for lasting data: $XDG_DATA_HOME or ~/.local/share, Application Support, or AppData\Local.
    /// </summary>
    public static string Data(string program)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), program);
    }
}
