using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using Engine;
using Raylib_cs;
using SkiaSharp;

namespace Desktop.Shell;

/// <summary>The program's window. The game's picture keeps its shape in it; what is left over stays dark.</summary>
sealed unsafe class Window : IDisposable
{
    // Pixels for a unit. Not every system keeps to it, and what is drawn must have some size.
    const float Smallest = .4f;

    int width, height;

    /// <param name="size">Without one, it is as large as suits the monitor.</param>
    public Window((int Width, int Height)? size, string title)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.VSyncHint);
        var (wide, high) = size ?? ((int)Screen.Width, (int)Screen.Height);
        Raylib.SetTraceLogCallback(&EndWithoutWindow);
        Raylib.InitWindow(wide, high, title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize((int)(Screen.Width * Smallest), (int)(Screen.Height * Smallest));
        if (size == null) SuitMonitor();
        Measure();
    }

    /// <summary>The game's picture within the window, in device pixels from the upper left corner.</summary>
    public (int X, int Y, int Width, int Height) View { get; private set; }

    /// <summary>The graphics library counts from below.</summary>
    public int BottomOfView => height - View.Y - View.Height;

    public bool IsClosing => Raylib.WindowShouldClose();

    public bool IsMinimized => Raylib.IsWindowMinimized();

    /// <summary>From the window's own coordinates to units of the game's picture.</summary>
    public Vector2 ToUnits(Vector2 place)
    {
        var pixel = place * new Vector2((float)width / Raylib.GetScreenWidth(), (float)height / Raylib.GetScreenHeight());
        return new((pixel.X - View.X) / Screen.Density, Screen.Height - (pixel.Y - View.Y) / Screen.Density);
    }

    /// <summary>Follows the window's size; call before anything of a frame is drawn.</summary>
    public void BeginFrame()
    {
        Measure();
        Gl.Viewport(0, 0, width, height);
        Gl.ClearColor(.06f, .09f, .12f, 1);
        Gl.Clear(Gl.ColorBufferBit | Gl.DepthBufferBit);
        Gl.Viewport(View.X, BottomOfView, View.Width, View.Height);
    }

    public void EndFrame() => Raylib.EndDrawing();

    public void SetIcon(ReadOnlySpan<byte> rgba, int size)
    {
        fixed (byte* pixels = rgba)
            Raylib.SetWindowIcon(new() { Data = pixels, Width = size, Height = size, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    /// <summary>Writes the game's picture as it was drawn last; call before <see cref="EndFrame"/>. False if nothing is on it.</summary>
    public bool Save(string path)
    {
        var pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
            using var whole = SKImage.FromPixelCopy(info, (IntPtr)pixels);
            using var part = whole.Subset(SKRectI.Create(View.X, View.Y, View.Width, View.Height));
            using var data = part.Encode(SKEncodedImageFormat.Png, 100);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using var file = File.Create(path);
            data.SaveTo(file);
            return !PictureCheck.IsEmpty(new(pixels, width * height * 4));
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Dispose() => Raylib.CloseWindow();

    /// <summary>Where no window can be opened, the library says so, goes on all the same, and crashes.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void EndWithoutWindow(int level, sbyte* text, sbyte* arguments)
    {
        // No graphics interface, not its version 3.3, no fitting format, no display. Others do no harm.
        string[] fatal = ["65542", "65543", "65545", "65550"];
        var message = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (!fatal.Any(code => message.Contains($"Error: {code}", StringComparison.Ordinal))) return;
        Log.Error($"No window can be opened here: it takes a display and OpenGL 3.3 ({message})");
        Environment.Exit(1);
    }

    /// <summary>Most of the monitor's height, in steps at which a picture's edges fall onto whole pixels.</summary>
    static void SuitMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        int monitorWidth = Raylib.GetMonitorWidth(monitor), monitorHeight = Raylib.GetMonitorHeight(monitor);
        var scale = monitorHeight * .88f / Screen.Height;
        if (scale > 1) scale = MathF.Floor(scale * 4) / 4;
        int width = (int)(Screen.Width * scale), height = (int)(Screen.Height * scale);
        if (height <= 0 || height == (int)Screen.Height) return;
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((monitorWidth - width) / 2, (monitorHeight - height) / 2);
    }

    void Measure()
    {
        // A window put away has no size; it keeps the last one.
        if (Raylib.GetRenderWidth() is var wide and > 0 && Raylib.GetRenderHeight() is var high and > 0) (width, height) = (wide, high);
        var density = Math.Max(Math.Min(width / Screen.Width, height / Screen.Height), Smallest);
        int w = (int)MathF.Round(Screen.Width * density), h = (int)MathF.Round(Screen.Height * density);
        View = ((width - w) / 2, (height - h) / 2, w, h);
        Screen.Density = density;
    }
}
