using Desktop.Shell;
using Engine;

if (args is ["--bench-world", .. var wishes]) return Desktop.World.WorldBench.Run(wishes);
if (args is ["--sounds", .. var sounds]) return Engine.Sound.SoundTool.Run(sounds);
if (!Options.TryParse(args, out var options, out var mistake))
{
    Console.Error.WriteLine(mistake);
    return 2;
}
if (options.Help)
{
    Console.WriteLine(Options.Usage);
    return 0;
}

try
{
    using var player = new Player(options);
    return player.Run();
}
catch (Exception error) when (error is FormatException or IOException)
{
    Log.Error(error.Message);
    return 1;
}
