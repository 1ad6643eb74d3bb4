/*
 * Wraps a framebuffer whose colour and depth textures are made only when Fit first gives it a
 * size. The constructor fixes which of the two exist and in what format; Fit replaces them
 * whenever the size changes. Call Fit before Bind or CopyDepthTo, since both use the stored size.
 * Fit and Bind leave this framebuffer bound.
 */
namespace Desktop.Graphics;

/// <summary>A picture that can be drawn into and read from, once it has been given a size.</summary>
public sealed unsafe class Target : IDisposable
{
    readonly uint framebuffer, format, depthFormat;

    public Target(uint format = Gl.Rgba8, bool color = true, bool depth = false, uint depthFormat = Gl.DepthComponent24)
    {
        // Zero marks a part that is absent; Fit tests for it.
        this.format = color ? format : 0;
        this.depthFormat = depth ? depthFormat : 0;
        uint made;
        Gl.GenFramebuffers(1, &made);
        framebuffer = made;
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        if (!color)
        {
            // With no colour texture, drawing and reading colour must be switched off, or OpenGL
            // 3.3 may count the framebuffer as incomplete.
            Gl.DrawBuffer(0);
            Gl.ReadBuffer(0);
        }
    }

    public int Width { get; private set; }
    public int Height { get; private set; }
    public uint Color { get; private set; }
    public uint Depth { get; private set; }

    /// <summary>What was drawn is lost if this changes the size.</summary>
    public void Fit(int width, int height)
    {
        if (Width == width && Height == height) return;
        // The new textures may get other numbers, so read Color and Depth again after a change of
        // size.
        Empty();
        (Width, Height) = (width, height);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        if (format != 0)
        {
            // Null pixels reserve the memory without filling it.
            Color = Textures.Create(width, height, format, Gl.Rgba, format == Gl.Rgba8 ? Gl.UnsignedByte : Gl.HalfFloat, null);
            Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment0, Gl.Texture2D, Color, 0);
        }
        if (depthFormat != 0)
        {
            Depth = Textures.Create(width, height, depthFormat, Gl.DepthComponent, Gl.UnsignedInt, null);
            Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, Depth, 0);
        }
        var state = Gl.CheckFramebufferStatus(Gl.Framebuffer);
        if (state != Gl.FramebufferComplete) throw new InvalidOperationException($"The graphics driver refuses a target of {width} x {height}: 0x{state:X}");
    }

    public void Bind()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.Viewport(0, 0, Width, Height);
    }

    public void CopyDepthTo(Target other)
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, framebuffer);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, other.framebuffer);
        // OpenGL copies depth only with Nearest, and only between equal depth formats.
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, Gl.DepthBufferBit, Gl.Nearest);
    }

    public void Dispose()
    {
        var gone = framebuffer;
        Gl.DeleteFramebuffers(1, &gone);
        Empty();
    }

    void Empty()
    {
        // Textures.Delete skips 0, so an absent part or a target never fitted needs no test here.
        Textures.Delete(Color);
        Textures.Delete(Depth);
    }
}
