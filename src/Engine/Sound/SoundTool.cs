using System.Diagnostics;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Renders and measures sounds from the command line.</summary>
public static class SoundTool
{
    public static int Run(string[] args)
    {
        var sources = new SoundSources(ContentFolder.Root);
        var library = new SoundLibrary(sources);
        for (var round = 0; round < 1; round++)
        {
            var watch = Stopwatch.StartNew();
            var cpu = Process.GetCurrentProcess().TotalProcessorTime;
            library.Open();
            foreach (var cue in library.Cues) library.Wait(cue);
            Console.WriteLine($"all {watch.Elapsed.TotalSeconds:0.00} s, cpu {(Process.GetCurrentProcess().TotalProcessorTime - cpu).TotalSeconds:0.00}");
        }
        return 0;
    }
}
