namespace Desktop.Graphics;

/// <summary>Finds the functions of the graphics driver by name; the window's context must be current.</summary>
static unsafe class GlLoader
{
    public static void* Find(string name) => SDL.SDL3.SDL_GL_GetProcAddress(name) is var found and not 0
        ? (void*)found
        : throw new EntryPointNotFoundException($"The graphics driver lacks {name}; it takes OpenGL 3.3");
}
