using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Desktop.Shell;

/// <summary>
/// Ends the program when its Wayland session has ended, as when the player logs out. The library would wait for the session's next frame for
/// good, and neither a signal nor the next start would get past it.
/// </summary>
sealed partial class SessionWatch : IDisposable
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    readonly Timer? timer;

    /// <summary>Call when the window is open. Elsewhere than under Wayland there is nothing to watch.</summary>
    public SessionWatch()
    {
        var session = SDL_GetPointerProperty(SDL_GetGlobalProperties(), SDL_PROP_GLOBAL_VIDEO_WAYLAND_WL_DISPLAY_POINTER, 0);
        if (session != 0) timer = new(_ => Look(session), null, Pause, Pause);
    }

    public void Dispose() => timer?.Dispose();

    static void Look(nint session)
    {
        // What waits to be saved is written on the way out.
        if (GetError(session) != 0) Environment.Exit(0);
    }

    [LibraryImport("libwayland-client.so.0", EntryPoint = "wl_display_get_error")]
    private static partial int GetError(nint display);
}
