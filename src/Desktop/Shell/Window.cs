using Engine;
using Raylib_cs;
using SkiaSharp;

namespace Desktop.Shell;

/// <summary>The program's window. The game's picture keeps its shape in it; what is left over stays dark.</summary>
public sealed unsafe class Window : IDisposable
{
    public Window(int width, int height, string title)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new IOException("No window can be opened here: it takes a display and OpenGL 3.3");
        Raylib.SetExitKey(KeyboardKey.Null);
        Measure();
    }

    /// <summary>The game's picture within the window, in device pixels from the upper left corner.</summary>
    public (int X, int Y, int Width, int Height) View { get; private set; }

    public bool IsClosing => Raylib.WindowShouldClose();

    /// <summary>Follows the window's size; call before anything of a frame is drawn.</summary>
    public void BeginFrame()
    {
        Measure();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.ClearColor(0x10, 0x16, 0x1E, 255);
        Rlgl.ClearScreenBuffers();
        var (x, y, width, height) = View;
        Rlgl.Viewport(x, Raylib.GetRenderHeight() - y - height, width, height);
    }

    public void EndFrame() => Raylib.EndDrawing();

    /// <summary>Writes the game's picture as it was drawn last; call before <see cref="EndFrame"/>.</summary>
    public void Save(string path)
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        var pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
            using var whole = SKImage.FromPixelCopy(info, (IntPtr)pixels);
            var (x, y, w, h) = View;
            using var part = whole.Subset(SKRectI.Create(x, y, w, h));
            using var data = part.Encode(SKEncodedImageFormat.Png, 100);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using var file = File.Create(path);
            data.SaveTo(file);
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Dispose() => Raylib.CloseWindow();

    void Measure()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        var density = Math.Min(width / Screen.Width, height / Screen.Height);
        int w = (int)MathF.Round(Screen.Width * density), h = (int)MathF.Round(Screen.Height * density);
        View = ((width - w) / 2, (height - h) / 2, w, h);
        Screen.Density = density;
    }
}
