using Engine;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// One-frame events are cleared by the feature at the start of the next frame.
[Game] public sealed class BuildingComponent : IComponent;
[Game] public sealed class BuildingMonasteryComponent : IComponent;
[Game] public sealed class BuildingShrineComponent : IComponent;
[Game] public sealed class BuildingDataComponent : IComponent { public IslandMap.Building value; }

/// <summary>A free tile beside a building, on an entity of its own.</summary>
[Game] public sealed class BuildingTilePairComponent : IComponent { public int buildingId; public int tileId; }

/// <summary>The entrances through which squads come in to heal. Never empty.</summary>
[Game] public sealed class BuildingEnterancesComponent : IComponent { public Transform[] points; }
[Game] public sealed class BuildingActiveStateComponent : IComponent;
[Game] public sealed class BuildingInactiveStateComponent : IComponent;
[Game, Event] public sealed class BuildingActiveStateEventComponent : IComponent;
[Game, Event] public sealed class BuildingInactiveStateEventComponent : IComponent;
[Game] public sealed class BuildingOnPlayerStayComponent : IComponent;
[Game, Event] public sealed class BuildingOnPlayerEnterEventComponent : IComponent;
[Game, Event] public sealed class BuildingOnPlayerExitEventComponent : IComponent;

/// <summary>Whether the building's signs may be shown. Absent until the battle ends.</summary>
[Game, Event] public sealed class DisplayHudComponent : IComponent { public bool value; }

[Game] public sealed class BuildingShrineDesecrationAtStartComponent : IComponent;
[Game] public sealed class BuildingDesecratedStateAtStartEventComponent : IComponent;
[Game] public sealed class RequestSelfSetBuildingStateComponent : IComponent { public bool isCleansed; }
[Game] public sealed class BuildingCleansedStateComponent : IComponent;
[Game] public sealed class BuildingDesecratedStateComponent : IComponent;
[Game, Event] public sealed class BuildingCleansedStateEventComponent : IComponent;
[Game, Event] public sealed class BuildingDesecratedStateEventComponent : IComponent;
[Game] public sealed class RequestSelfSetBuildingShrineCleansingStateComponent : IComponent { public bool value; }
[Game] public sealed class BuildingShrineCleansingTimeComponent : IComponent { public float value; }

/// <summary>Present only while a hero cleanses the shrine.</summary>
[Game] public sealed class BuildingShrineCleansingTimeCounterComponent : IComponent { public float value; }
[Game, Event] public sealed class BuildingShrineCleansingPercentComponent : IComponent { public float value; }
[Game, Event] public sealed class BuildingShrineCleansingStateStartEventComponent : IComponent;
[Game, Event] public sealed class BuildingShrineCleansingStateEndEventComponent : IComponent;
[Game] public sealed class BuildingShrineProtectedStateComponent : IComponent;
[Game, Event] public sealed class BuildingShrineProtectedStateStartEventComponent : IComponent;
[Game, Event] public sealed class BuildingShrineProtectedStateEndEventComponent : IComponent;
[Game] public sealed class BuildingHealthMaximumComponent : IComponent { public float value; }
[Game] public sealed class BuildingHealthCurrentComponent : IComponent { public float value; }
[Game, Event] public sealed class BuildingHealthPercentComponent : IComponent { public float value; }
[Game, Event] public sealed class BuildingHealthChangedEventComponent : IComponent;

/// <summary>The building has lost all its health once in this battle. Kept when it is cleansed again.</summary>
[Game] public sealed class BuildingHasFallenComponent : IComponent;

[Game] public sealed class BuildingHealthRegenerationSpeedComponent : IComponent { public float value; }
[Game] public sealed class BuildingHealthRegenerationCooldownComponent : IComponent { public float value; }
[Game] public sealed class BuildingHealthRegenerationTimerComponent : IComponent { public float value; }

[Game]
public sealed class RequestBuildingHitComponent : IComponent
{
    public int sourceId;
    public int targetId;
    public float rawDamage;
    public float finalDamage;
}

// Monastery levels are entities of their own.
[Game] public sealed class BuildingLevelComponent : IComponent { public int value; }

[Game]
public sealed class BuildingLevelDataComponent : IComponent
{
    public int cost;
    public int monasteryManaLimit;
    public float monasteryChargeTime;
    public int shrineManaLimit;
    public float shrineChargeTime;
}

[Game] public sealed class BuildingLevelLastComponent : IComponent;
[Game] public sealed class BuildingLevelLockedStateComponent : IComponent;
[Game] public sealed class BuildingLevelUnlockedStateComponent : IComponent;
[Game, Event] public sealed class BuildingActiveLevelComponent : IComponent { public int value; }
[Game] public sealed class RequestBuildingLevelUpComponent : IComponent;

/// <summary>Without it the building never charges.</summary>
[Game] public sealed class BuildingManaChargeTimeComponent : IComponent { public float value; }

/// <summary>The charge time as the monastery's level gives it, before the generation speed.</summary>
[Game] public sealed class BuildingManaChargeTimeBaseComponent : IComponent { public float value; }
[Game] public sealed class BuildingManaChargeTimeCounterComponent : IComponent { public float value; }
[Game, Event] public sealed class BuildingManaChargedPercentComponent : IComponent { public float value; }
[Game] public sealed class BuildingManaChargingStateComponent : IComponent;
[Game, Event] public sealed class BuildingManaChargingStateStartEventComponent : IComponent;
[Game, Event] public sealed class BuildingManaChargingStateStopEventComponent : IComponent;
[Game] public sealed class BuildingManaChargedEventComponent : IComponent;
[Game] public sealed class RequestApplyManaGenerationSpeedComponent : IComponent { public float multiplier; }

/// <summary>The total factor on all charging in this battle, on an entity of its own. Without it, 1.</summary>
[Game] public sealed class ManaGenerationSpeedComponent : IComponent { public float value; }

/// <summary>Fraction of full health a second; without it no squad can heal here.</summary>
[Game] public sealed class BuildingSquadHealSpeedComponent : IComponent { public float value; }

/// <summary>The squad of this hero is on its way in, inside or on its way out.</summary>
[Game] public sealed class BuildingOccupiedComponent : IComponent { public int heroId; }
[Game] public sealed class RequestOccupyBuildingByHeroComponent : IComponent { public int buildingId; public int heroId; }
[Game] public sealed class RequestReleaseBuildingByHeroComponent : IComponent { public int heroId; }
[Game] public sealed class RequestBuildingSelectComponent : IComponent { public int buildingId; }
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class BuildingHighlightComponent : IComponent { public bool value; }
[Game] public sealed class BuildingHighlightStateComponent : IComponent;
[Game] public sealed class RequestHealingBuildingHighlightComponent : IComponent { public bool value; }
[Game] public sealed class RequestBuildingHighlightMonasteryComponent : IComponent { public bool value; }
