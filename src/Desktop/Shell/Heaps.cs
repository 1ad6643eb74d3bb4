using System.Runtime.InteropServices;

namespace Desktop.Shell;

/// <summary>Returns to the system what loading has used and a battle does not need.</summary>
static partial class Heaps
{
    const int TrimThreshold = -1;
    const int MmapThreshold = -3;
    const int ArenaMax = -8;

    /// <summary>Takes some tens of milliseconds; call it behind a loading screen.</summary>
    public static void Compact()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        TrimNative();
    }

    /// <summary>Returns the gaps between native blocks. It stops no thread.</summary>
    public static void TrimNative() => WithGlibc(static () => Trim(0));

    /// <summary>
    /// Left alone, glibc keeps an arena for each thread that ever rendered a drawing, and serves large buffers from them, where they
    /// stay for the rest of the run.
    /// </summary>
    public static void TightenNative() => WithGlibc(static () =>
    {
        SetOption(ArenaMax, 1);
        // A software renderer takes and frees a megabyte of vertices for every draw call, and tens of them for a frame's tiles.
        // With lower thresholds the system maps all that anew each time, and the map falls from 20 frames a second to 2.
        SetOption(MmapThreshold, 2 << 20);
        SetOption(TrimThreshold, 32 << 20);
    });

    static void WithGlibc(Action call)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            call();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with an allocator of its own.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint keptBytes);
}
