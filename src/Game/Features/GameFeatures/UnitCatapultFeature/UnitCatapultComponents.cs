namespace Game.Runtime.Features.GameFeatures.UnitCatapultFeature;

/// <summary>The catapult that besieges buildings.</summary>
[Game] public sealed class UnitCatapultComponent : IComponent;
