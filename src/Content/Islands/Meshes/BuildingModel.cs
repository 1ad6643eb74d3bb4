using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>What stands on the land and changes its look in battle. Each stands on the origin and is made once.</summary>
public sealed class BuildingModel : LitMesh
{
    static readonly ConcurrentDictionary<string, BuildingModel> Known = [];
    static readonly Lazy<Solid> LadderSolid = new(static () => LadderShape.Build());

    BuildingModel(string name, Func<Solid> grow) : base(name, new WorldLight(), () => new(grow().Faces.ToArray(), Floor().Faces.ToArray())) { }

    /// <summary>From a bare chapel (0) to the full monastery (3).</summary>
    public static BuildingModel Monastery(int level) => Get($"monastery {level}", () => MonasteryShape.Build(level));

    public static BuildingModel Shrine(bool cursed) => Get(cursed ? "shrine cursed" : "shrine", () => ShrineShape.Build(cursed));

    /// <summary>Leads up one level towards its own z axis, from the centre of the lower cell.</summary>
    public static BuildingModel LadderUp() => Get("ladder", static () => LadderSolid.Value);

    internal static Solid Ladder => LadderSolid.Value;

    internal static Solid Shape(BuildingKind kind, int level) => kind == BuildingKind.Monastery ? MonasteryShape.Build(level) : ShrineShape.Build(false);

    static BuildingModel Get(string name, Func<Solid> grow) => Known.GetOrAdd(name, static (name, grow) => new(name, grow), grow);

    /// <summary>The turf around it, which throws its light up.</summary>
    static Solid Floor()
    {
        var solid = new Solid();
        solid.QuadTo(new(-9, 0, -9), new(9, 0, -9), new(9, 0, 9), new(-9, 0, 9), Vector3.UnitY, Tint.Hex(0x6C7B46));
        return solid;
    }
}
