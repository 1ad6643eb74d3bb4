/*
 * Describes a burning tile as a meta entity; BurningTileConfig fills it in and leaves the visual
 * effect out when none is set.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.BurningTileFeature;

[Meta] public sealed class BurningTileComponent : IComponent;
[Meta] public sealed class BurningTileDurationComponent : IComponent { public float value; }
[Meta] public sealed class BurningTileIntervalComponent : IComponent { public float value; }
[Meta] public sealed class BurningTileVisualEffectComponent : IComponent { public Template value; }
