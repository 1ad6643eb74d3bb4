using System.Numerics;
using Engine;
using Game.Runtime.IslandPackage;

namespace Content.Islands.Meshes;

/// <summary>
/// What a biome's islands are drawn with on the map between battles. The map reads the colours from here and lets everything
/// fade to them; the materials themselves never change.
/// </summary>
public sealed class BiomeMaterials : IBiomeMaterials
{
    static readonly Dictionary<string, BiomeMaterials> Known = [];

    BiomeMaterials(LandLook look)
    {
        var heaven = look.Light.Heaven;
        Color mist = Shown(Vector3.Lerp(heaven[0], heaven[6], .35f)), far = Shown(heaven[0]), locked = Shown(new(.16f, .21f, .34f));
        Light = look.Light with
        {
            // The map looks far out over the sea: its haze is thinner than a battle's, and its deep water brighter.
            Haze = new(135, 2250),
            Water = [.. look.Light.Water.Select(static (color, i) => i is 2 or 3 ? color * new Vector3(1, 2.1f, 2.1f) : color)],
        };
        IslandMaterial = Land("island");
        BuildingMaterial = Land("building");
        TreeMaterial = Land("tree");
        SkyMaterial = new($"{look.Name} sky", "sky");
        SkyMaterial.SetColor("_Bottom_Color", far);
        SkyMaterial.SetColor("_Top_Color", Shown(heaven[3] * new Vector3(.3f, .52f, 1.15f)));
        CloudMaterial = new($"{look.Name} clouds", "sky");
        CloudMaterial.SetColor("_Color_1", Shown(heaven[6]));
        CloudMaterial.SetColor("_Color_2", Shown(heaven[7]));

        Material Land(string kind)
        {
            var made = LandMaterial.Create($"{look.Name} {kind}");
            made.SetFloat(LandMaterial.Ash, 0);
            made.SetColor("_FogColor_Distance", far.WithAlpha(.8f));
            made.SetColor("_FogColor_Height", mist.WithAlpha(.08f));
            made.SetColor(LandMaterial.VeilColor, locked.WithAlpha(.85f));
            return made;
        }
    }

    public Material IslandMaterial { get; }
    public Material BuildingMaterial { get; }
    public Material TreeMaterial { get; }
    public Material SkyMaterial { get; }
    public Material CloudMaterial { get; }
    public WorldLight Light { get; }

    public static BiomeMaterials Of(LandLook look)
    {
        lock (Known)
        {
            if (!Known.TryGetValue(look.Name, out var made)) Known[look.Name] = made = new(look);
            return made;
        }
    }

    /// <summary>A linear colour of light as a colour of the screen.</summary>
    static Color Shown(Vector3 light)
    {
        return new(Part(light.X), Part(light.Y), Part(light.Z));
        static float Part(float x) => MathF.Pow(Maths.Clamp01(x), 1 / 2.2f);
    }
}
