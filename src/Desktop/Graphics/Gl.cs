/*
 * Binds the process to OpenGL through raw function pointers, each found by its C name through
 * GlLoader, with the enum values they take as constants below. Touching any of the static fields
 * runs all the lookups in one go, from top to bottom, so the first touch has to come after the
 * window is open. From then on a call goes straight to the driver, with no marshalling and no
 * check of glGetError. Most calls act on state that an earlier call has set, such as the bound
 * buffer, the active texture unit or the program in use, so their order matters; Buffers shows the
 * pattern of generate, bind, fill.
 */
namespace Desktop.Graphics;

/// <summary>The functions of OpenGL 3.3 that the drawing side calls, under their own names.</summary>
public static unsafe class Gl
{
    // Looked up at the first call and not earlier: before the window is open there is nothing to find.
    static Gl() { }

    /// <summary>
    /// The cast is not checked against the C function: a wrong count or size of arguments compiles
    /// and then corrupts the call. Enums and names are uint, sizes and places int, byte counts
    /// nint.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, void> Viewport = (delegate* unmanaged<int, int, int, int, void>)GlLoader.Find("glViewport");
    /// <summary>
    /// Takes bits that can be joined: ColorBufferBit | DepthBufferBit is 0x4100. Depth stays as it
    /// was while DepthMask is off.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> Clear = (delegate* unmanaged<uint, void>)GlLoader.Find("glClear");
    public static readonly delegate* unmanaged<float, float, float, float, void> ClearColor =
        (delegate* unmanaged<float, float, float, float, void>)GlLoader.Find("glClearColor");
    public static readonly delegate* unmanaged<uint, void> Enable = (delegate* unmanaged<uint, void>)GlLoader.Find("glEnable");
    public static readonly delegate* unmanaged<uint, void> Disable = (delegate* unmanaged<uint, void>)GlLoader.Find("glDisable");
    /// <summary>
    /// GLboolean is one byte, so 0 forbids writing depth and 1 allows it; a C# bool would need
    /// marshalling.
    /// </summary>
    public static readonly delegate* unmanaged<byte, void> DepthMask = (delegate* unmanaged<byte, void>)GlLoader.Find("glDepthMask");
    public static readonly delegate* unmanaged<uint, void> DepthFunc = (delegate* unmanaged<uint, void>)GlLoader.Find("glDepthFunc");
    /// <summary>
    /// Only picks the side to drop. Nothing is dropped until Enable(CullFaceCap), and FrontFace
    /// decides which winding counts as front.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> CullFace = (delegate* unmanaged<uint, void>)GlLoader.Find("glCullFace");
    public static readonly delegate* unmanaged<uint, void> FrontFace = (delegate* unmanaged<uint, void>)GlLoader.Find("glFrontFace");
    /// <summary>
    /// Source and target factor for colour, then the same pair for alpha. With One and
    /// OneMinusSourceAlpha for alpha, .5 laid over .5 gives .5 + .5 * .5 = .75; with SourceAlpha in
    /// place of One it would be only .5.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, uint, uint, void> BlendFuncSeparate =
        (delegate* unmanaged<uint, uint, uint, uint, void>)GlLoader.Find("glBlendFuncSeparate");
    public static readonly delegate* unmanaged<uint, void> BlendEquation = (delegate* unmanaged<uint, void>)GlLoader.Find("glBlendEquation");
    /// <summary>
    /// Gives a zero-terminated string that the driver owns: copy it, never free it.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*> GetString = (delegate* unmanaged<uint, byte*>)GlLoader.Find("glGetString");
    public static readonly delegate* unmanaged<int, uint*, void> GenTextures = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenTextures");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteTextures = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glDeleteTextures");
    public static readonly delegate* unmanaged<uint, uint, void> BindTexture = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glBindTexture");
    /// <summary>
    /// Wants Texture0 + unit, so unit 3 is 0x84C3, while BindSampler and a sampler's Uniform1i want
    /// the plain 3. BindTexture then works on the unit chosen here.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> ActiveTexture = (delegate* unmanaged<uint, void>)GlLoader.Find("glActiveTexture");
    /// <summary>
    /// Arguments after the level are internal format, width, height and border. Null data reserves
    /// the texture with undefined content. By default rows are read at multiples of four bytes, so
    /// an R8 image 5 wide takes 8 bytes a row.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GlLoader.Find("glTexImage2D");
    /// <summary>
    /// Has the same pointer type as TexImage2D, but after the level come x, y, width and height, so
    /// the compiler does not notice when the two are mixed up. The rectangle must lie within a
    /// level that already exists.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexSubImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GlLoader.Find("glTexSubImage2D");
    /// <summary>
    /// The value is an int while the constants here are uint, so passing Linear or ClampToEdge
    /// needs a cast.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, int, void> TexParameteri =
        (delegate* unmanaged<uint, uint, int, void>)GlLoader.Find("glTexParameteri");
    public static readonly delegate* unmanaged<uint, void> GenerateMipmap = (delegate* unmanaged<uint, void>)GlLoader.Find("glGenerateMipmap");
    public static readonly delegate* unmanaged<int, uint*, void> GenSamplers = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenSamplers");
    public static readonly delegate* unmanaged<uint, uint, int, void> SamplerParameteri =
        (delegate* unmanaged<uint, uint, int, void>)GlLoader.Find("glSamplerParameteri");
    /// <summary>
    /// While a sampler is bound to a unit, its filter, wrap and compare settings replace those of
    /// the texture there; 0 gives the texture its own back.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, void> BindSampler = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glBindSampler");
    public static readonly delegate* unmanaged<int, uint*, void> GenFramebuffers = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenFramebuffers");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteFramebuffers =
        (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glDeleteFramebuffers");
    public static readonly delegate* unmanaged<uint, uint, void> BindFramebuffer = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glBindFramebuffer");
    public static readonly delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D =
        (delegate* unmanaged<uint, uint, uint, uint, int, void>)GlLoader.Find("glFramebufferTexture2D");
    public static readonly delegate* unmanaged<uint, uint> CheckFramebufferStatus = (delegate* unmanaged<uint, uint>)GlLoader.Find("glCheckFramebufferStatus");
    /// <summary>
    /// Takes corners and not sizes: x0, y0, x1, y1 of the source, then of the target. Copies from
    /// what is bound as ReadFramebuffer to what is bound as DrawFramebuffer; depth can only be
    /// copied with Nearest.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)GlLoader.Find("glBlitFramebuffer");
    /// <summary>
    /// Remembered per framebuffer, as is ReadBuffer. One with depth alone needs 0, for none, in
    /// both, or 3.3 reports it as incomplete.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> DrawBuffer = (delegate* unmanaged<uint, void>)GlLoader.Find("glDrawBuffer");
    public static readonly delegate* unmanaged<uint, void> ReadBuffer = (delegate* unmanaged<uint, void>)GlLoader.Find("glReadBuffer");
    public static readonly delegate* unmanaged<int, uint*, void> GenBuffers = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenBuffers");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteBuffers = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glDeleteBuffers");
    /// <summary>
    /// A binding to ElementArrayBuffer is stored in the bound vertex array, so binding an index
    /// buffer at the wrong moment changes that array. A binding to ArrayBuffer is not stored there.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, void> BindBuffer = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glBindBuffer");
    /// <summary>
    /// Replaces the whole storage, with the size in bytes. Null data only reserves it, which
    /// Buffers.Create relies on before it fills in the runs.
    /// </summary>
    public static readonly delegate* unmanaged<uint, nint, void*, uint, void> BufferData =
        (delegate* unmanaged<uint, nint, void*, uint, void>)GlLoader.Find("glBufferData");
    /// <summary>
    /// Offset and size are in bytes and must stay within what BufferData reserved. Runs of 100 and
    /// 50 items of 16 bytes go to 0 and 1600 in a buffer of 2400.
    /// </summary>
    public static readonly delegate* unmanaged<uint, nint, nint, void*, void> BufferSubData =
        (delegate* unmanaged<uint, nint, nint, void*, void>)GlLoader.Find("glBufferSubData");
    /// <summary>
    /// The index here must equal the one given to UniformBlockBinding; that number is all that
    /// joins a buffer to a shader's block.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, uint, void> BindBufferBase =
        (delegate* unmanaged<uint, uint, uint, void>)GlLoader.Find("glBindBufferBase");
    public static readonly delegate* unmanaged<int, uint*, void> GenVertexArrays = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenVertexArrays");
    public static readonly delegate* unmanaged<int, uint*, void> DeleteVertexArrays =
        (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glDeleteVertexArrays");
    public static readonly delegate* unmanaged<uint, void> BindVertexArray = (delegate* unmanaged<uint, void>)GlLoader.Find("glBindVertexArray");
    public static readonly delegate* unmanaged<uint, void> EnableVertexAttribArray =
        (delegate* unmanaged<uint, void>)GlLoader.Find("glEnableVertexAttribArray");
    /// <summary>
    /// Keeps the buffer that is bound to ArrayBuffer at this moment, so bind first. The last
    /// argument is a byte offset into that buffer, hence nint and not a pointer.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer =
        (delegate* unmanaged<uint, int, uint, byte, int, nint, void>)GlLoader.Find("glVertexAttribPointer");
    /// <summary>
    /// 0 moves the attribute on with each vertex, 1 with each instance.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, void> VertexAttribDivisor =
        (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glVertexAttribDivisor");
    public static readonly delegate* unmanaged<uint, int, int, int, void> DrawArraysInstanced =
        (delegate* unmanaged<uint, int, int, int, void>)GlLoader.Find("glDrawArraysInstanced");
    /// <summary>
    /// The nint is a byte offset into the index buffer: starting at index 6 of UnsignedInt means
    /// 24.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, uint, nint, int, void> DrawElementsInstanced =
        (delegate* unmanaged<uint, int, uint, nint, int, void>)GlLoader.Find("glDrawElementsInstanced");
    public static readonly delegate* unmanaged<uint, uint> CreateShader = (delegate* unmanaged<uint, uint>)GlLoader.Find("glCreateShader");
    /// <summary>
    /// Null for the lengths means that the sources end in a zero byte. The text is copied, so it
    /// need only stay pinned during the call.
    /// </summary>
    public static readonly delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource =
        (delegate* unmanaged<uint, int, byte**, int*, void>)GlLoader.Find("glShaderSource");
    public static readonly delegate* unmanaged<uint, void> CompileShader = (delegate* unmanaged<uint, void>)GlLoader.Find("glCompileShader");
    public static readonly delegate* unmanaged<uint, uint, int*, void> GetShaderiv =
        (delegate* unmanaged<uint, uint, int*, void>)GlLoader.Find("glGetShaderiv");
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog =
        (delegate* unmanaged<uint, int, int*, byte*, void>)GlLoader.Find("glGetShaderInfoLog");
    /// <summary>
    /// A shader still attached to a program is only marked, and goes once it is detached or the
    /// program is deleted.
    /// </summary>
    public static readonly delegate* unmanaged<uint, void> DeleteShader = (delegate* unmanaged<uint, void>)GlLoader.Find("glDeleteShader");
    public static readonly delegate* unmanaged<uint> CreateProgram = (delegate* unmanaged<uint>)GlLoader.Find("glCreateProgram");
    public static readonly delegate* unmanaged<uint, uint, void> AttachShader = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glAttachShader");
    public static readonly delegate* unmanaged<uint, uint, void> DetachShader = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glDetachShader");
    /// <summary>
    /// Counts only from the next LinkProgram on; a program already linked keeps its locations.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, byte*, void> BindAttribLocation =
        (delegate* unmanaged<uint, uint, byte*, void>)GlLoader.Find("glBindAttribLocation");
    public static readonly delegate* unmanaged<uint, void> LinkProgram = (delegate* unmanaged<uint, void>)GlLoader.Find("glLinkProgram");
    public static readonly delegate* unmanaged<uint, uint, int*, void> GetProgramiv =
        (delegate* unmanaged<uint, uint, int*, void>)GlLoader.Find("glGetProgramiv");
    public static readonly delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog =
        (delegate* unmanaged<uint, int, int*, byte*, void>)GlLoader.Find("glGetProgramInfoLog");
    public static readonly delegate* unmanaged<uint, void> UseProgram = (delegate* unmanaged<uint, void>)GlLoader.Find("glUseProgram");
    public static readonly delegate* unmanaged<uint, uint, int, int*, int*, uint*, byte*, void> GetActiveAttrib =
        (delegate* unmanaged<uint, uint, int, int*, int*, uint*, byte*, void>)GlLoader.Find("glGetActiveAttrib");
    public static readonly delegate* unmanaged<uint, byte*, int> GetAttribLocation =
        (delegate* unmanaged<uint, byte*, int>)GlLoader.Find("glGetAttribLocation");
    public static readonly delegate* unmanaged<uint, uint, int, int*, int*, uint*, byte*, void> GetActiveUniform =
        (delegate* unmanaged<uint, uint, int, int*, int*, uint*, byte*, void>)GlLoader.Find("glGetActiveUniform");
    /// <summary>
    /// Gives -1 for a name that is not active, also when the compiler dropped an unused uniform.
    /// The Uniform calls ignore -1, and otherwise write to the program in use.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*, int> GetUniformLocation =
        (delegate* unmanaged<uint, byte*, int>)GlLoader.Find("glGetUniformLocation");
    /// <summary>
    /// An unknown name gives 0xFFFFFFFF and not -1, since the result is unsigned.
    /// </summary>
    public static readonly delegate* unmanaged<uint, byte*, uint> GetUniformBlockIndex =
        (delegate* unmanaged<uint, byte*, uint>)GlLoader.Find("glGetUniformBlockIndex");
    public static readonly delegate* unmanaged<uint, uint, uint, void> UniformBlockBinding =
        (delegate* unmanaged<uint, uint, uint, void>)GlLoader.Find("glUniformBlockBinding");
    public static readonly delegate* unmanaged<int, int, void> Uniform1i = (delegate* unmanaged<int, int, void>)GlLoader.Find("glUniform1i");
    public static readonly delegate* unmanaged<int, float, void> Uniform1f = (delegate* unmanaged<int, float, void>)GlLoader.Find("glUniform1f");
    public static readonly delegate* unmanaged<int, float, float, void> Uniform2f = (delegate* unmanaged<int, float, float, void>)GlLoader.Find("glUniform2f");
    public static readonly delegate* unmanaged<int, float, float, float, float, void> Uniform4f =
        (delegate* unmanaged<int, float, float, float, float, void>)GlLoader.Find("glUniform4f");
    public static readonly delegate* unmanaged<int, uint*, void> GenQueries = (delegate* unmanaged<int, uint*, void>)GlLoader.Find("glGenQueries");
    public static readonly delegate* unmanaged<uint, uint, void> BeginQuery = (delegate* unmanaged<uint, uint, void>)GlLoader.Find("glBeginQuery");
    public static readonly delegate* unmanaged<uint, void> EndQuery = (delegate* unmanaged<uint, void>)GlLoader.Find("glEndQuery");
    public static readonly delegate* unmanaged<uint, uint, nint> FenceSync = (delegate* unmanaged<uint, uint, nint>)GlLoader.Find("glFenceSync");
    /// <summary>
    /// The timeout is in nanoseconds. The fence must have been flushed, by Flush or by flag 1 here,
    /// or the wait may never see it pass.
    /// </summary>
    public static readonly delegate* unmanaged<nint, uint, ulong, uint> ClientWaitSync =
        (delegate* unmanaged<nint, uint, ulong, uint>)GlLoader.Find("glClientWaitSync");
    public static readonly delegate* unmanaged<nint, void> DeleteSync = (delegate* unmanaged<nint, void>)GlLoader.Find("glDeleteSync");

    /// <summary>Not part of 3.3; null where the driver lacks it.</summary>
    public static readonly delegate* unmanaged<void> ReleaseShaderCompiler =
        SDL.SDL3.SDL_GL_ExtensionSupported("GL_ARB_ES2_compatibility"u8) ? (delegate* unmanaged<void>)GlLoader.Find("glReleaseShaderCompiler") : null;

    public static readonly delegate* unmanaged<void> Flush = (delegate* unmanaged<void>)GlLoader.Find("glFlush");
    /// <summary>
    /// Asking for QueryResult waits until the card is done; ask for QueryResultAvailable first to
    /// avoid that. TimeElapsed comes in nanoseconds, and 32 bits hold about 4.29 seconds.
    /// </summary>
    public static readonly delegate* unmanaged<uint, uint, uint*, void> GetQueryObjectuiv =
        (delegate* unmanaged<uint, uint, uint*, void>)GlLoader.Find("glGetQueryObjectuiv");
    /// <summary>
    /// Waits for the drawing before it when reading into plain memory, and gives the bottom row
    /// first.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)GlLoader.Find("glReadPixels");
    public static readonly delegate* unmanaged<void> Finish = (delegate* unmanaged<void>)GlLoader.Find("glFinish");

    /// <summary>
    /// Constants are compiled into their users, so reading one does not start the lookups above.
    /// </summary>
    public const uint Triangles = 0x0004;
    public const uint DepthBufferBit = 0x0100;
    public const uint ColorBufferBit = 0x4000;
    public const uint DepthTest = 0x0B71;
    public const uint Blend = 0x0BE2;
    /// <summary>
    /// Named apart from the function CullFace; this is the value for Enable and Disable.
    /// </summary>
    public const uint CullFaceCap = 0x0B44;
    public const uint ClipDistance0 = 0x3000;
    public const uint LessEqual = 0x0203;
    public const uint One = 1;
    public const uint SourceAlpha = 0x0302;
    public const uint OneMinusSourceAlpha = 0x0303;
    public const uint FuncAdd = 0x8006;
    public const uint Min = 0x8007;
    public const uint Front = 0x0404;
    public const uint Back = 0x0405;
    public const uint Clockwise = 0x0900;
    public const uint CounterClockwise = 0x0901;
    public const uint Texture2D = 0x0DE1;
    public const uint Texture0 = 0x84C0;
    /// <summary>
    /// With a mipmap filter, every level up to TextureMaxLevel must exist or the texture counts as
    /// incomplete; its default of 1000 asks for the full chain.
    /// </summary>
    public const uint TextureMinFilter = 0x2801, TextureMaxLevel = 0x813D;
    public const uint TextureMagFilter = 0x2800;
    public const uint TextureWrapS = 0x2802;
    public const uint TextureWrapT = 0x2803;
    public const uint TextureCompareMode = 0x884C;
    public const uint TextureCompareFunc = 0x884D;
    public const uint CompareRefToTexture = 0x884E;
    public const uint Nearest = 0x2600;
    public const uint Linear = 0x2601;
    public const uint LinearMipmapLinear = 0x2703;
    public const uint Repeat = 0x2901;
    public const uint ClampToEdge = 0x812F;
    public const uint Red = 0x1903;
    public const uint Rgba = 0x1908;
    public const uint R8 = 0x8229;
    public const uint Rgba8 = 0x8058;
    public const uint Rgba16F = 0x881A;
    public const uint DepthComponent = 0x1902;
    public const uint DepthComponent16 = 0x81A5;
    public const uint DepthComponent24 = 0x81A6;
    public const uint Byte = 0x1400;
    public const uint Short = 0x1402;
    public const uint UnsignedByte = 0x1401;
    public const uint UnsignedInt = 0x1405;
    public const uint Float = 0x1406;
    public const uint HalfFloat = 0x140B;
    /// <summary>
    /// Four signed parts in one uint, x in the lowest ten bits and w in the top two. An attribute
    /// of this type must be declared with size 4.
    /// </summary>
    public const uint Int2101010Rev = 0x8D9F;
    public const uint Framebuffer = 0x8D40;
    public const uint ReadFramebuffer = 0x8CA8;
    public const uint DrawFramebuffer = 0x8CA9;
    public const uint ColorAttachment0 = 0x8CE0;
    public const uint SyncGpuCommandsComplete = 0x9117;
    public const uint DepthAttachment = 0x8D00;
    public const uint FramebufferComplete = 0x8CD5;
    public const uint ArrayBuffer = 0x8892;
    public const uint ElementArrayBuffer = 0x8893;
    public const uint UniformBuffer = 0x8A11;
    public const uint StaticDraw = 0x88E4;
    public const uint StreamDraw = 0x88E0;
    public const uint VertexShader = 0x8B31;
    public const uint FragmentShader = 0x8B30;
    public const uint CompileStatus = 0x8B81;
    public const uint LinkStatus = 0x8B82;
    /// <summary>
    /// Counts the closing zero byte, and is 0 when there is no log.
    /// </summary>
    public const uint InfoLogLength = 0x8B84;
    public const uint ActiveAttributes = 0x8B89;
    public const uint ActiveUniforms = 0x8B86;
    public const uint TimeElapsed = 0x88BF;
    public const uint QueryResult = 0x8866;
    public const uint QueryResultAvailable = 0x8867;
    public const uint RendererName = 0x1F01;
}
