/*
 * Compiles a pair of shader files through Raylib's low-level layer and sets uniforms by name. The
 * typed Set overloads for numbers and vectors pass a pointer and a type tag to one private Set,
 * while matrices go to Raylib directly. Both ways find the uniform through Locate, which asks the
 * driver once per name. Values go to the program in use, so call Use before Set.
 */
using System.Numerics;
using System.Text;
using Engine;
using Raylib_cs;

namespace Desktop.Graphics;

/// <summary>A shader from content/shaders (NAME.vert.glsl and NAME.frag.glsl) with its values by name.</summary>
public sealed unsafe class ShaderProgram : IDisposable
{
    readonly uint id;
    readonly Dictionary<string, int> uniforms = [];

    public ShaderProgram(string name)
    {
        fixed (byte* vertex = Text(name + ".vert.glsl"), fragment = Text(name + ".frag.glsl"))
            id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Raylib can hand back its default shader when compiling fails, so a nonzero id alone does
        // not prove success.
        if (id == 0 || id == Rlgl.GetShaderIdDefault()) throw new InvalidOperationException($"The shader {name} does not compile; the log says why");

        // The driver reads up to a zero byte, which C# arrays do not carry by themselves.
        static byte[] Text(string file) => Encoding.UTF8.GetBytes(File.ReadAllText(ContentFolder.PathOf("shaders/" + file)) + '\0');
    }

    public void Use() => Rlgl.EnableShader(id);

    /// <summary>The number of a vertex attribute.</summary>
    public uint AttributeAt(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return (uint)Rlgl.GetLocationAttrib(id, (sbyte*)text);
    }

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    // Raylib's matrices stand for columns on the right.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Locate(name), Matrix4x4.Transpose(value));

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    void Set(string name, void* value, ShaderUniformDataType type)
    {
        // A value that the compiler found unused has no place.
        var place = Locate(name);
        if (place >= 0) Rlgl.SetUniform(place, value, (int)type, 1);
    }

    int Locate(string name)
    {
        if (uniforms.TryGetValue(name, out var known)) return known;
        // A missing uniform's -1 is stored too, so it is not looked up again each time.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return uniforms[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
