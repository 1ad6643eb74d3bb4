using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

// What modifiers do to the battle as a whole: extra squads, the health of buildings, and mana.

/// <summary>Adds one squad of a kind for each modifier that exists when the battle starts.</summary>
public abstract class ApplyInitSquadModifierSystem(
    Contexts contexts, Matcher<MetaEntity> kindFlag, Matcher<GameEntity> payload, Func<GameEntity, int> gradeOf) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.UnitPlayer, MetaMatcher.MetaId, kindFlag);
    readonly IGroup<GameEntity> modifiers = contexts.game.AllOf(Modifier, payload);

    public void Execute()
    {
        if (starting.IsEmpty || kinds.First is not { } kind) return;
        foreach (var modifier in modifiers) contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero(kind.metaId.value, gradeOf(modifier));
    }
}

public sealed class ApplyInitSquadSwordsModifierSystem(Contexts contexts)
    : ApplyInitSquadModifierSystem(contexts, MetaMatcher.UnitSwordsman, ModifierInitSquadSwords, static modifier => modifier.modifierInitSquadSwords.grade);

public sealed class ApplyInitSquadSpearsModifierSystem(Contexts contexts)
    : ApplyInitSquadModifierSystem(contexts, MetaMatcher.UnitPikeman, ModifierInitSquadSpears, static modifier => modifier.modifierInitSquadSpears.grade);

public sealed class ApplyInitSquadMagesModifierSystem(Contexts contexts)
    : ApplyInitSquadModifierSystem(contexts, MetaMatcher.UnitMage, ModifierInitSquadMages, static modifier => modifier.modifierInitSquadMages.grade);

public sealed class ApplyInitSquadBowsModifierSystem(Contexts contexts)
    : ApplyInitSquadModifierSystem(contexts, MetaMatcher.UnitArcher, ModifierInitSquadBows, static modifier => modifier.modifierInitSquadBows.grade);

/// <summary>Scales the health of the buildings that are active when the battle starts. Those on later chunks keep their own.</summary>
public abstract class ApplyBuildingHealthModifiersSystem : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting;
    readonly IGroup<GameEntity> buildings;
    readonly ModifierFactor health;

    private protected ApplyBuildingHealthModifiersSystem(Contexts contexts, Matcher<GameEntity> kind, ModifierFactor health)
    {
        starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
        buildings = contexts.game.AllOf(kind, BuildingHealthMaximum);
        this.health = health;
    }

    public void Execute()
    {
        if (starting.IsEmpty) return;
        foreach (var building in buildings)
        {
            var maximum = building.buildingHealthMaximum.value * health.ForBuilding(building);
            building.ReplaceBuildingHealthMaximum(maximum);
            building.ReplaceBuildingHealthCurrent(maximum);
        }
    }
}

public sealed class ApplySanctuaryHealthModifiersSystem(Contexts contexts)
    : ApplyBuildingHealthModifiersSystem(contexts, BuildingShrine, ModifierFactor.ShrineHealth(contexts.game));

public sealed class ApplyMonasteryHealthModifiersSystem(Contexts contexts)
    : ApplyBuildingHealthModifiersSystem(contexts, BuildingMonastery, ModifierFactor.MonasteryHealth(contexts.game));

/// <summary>
/// Sets the mana pool's amount and limit as the battle starts: by then the monastery's first level has set its own.
/// Of several modifiers the last one holds.
/// </summary>
public sealed class ApplyStartingManaSettingModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> modifiers = contexts.game.AllOf(Modifier, ModifierManaAmountSettings);
    readonly IGroup<GameEntity> pools = contexts.game.ManaPools;

    public void Execute()
    {
        if (starting.IsEmpty) return;
        foreach (var modifier in modifiers)
            foreach (var pool in pools)
            {
                pool.ReplaceManaCurrent(modifier.modifierManaAmountSettings.startAmount);
                pool.ReplaceManaLimit(modifier.modifierManaAmountSettings.maxAmount);
                pool.isManaChangedEvent = true;
            }
    }
}

/// <summary>Tells the buildings the total factor on mana speed whenever a modifier adds to it.</summary>
public sealed class ApplyManaRegenModifierSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> newModifiers = contexts.game.AllOf(Modifier, ModifierApplyEvent, ModifierManaGenerationSpeedMultiplier);
    readonly ModifierFactor speed = ModifierFactor.ManaSpeed(contexts.game);

    public void Execute()
    {
        if (!newModifiers.IsEmpty) contexts.game.CreateEntity().AddRequestApplyManaGenerationSpeed(speed.ForAll());
    }
}
