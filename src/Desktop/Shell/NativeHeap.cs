using System.Runtime.InteropServices;

namespace Desktop.Shell;

/// <summary>
/// Makes glibc's allocator return freed memory. Left alone it keeps an arena for each thread that ever rendered a drawing, and
/// serves large buffers from them, where they stay for the rest of the run.
/// </summary>
static partial class NativeHeap
{
    const int MmapThreshold = -3;
    const int ArenaMax = -8;

    public static void Tighten()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetOption(ArenaMax, 2);
            SetOption(MmapThreshold, 256 << 10);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, with an allocator of its own.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
