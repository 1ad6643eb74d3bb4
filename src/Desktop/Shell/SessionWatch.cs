using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Desktop.Shell;

/// <summary>
/// Ends the program when its Wayland session has ended, as when the player logs out, and the frames go on. Mostly the library notices and
/// closes the window. Every third time or so it waits for the session for good, and neither a signal nor the next start would get past it.
/// </summary>
sealed partial class SessionWatch : IDisposable
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>How long the frames have to end in order. To end the program while they are being drawn can crash it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    readonly nint session;
    readonly Timer? timer;
    bool hasEnded;

    /// <summary>Call when the window is open. Elsewhere than under Wayland there is nothing to watch.</summary>
    public SessionWatch()
    {
        session = SDL_GetPointerProperty(SDL_GetGlobalProperties(), SDL_PROP_GLOBAL_VIDEO_WAYLAND_WL_DISPLAY_POINTER, 0);
        if (session != 0) timer = new(_ => Look(), null, Pause, Pause);
    }

    public void Dispose() => timer?.Dispose();

    void Look()
    {
        // What waits to be saved is written on the way out.
        if (hasEnded) Environment.Exit(0);
        hasEnded = GetError(session) != 0;
        if (hasEnded) timer!.Change(Patience, Timeout.InfiniteTimeSpan);
    }

    [LibraryImport("libwayland-client.so.0", EntryPoint = "wl_display_get_error")]
    private static partial int GetError(nint display);
}
