namespace Engine;

/// <summary>Where the authored data lies: beside the program, or above it while it is run from its sources.</summary>
public static class ContentFolder
{
    static string? root;

    public static string Root
    {
        get => root ??= Find() ?? throw new DirectoryNotFoundException("The folder \"content\" is missing beside the program");
        set => root = value;
    }

    public static string PathOf(string relative) => Path.Combine(Root, relative);

    static string? Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            // Where letter case does not count, src/Content would pass for it.
            var candidate = Path.Combine(at.FullName, "content");
            if (Directory.Exists(Path.Combine(candidate, "config"))) return candidate;
        }
        return null;
    }
}
