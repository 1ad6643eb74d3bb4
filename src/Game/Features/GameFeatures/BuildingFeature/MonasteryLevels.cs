using Game.Runtime.Configs;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// Each level is an entity. The one with BuildingActiveState sets the mana limit, the charge times and the monastery's model.

/// <summary>Makes the levels when the monastery becomes active. What the player has not unlocked by then stays locked for this battle.</summary>
public sealed class MonasteryLevelsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.AllOf(Building, BuildingMonastery, BuildingActiveStateEvent);
    readonly IGroup<MetaEntity> unlocks = contexts.meta.AllOf(
        MetaMatcher.UserContentItem, MetaMatcher.UserContentItemMonastery, MetaMatcher.Index, MetaMatcher.UserContentUnlockedState);

    public void Execute()
    {
        if (activated.IsEmpty) return;
        var levels = RootConfig.Instance.buildingsConfig.monasteryLevels;
        for (var number = 0; number < levels.Length; number++) Create(number, levels[number]).isBuildingLevelLast = number == levels.Length - 1;
    }

    GameEntity Create(int number, MonasteryLevel data)
    {
        var isUnlocked = IsUnlocked(number);
        var level = contexts.game.CreateEntity();
        level.AddBuildingLevel(number);
        level.AddBuildingLevelData(data.manaCost, data.monasteryManaLimit, data.monasteryManaChargeTime, data.shrineManaLimit, data.shrineManaChargeTime);
        level.isGameCleanup = true;
        level.isBuildingLevelLockedState = !isUnlocked;
        level.isBuildingLevelUnlockedState = isUnlocked;
        level.isBuildingActiveState = level.isBuildingActiveStateEvent = isUnlocked && number == 0;
        return level;
    }

    bool IsUnlocked(int number)
    {
        foreach (var item in unlocks)
            if (item.index.value == number) return true;
        return false;
    }
}

/// <summary>One step up, if the next level is unlocked and the pool can pay. A request is not kept for later.</summary>
public sealed class MonasteryLevelUpSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestBuildingLevelUp)
{
    readonly IGroup<GameEntity> active = contexts.game.AllOf(BuildingLevel, BuildingActiveState);
    readonly IGroup<GameEntity> unlocked = contexts.game.AllOf(BuildingLevel, BuildingLevelData, BuildingLevelUnlockedState);
    readonly IGroup<GameEntity> pools = contexts.game.ManaPools;

    protected override void Serve(GameEntity request)
    {
        if (active.First is not { } current || pools.First is not { } pool) return;
        foreach (var next in unlocked)
        {
            var cost = next.buildingLevelData.cost;
            if (next.buildingLevel.value != current.buildingLevel.value + 1 || pool.manaCurrent.value < cost) continue;
            current.isBuildingActiveState = false;
            next.isBuildingActiveState = next.isBuildingActiveStateEvent = true;
            contexts.game.CreateEntity().AddRequestManaSpend(cost);
        }
    }
}

/// <summary>Hands a new level to the buildings. A charge under way keeps the time that it has left.</summary>
public sealed class BuildingUpdateDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> newLevels = contexts.game.AllOf(BuildingLevel, BuildingLevelData, BuildingActiveStateEvent);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building);
    readonly IGroup<GameEntity> speeds = contexts.game.AllOf(ManaGenerationSpeed);

    public void Execute()
    {
        foreach (var level in newLevels)
            foreach (var building in buildings)
            {
                if (building.isBuildingMonastery) building.ReplaceBuildingActiveLevel(level.buildingLevel.value);
                var time = building.isBuildingMonastery ? level.buildingLevelData.monasteryChargeTime : level.buildingLevelData.shrineChargeTime;
                if (time <= 0) continue;
                building.ReplaceBuildingManaChargeTimeBase(time);
                building.ReplaceBuildingManaChargeTime(time / (speeds.First?.manaGenerationSpeed.value ?? 1));
            }
    }
}
