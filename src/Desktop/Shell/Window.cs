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

    /// <param name="size">Without one, the window opens as large as the machine can draw fluently: maximised where it has a graphics card.</param>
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

        // Hidden, until it is known who draws and how large the window may be.
        var (wide, high) = size ?? RestoredSize();
        window = SDL_CreateWindow(Title, wide, high, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        Require(window != null);
        context = SDL_GL_CreateContext(window);
        Require(context != null);
        SDL_SetWindowMinimumSize(window, (int)(Screen.NarrowWidth * SmallestDensity), (int)(Screen.Height * SmallestDensity));
        if (size == null && GraphicsDriver.IsSoftware) OpenFluently();
        else if (size == null) SDL_MaximizeWindow(window);
        FollowScreen();
        if (!isHidden) SDL_ShowWindow(window);
        // The first picture stays for a while, so it waits for the window's size, which a software renderer learns from a swap.
        SDL_SyncWindow(window);
        Gl.Clear(Gl.ColorBufferBit);
        EndFrame();
        Measure();
    }

    /// <summary>The game's picture within the window, in device pixels from the upper left corner.</summary>
    public (int X, int Y, int Width, int Height) View { get; private set; }

    /// <summary>OpenGL counts from below.</summary>
    public int BottomOfView => height - View.Y - View.Height;

    public bool IsClosing { get; private set; }

    /// <summary>The player has gone to another window. False for one that never had the focus, as where no window manager gives it.</summary>
    public bool HasLostFocus { get; private set; }

    /// <summary>Frames a second that the screen shows evenly.</summary>
    public float FrameRate { get; private set; } = FramePacer.LeastRate;

    public bool IsMinimized => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>A message is open, and the frames wait for somebody to close it.</summary>
    public static bool IsAlerting { get; private set; }

    /// <summary>Shows a message in a window of its own and waits until it is closed. Works without OpenGL.</summary>
    public static void Alert(string message)
    {
        IsAlerting = true;
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, MessageText.Break(message), null);
        IsAlerting = false;
    }

    /// <summary>Takes the system's events one by one, so that a click between two frames counts, and at its own place.</summary>
    /// <param name="pointer">None while a script has the pointer.</param>
    public void ReadEvents(PointerState? pointer)
    {
        // A restart has forgotten the picture's size.
        Measure();
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    IsClosing = true;
                    break;
                // Later clicks count in the new picture.
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    Measure();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                    FollowScreen();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    HasLostFocus = happened.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST;
                    if (HasLostFocus) pointer?.Drop();
                    // The library keeps the screen awake from the start, also for a game that has been put away.
                    if (HasLostFocus) SDL_EnableScreenSaver();
                    else SDL_DisableScreenSaver();
                    break;
                default:
                    if (pointer != null) ReadMouse(happened, pointer);
                    break;
            }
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

    /// <summary>What a player gets who takes the window out of its maximised state: three quarters of the screen.</summary>
    static (int Width, int Height) RestoredSize() => WideSize(.75f, int.MaxValue);

    /// <summary>16:9, a part of the screen, and no higher than so many pixels.</summary>
    static (int Width, int Height) WideSize(float part, int highest)
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free)) free = new() { w = 1600, h = 900 };
        var unit = Math.Min((int)(Math.Min(free.w / 16, free.h / 9) * part), highest / 9);
        return (unit * 16, unit * 9);
    }

    /// <summary>
    /// Where the processor also draws, 1280 x 720 pixels hold 20 frames a second on eight cores. Frames and title bar need the rest
    /// of a small screen.
    /// </summary>
    void OpenFluently()
    {
        var (wide, high) = WideSize(.9f, Math.Clamp(90 * Environment.ProcessorCount, 540, 720));
        SDL_SetWindowSize(window, wide, high);
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    /// <summary>Shows a frame at each refresh of the screen, or at every second one or more where it is fast.</summary>
    void FollowScreen()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        var refreshes = FramePacer.RefreshesForFrame(mode == null ? 0 : mode->refresh_rate);
        if (mode != null && mode->refresh_rate > 0) FrameRate = mode->refresh_rate / refreshes;
        SDL_GL_SetSwapInterval(refreshes);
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
                if (happened.button.Button == SDLButton.SDL_BUTTON_LEFT)
                    pointer.IsDown = happened.button.down && (pointer.IsDown || IsInPicture(pointer.Position));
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

    /// <summary>And not on a dark edge beside it.</summary>
    static bool IsInPicture(Vector2 place) => place.X >= 0 && place.Y >= 0 && place.X < Screen.Width && place.Y < Screen.Height;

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
