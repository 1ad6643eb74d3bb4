using System.Runtime.InteropServices;

namespace Desktop.Graphics;

/// <summary>Finds the functions of the graphics driver by name; the window's context must be current.</summary>
static unsafe class GlLoader
{
    static readonly IntPtr Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll" :
        OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    static readonly delegate* unmanaged<byte*, IntPtr> Ask = FindAsk();

    public static void* Find(string name)
    {
        var text = Marshal.StringToCoTaskMemUTF8(name);
        var found = Ask == null ? IntPtr.Zero : Ask((byte*)text);
        Marshal.FreeCoTaskMem(text);
        // Some drivers answer small numbers for what they lack, and none at all for the oldest functions.
        if ((nint)found is >= -1 and <= 3) NativeLibrary.TryGetExport(Library, name, out found);
        return found == IntPtr.Zero ? throw new EntryPointNotFoundException($"The graphics driver lacks {name}; it takes OpenGL 3.3") : (void*)found;
    }

    static delegate* unmanaged<byte*, IntPtr> FindAsk()
    {
        foreach (var name in (string[])["wglGetProcAddress", "glXGetProcAddressARB", "glXGetProcAddress"])
            if (NativeLibrary.TryGetExport(Library, name, out var found)) return (delegate* unmanaged<byte*, IntPtr>)found;
        return null;
    }
}
