using System.Numerics;

namespace Engine;

/// <summary>A property's number, looked up once by its name and kept in a static.</summary>
public readonly record struct ShaderProperty(int Id)
{
    static readonly Dictionary<string, int> Ids = [];
    static readonly List<string> Names = [];

    public string Name
    {
        get { lock (Ids) return Names[Id]; }
    }

    public static ShaderProperty Get(string name)
    {
        lock (Ids)
        {
            if (!Ids.TryGetValue(name, out var id))
            {
                id = Names.Count;
                Ids[name] = id;
                Names.Add(name);
            }
            return new(id);
        }
    }

    public static implicit operator ShaderProperty(string name) => Get(name);
}

/// <summary>Values by property. Few at a time, so a scan beats a table.</summary>
public class PropertySet
{
    readonly List<(int Id, Vector4 Value)> values = [];
    readonly List<(int Id, Texture? Value)> textures = [];

    public bool Has(ShaderProperty property) => Find(values, property.Id) >= 0 || Find(textures, property.Id) >= 0;

    /// <summary>0 for a property that was never set here.</summary>
    public float GetFloat(ShaderProperty property) => GetVector(property).X;

    public Vector4 GetVector(ShaderProperty property)
    {
        var at = Find(values, property.Id);
        return at < 0 ? default : values[at].Value;
    }

    public Color GetColor(ShaderProperty property) => Color.FromVector(GetVector(property));

    public Texture? GetTexture(ShaderProperty property)
    {
        var at = Find(textures, property.Id);
        return at < 0 ? null : textures[at].Value;
    }

    public void SetFloat(ShaderProperty property, float value) => SetVector(property, new(value, 0, 0, 0));

    public void SetColor(ShaderProperty property, Color value) => SetVector(property, value.ToVector());

    public void SetVector(ShaderProperty property, Vector4 value)
    {
        var at = Find(values, property.Id);
        if (at < 0) values.Add((property.Id, value));
        else values[at] = (property.Id, value);
    }

    public void SetTexture(ShaderProperty property, Texture? value)
    {
        var at = Find(textures, property.Id);
        if (at < 0) textures.Add((property.Id, value));
        else textures[at] = (property.Id, value);
    }

    public void Clear()
    {
        values.Clear();
        textures.Clear();
    }

    public void CopyFrom(PropertySet other)
    {
        values.Clear();
        values.AddRange(other.values);
        textures.Clear();
        textures.AddRange(other.textures);
    }

    static int Find<T>(List<(int Id, T Value)> list, int id)
    {
        for (var i = 0; i < list.Count; i++)
            if (list[i].Id == id) return i;
        return -1;
    }
}

/// <summary>A shader with its values. Shared by everything drawn with it and never changed for one object alone.</summary>
public sealed class Material(string name, string shader) : PropertySet
{
    /// <summary>Values for every material that asks for them.</summary>
    public static PropertySet Globals { get; } = new();

    public string Name { get; } = name;
    public string Shader { get; } = shader;

    /// <summary>Drawn after everything solid, from far to near.</summary>
    public bool Transparent { get; init; }

    public override string ToString() => Name;
}

/// <summary>
/// Values that win over the material's for one renderer (or one material of it): fill the block from a renderer, change it,
/// and write it back. Writing replaces all that the renderer had.
/// </summary>
public sealed class PropertyBlock : PropertySet;
