/*
 * Reads the version once from this class's own assembly and keeps its first three numbers.
 */
namespace Game.Runtime.Core;

public static class ApplicationInfo
{
    /// <summary>For example "1.0.0".</summary>
    public static string Version { get; } = typeof(ApplicationInfo).Assembly.GetName().Version!.ToString(3);
}
