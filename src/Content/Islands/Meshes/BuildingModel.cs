using System.Collections.Concurrent;
using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>What stands on the land and changes its look in battle. Each stands on the origin and is made once.</summary>
public sealed class BuildingModel : LitMesh
{
    static readonly ConcurrentDictionary<string, BuildingModel> Known = [];

    BuildingModel(string name, Func<Solid> grow) : base(name, new WorldLight(), () => OnTurf(grow())) { }

    /// <summary>From a bare chapel (0) to the full monastery (3).</summary>
    public static BuildingModel Monastery(int level) => Get($"monastery {level}", () => MonasteryShape.Build(level));

    public static BuildingModel Ruin() => Get("monastery ruin", MonasteryShape.BuildRuin);

    public static BuildingModel Shrine(bool cursed) => Get(cursed ? "shrine cursed" : "shrine", () => ShrineShape.Build(cursed));

    /// <summary>Leads up one level towards its own z axis, from the centre of the lower cell.</summary>
    public static BuildingModel LadderUp() => Get("ladder", LadderShape.Build);

    internal static Solid Shape(BuildingKind kind, int level) => kind == BuildingKind.Monastery ? MonasteryShape.Build(level) : ShrineShape.Build(false);

    static BuildingModel Get(string name, Func<Solid> grow) => Known.GetOrAdd(name, static (name, grow) => new(name, grow), grow);

    /// <summary>The turf around it throws its light up.</summary>
    static Grown OnTurf(Solid solid)
    {
        var own = solid.Count;
        using var turf = new Solid();
        turf.QuadTo(new(-9, 0, -9), new(9, 0, -9), new(9, 0, 9), new(-9, 0, 9), Vector3.UnitY, Tint.Hex(0x6C7B46));
        solid.Add(turf);
        return new(solid, own);
    }
}
