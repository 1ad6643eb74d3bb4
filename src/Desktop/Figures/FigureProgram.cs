/*
 * Compiles the figures' vertex and fragment shaders from the content folder and sets their values
 * by name. The Set overloads pass through Locate, which asks the driver for a name once and then
 * answers from a dictionary. OpenGL writes uniforms to the program in use, so call Use before Set.
 */
using System.Numerics;
using System.Text;
using Engine;
using Raylib_cs;

namespace Desktop.Figures;

/// <summary>The shader of all figures, with its values by name.</summary>
sealed unsafe class FigureProgram : IDisposable
{
    readonly uint id;
    readonly Dictionary<string, int> places = [];

    public FigureProgram()
    {
        fixed (byte* vertex = Text("figures.vert.glsl"), fragment = Text("figures.frag.glsl"))
            id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Raylib can hand back its default shader when compiling fails, so a check for 0 alone
        // would let figures be drawn with the wrong one.
        if (id == 0 || id == Rlgl.GetShaderIdDefault()) throw new InvalidOperationException("The figures' shader does not compile; the log says why");

        // The closing zero ends the text for the C side, which is given no length.
        static byte[] Text(string file) => Encoding.UTF8.GetBytes(File.ReadAllText(ContentFolder.PathOf("shaders/" + file)) + '\0');
    }

    public uint AttributeAt(string name) => (uint)Locate(name, attribute: true);

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    // Raylib's matrices stand for columns on the right.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Locate(name), Matrix4x4.Transpose(value));

    void Set(string name, void* value, ShaderUniformDataType type)
    {
        var place = Locate(name);
        // A uniform that the shader lacks, or that its compiler dropped as unused, has place -1
        // and is passed over.
        if (place >= 0) Rlgl.SetUniform(place, value, (int)type, 1);
    }

    int Locate(string name, bool attribute = false)
    {
        if (places.TryGetValue(name, out var known)) return known;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return places[name] = attribute ? Rlgl.GetLocationAttrib(id, (sbyte*)text) : Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);
}
