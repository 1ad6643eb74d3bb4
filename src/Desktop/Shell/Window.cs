using System.Numerics;
using Desktop.Graphics;
using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop.Shell;

/// <summary>The program's window. The game's picture fills it; only a window narrower or wider than any picture has dark edges.</summary>
sealed unsafe class Window : IDisposable
{
    public const string Title = "Skerryhold";

    /// <summary>The fewest pixels for a unit. Not every window manager keeps to the minimum size.</summary>
    const float SmallestDensity = .4f;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    int width, height;

    /// <param name="size">Without one, the window opens maximised.</param>
    /// <param name="isHidden">For one who needs only the graphics driver.</param>
    /// <exception cref="IOException">There is no display, or no OpenGL 3.3.</exception>
    public Window((int Width, int Height)? size, bool isHidden = false)
    {
        // WindowHost handles the signals, so that progress is saved.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With XInput2, a very short click arrives twice under a window manager that replays clicks to set the focus.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        Require(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        // Without a display the library falls back to drivers that show nothing.
        Require(SDL_GetCurrentVideoDriver() is not ("offscreen" or "dummy"));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        var (wide, high) = size ?? RestoredSize();
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (size == null) flags |= SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
        if (isHidden) flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        window = SDL_CreateWindow(Title, wide, high, flags);
        Require(window != null);
        context = SDL_GL_CreateContext(window);
        Require(context != null);
        SDL_GL_SetSwapInterval(1);
        SDL_SetWindowMinimumSize(window, (int)(Screen.NarrowWidth * SmallestDensity), (int)(Screen.Height * SmallestDensity));
        Measure();
    }

    /// <summary>The game's picture within the window, in device pixels from the upper left corner.</summary>
    public (int X, int Y, int Width, int Height) View { get; private set; }

    /// <summary>OpenGL counts from below.</summary>
    public int BottomOfView => height - View.Y - View.Height;

    public bool IsClosing { get; private set; }

    public bool IsMinimized => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>Shows a message in a window of its own and waits until it is closed. Works without OpenGL.</summary>
    public static void Alert(string message) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, message, null);

    /// <summary>Follows the window's size, then takes the system's events one by one, so that a click between two frames counts, and at its own place.</summary>
    /// <param name="pointer">None while a script has the pointer.</param>
    public void ReadEvents(PointerState? pointer)
    {
        Measure();
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            if (happened.Type == SDL_EventType.SDL_EVENT_QUIT) IsClosing = true;
            else if (pointer != null) ReadMouse(happened, pointer);
        }
    }

    /// <summary>Call before anything of a frame is drawn.</summary>
    public void BeginFrame()
    {
        Gl.Viewport(0, 0, width, height);
        Gl.ClearColor(.06f, .09f, .12f, 1);
        Gl.Clear(Gl.ColorBufferBit | Gl.DepthBufferBit);
        Gl.Viewport(View.X, BottomOfView, View.Width, View.Height);
    }

    public void EndFrame() => SDL_GL_SwapWindow(window);

    public void SetIcon(ReadOnlySpan<byte> rgba, int size)
    {
        fixed (byte* pixels = rgba)
        {
            var icon = SDL_CreateSurfaceFrom(size, size, SDL_PIXELFORMAT_RGBA32, (nint)pixels, size * 4);
            SDL_SetWindowIcon(window, icon);
            SDL_DestroySurface(icon);
        }
    }

    /// <summary>The game's picture as it was drawn last: rows from below, four bytes a pixel.</summary>
    public byte[] ReadPixels()
    {
        var pixels = new byte[View.Width * View.Height * 4];
        fixed (byte* target = pixels) Gl.ReadPixels(View.X, BottomOfView, View.Width, View.Height, Gl.Rgba, Gl.UnsignedByte, target);
        return pixels;
    }

    /// <summary>Writes the game's picture as it was drawn last; call before <see cref="EndFrame"/>. False if nothing is on it.</summary>
    public bool Save(string path)
    {
        using var picture = new SKBitmap(new SKImageInfo(View.Width, View.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = picture.GetPixelSpan();
        var upsideDown = ReadPixels();
        var row = picture.RowBytes;
        for (var y = 0; y < View.Height; y++) upsideDown.AsSpan((View.Height - 1 - y) * row, row).CopyTo(pixels[(y * row)..]);

        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        data.SaveTo(file);
        return !PictureCheck.IsEmpty(pixels);
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }

    static void Require(bool isDone)
    {
        if (!isDone) throw new IOException($"No window can be opened here: it takes a display and OpenGL 3.3. {SDL_GetError()}");
    }

    /// <summary>What a player gets who takes the window out of its maximised state: 16:9, and three quarters of the screen.</summary>
    static (int Width, int Height) RestoredSize()
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free)) return (1280, 720);
        var part = Math.Min(free.w / 16, free.h / 9) * 3 / 4;
        return (part * 16, part * 9);
    }

    void ReadMouse(in SDL_Event happened, PointerState pointer)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                pointer.Position = ToUnits(happened.motion.x, happened.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                pointer.Position = ToUnits(happened.button.x, happened.button.y);
                if (happened.button.Button == SDLButton.SDL_BUTTON_LEFT) pointer.IsDown = happened.button.down;
                if (happened.button.Button == SDLButton.SDL_BUTTON_RIGHT) pointer.IsSecondDown = happened.button.down;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                pointer.TurnWheel(happened.wheel.y);
                break;
        }
    }

    /// <summary>From the window's own coordinates to units of the game's picture.</summary>
    Vector2 ToUnits(float x, float y)
    {
        var pixel = new Vector2(x, y) * SDL_GetWindowPixelDensity(window);
        return new((pixel.X - View.X) / Screen.Density, Screen.Height - (pixel.Y - View.Y) / Screen.Density);
    }

    void Measure()
    {
        int wide, high;
        // A minimised window may have no size; it keeps the last one.
        if (SDL_GetWindowSizeInPixels(window, &wide, &high) && wide > 0 && high > 0) (width, height) = (wide, high);
        var density = Math.Max(Math.Min(width / Screen.NarrowWidth, height / Screen.Height), SmallestDensity);
        // Divided only where there is more, since a narrow picture has to be exactly as wide as its screens.
        Screen.Width = width > Screen.NarrowWidth * density + .5f ? MathF.Min(width / density, Screen.WidestWidth) : Screen.NarrowWidth;
        var viewWidth = (int)MathF.Round(Screen.Width * density);
        var viewHeight = (int)MathF.Round(Screen.Height * density);
        View = ((width - viewWidth) / 2, (height - viewHeight) / 2, viewWidth, viewHeight);
        Screen.Density = density;
    }
}
