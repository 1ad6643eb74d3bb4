namespace Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;

// On the tile at which a shot is aimed, when it is launched and when it comes down.
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitCatapultProjectileTileShowTargetComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitCatapultProjectileTileHideTargetComponent : IComponent;
