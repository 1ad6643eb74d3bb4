using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Desktop.Graphics;

/// <summary>Where the parts of a vertex arrive, by the names that they have in every shader; then the rows of its place in the world.</summary>
public enum VertexInput : uint { Position, Normal, Color, Extra, Uv, World0, World1, World2 }

/// <summary>
/// A compiled shader. Vertex inputs that begin with an underscore are properties of the renderer being drawn
/// ("in vec4 _Color;"): they arrive anew for every instance, so that many renderers share one call.
/// </summary>
public sealed unsafe class Shader
{
    static readonly string[] MeshInputs = [.. Enum.GetNames<VertexInput>().Select(static name => name.ToLowerInvariant())];

    /// <summary>Pictures that the frame provides to every shader that names them, each with a texture unit of its own.</summary>
    static readonly string[] SharedTextures = ["shadowDepth", "shadowTest", "landShadowTest", "shoreMap", "mirrorMap", "noiseMap"];

    public const int FirstSharedUnit = 8;

    readonly Dictionary<string, int> places = [];
    readonly List<(ShaderProperty Property, int Location, int Size)> properties = [];
    readonly List<(ShaderProperty Property, int Unit)> textures = [];

    internal Shader(ShaderSource source)
    {
        Source = source;
        Id = Link(source);
        Read();
    }

    internal ShaderSource Source { get; }

    public uint Id { get; }

    /// <summary>Properties of a renderer that the shader wants for each instance, with the count of their floats.</summary>
    public ReadOnlySpan<(ShaderProperty Property, int Location, int Size)> Properties => CollectionsMarshal.AsSpan(properties);

    /// <summary>Pictures that a material brings, with the unit where each is expected.</summary>
    public ReadOnlySpan<(ShaderProperty Property, int Unit)> Textures => CollectionsMarshal.AsSpan(textures);

    public static int SharedUnit(string name) => FirstSharedUnit + Array.IndexOf(SharedTextures, name);

    public void Use() => Gl.UseProgram(Id);

    /// <summary>The place of a uniform, -1 for one that the shader does not use; setting there does nothing.</summary>
    public int Place(string name)
    {
        if (places.TryGetValue(name, out var known)) return known;
        fixed (byte* text = Text(name)) return places[name] = Gl.GetUniformLocation(Id, text);
    }

    public void Set(string name, float value) => Gl.Uniform1f(Place(name), value);
    public void Set(string name, Vector2 value) => Gl.Uniform2f(Place(name), value.X, value.Y);
    public void Set(string name, Vector4 value) => Gl.Uniform4f(Place(name), value.X, value.Y, value.Z, value.W);

    static byte[] Text(string name) => Encoding.UTF8.GetBytes(name + '\0');

    static uint Link(ShaderSource source)
    {
        var program = Gl.CreateProgram();
        uint[] stages = [Compile(source, Gl.VertexShader, source.Vertex), Compile(source, Gl.FragmentShader, source.Fragment)];
        foreach (var stage in stages) Gl.AttachShader(program, stage);
        for (var i = 0; i < MeshInputs.Length; i++)
            fixed (byte* name = Text(MeshInputs[i])) Gl.BindAttribLocation(program, (uint)i, name);
        // Properties need fixed places before linking, or the driver puts them where a mesh's parts arrive.
        var next = MeshInputs.Length;
        foreach (var name in PropertyNames(source.Vertex))
            fixed (byte* text = Text(name)) Gl.BindAttribLocation(program, (uint)next++, text);
        Gl.LinkProgram(program);
        // A stage that is still attached is not deleted, and the driver keeps all that it has parsed of it.
        foreach (var stage in stages)
        {
            Gl.DetachShader(program, stage);
            Gl.DeleteShader(stage);
        }
        Check(source, program, Gl.LinkStatus, Gl.GetProgramiv, Gl.GetProgramInfoLog);
        return program;
    }

    static uint Compile(ShaderSource source, uint kind, string text)
    {
        var stage = Gl.CreateShader(kind);
        fixed (byte* code = Text(text)) Gl.ShaderSource(stage, 1, &code, null);
        Gl.CompileShader(stage);
        Check(source, stage, Gl.CompileStatus, Gl.GetShaderiv, Gl.GetShaderInfoLog);
        return stage;
    }

    static void Check(
        ShaderSource source, uint made, uint status,
        delegate* unmanaged<uint, uint, int*, void> ask, delegate* unmanaged<uint, int, int*, byte*, void> read)
    {
        int done, length;
        ask(made, status, &done);
        if (done != 0) return;
        ask(made, Gl.InfoLogLength, &length);
        var log = new byte[length + 1];
        fixed (byte* into = log) read(made, length, &length, into);
        throw source.Mistake(Encoding.UTF8.GetString(log, 0, length));
    }

    /// <summary>One line may declare several.</summary>
    static IEnumerable<string> PropertyNames(string code) =>
        from declaration in code.Split(['\n', ';'])
        let words = declaration.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        where words.Length == 3 && words[0] == "in" && words[2][0] == '_'
        select words[2];

    void Read()
    {
        int count, length, size;
        uint kind;
        var buffer = stackalloc byte[256];
        Gl.GetProgramiv(Id, Gl.ActiveAttributes, &count);
        for (uint i = 0; i < count; i++)
        {
            Gl.GetActiveAttrib(Id, i, 256, &length, &size, &kind, buffer);
            var name = Encoding.UTF8.GetString(buffer, length);
            if (name[0] == '_') properties.Add((name, Gl.GetAttribLocation(Id, buffer), kind == Gl.Float ? 1 : (int)(kind - 0x8B50) + 2));
        }

        Gl.UseProgram(Id);
        Gl.GetProgramiv(Id, Gl.ActiveUniforms, &count);
        for (uint i = 0; i < count; i++)
        {
            Gl.GetActiveUniform(Id, i, 256, &length, &size, &kind, buffer);
            // sampler2D and sampler2DShadow; everything else keeps its value until it is set.
            if (kind is not (0x8B5E or 0x8B62)) continue;
            var name = Encoding.UTF8.GetString(buffer, length);
            var unit = Array.IndexOf(SharedTextures, name) is >= 0 and var shared ? FirstSharedUnit + shared : textures.Count;
            if (unit < FirstSharedUnit) textures.Add((name, unit));
            Gl.Uniform1i(Gl.GetUniformLocation(Id, buffer), unit);
        }
        fixed (byte* block = "Frame\0"u8)
        {
            var index = Gl.GetUniformBlockIndex(Id, block);
            if (index != uint.MaxValue) Gl.UniformBlockBinding(Id, index, 0);
        }
    }
}
