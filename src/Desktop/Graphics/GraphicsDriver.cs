namespace Desktop.Graphics;

/// <summary>Who draws. The window's context must be current.</summary>
static unsafe class GraphicsDriver
{
    static readonly string[] SoftwareNames = ["llvmpipe", "softpipe", "SwiftShader", "Apple Software Renderer", "Microsoft Basic Render Driver", "GDI Generic"];

    public static string Name { get; } = new((sbyte*)Gl.GetString(Gl.RendererName));

    /// <summary>A software renderer: the processor does the work of a graphics card.</summary>
    public static bool IsSoftware { get; } = SoftwareNames.Any(Name.Contains);
}
