/*
 * Tells which view template stands for mana lying in the world.
 */
using Engine;
using Game.Runtime.Features.GameFeatures.ManaFeature;

namespace Game.Runtime.Configs.Units;

public sealed class ManaDropConfig : ConfigurationAsset
{
    /// <summary>One orb.</summary>
    [Required] public Template<ManaWorldView> Prefab = null!;
}
