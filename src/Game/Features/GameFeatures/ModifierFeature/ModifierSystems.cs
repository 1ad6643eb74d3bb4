using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

/// <summary>
/// Modifiers change the numbers of a battle until it ends. Each is an entity, made at the end of this list from an id and its values.
/// The appliers come before that, so they see a new modifier's apply event once, in the next frame.
/// </summary>
public sealed class ModifierSystems : Feature
{
    public ModifierSystems(Contexts contexts)
    {
        Add(new ApplyPlayerUnitHealthModifiersSystem(contexts));
        Add(new ApplyPlayerUnitDamageModifiersSystem(contexts));
        Add(new ApplyInitSquadSwordsModifierSystem(contexts));
        Add(new ApplyInitSquadSpearsModifierSystem(contexts));
        Add(new ApplyInitSquadMagesModifierSystem(contexts));
        Add(new ApplyInitSquadBowsModifierSystem(contexts));
        Add(new ApplySpeedModifierSystem(contexts));
        Add(new JoinSquadSpeedSystem(contexts));
        Add(new ApplySanctuaryHealthModifiersSystem(contexts));
        Add(new ApplyMonasteryHealthModifiersSystem(contexts));
        Add(new ApplyStartingManaSettingModifiersSystem(contexts));
        Add(new ApplyIgniteModifiersSystem(contexts));
        Add(new ApplyManaRegenModifierSystem(contexts));
        Add(new ApplyCriticalStrikeModifierSystem(contexts));
        Add(new ApplyEnemyUnitHealthModifiersSystem(contexts));
        Add(new ApplyEnemyUnitDamageModifiersSystem(contexts));
        Add(new ApplyUnitPassiveAbilityModifiersSystem(contexts));
        Add(new ApplyMageBlowRadiusModifierSystem(contexts));
        Add(new SendRequestsCreateMetaUpgradeModifiersSystem(contexts));
        Add(new ModifierApplyEventCleanupSystem(contexts));
        Add(new CreateModifierSystem(contexts));
    }
}

/// <summary>Requests the passive abilities that each unit kind has earned with its stars, once the loading screen goes.</summary>
public sealed class ApplyUnitPassiveAbilityModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loaded = contexts.appState.GetEnding(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.UnitStars, MetaMatcher.MetaId);
    readonly IGroup<MetaEntity> abilities = contexts.meta.AllOf(
        MetaMatcher.UnitPassiveAbility, MetaMatcher.UnitMetaId, MetaMatcher.UnitStars, MetaMatcher.ModifierId, MetaMatcher.ModifierParameters);

    public void Execute()
    {
        if (loaded.IsEmpty) return;
        foreach (var ability in abilities)
            if (kinds.Find(ability.unitMetaId.value) is { } kind && kind.unitStars.value >= ability.unitStars.value)
                contexts.game.CreateEntity().AddRequestCreateModifier(ability.modifierId.value, ability.modifierParameters.value);
    }
}

/// <summary>Requests the modifiers of the upgrade level that each unit kind owns. A level's values already include the lower levels.</summary>
public sealed class SendRequestsCreateMetaUpgradeModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> ownedLevels = contexts.meta.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.UnitMetaId, MetaMatcher.Id, MetaMatcher.UnitMetaUpgradeCurrentState);
    readonly IGroup<MetaEntity> modifiers = contexts.meta.AllOf(
        MetaMatcher.UnitMetaUpgradeModifier, MetaMatcher.UnitMetaUpgradeId, MetaMatcher.UnitMetaId);

    public void Execute()
    {
        if (loading.IsEmpty) return;
        foreach (var level in ownedLevels)
            foreach (var modifier in modifiers)
                if (modifier.unitMetaId.value == level.unitMetaId.value && modifier.unitMetaUpgradeId.value == level.id.value)
                    contexts.game.CreateEntity().AddRequestCreateModifier(
                        modifier.unitMetaUpgradeModifierId.value, modifier.unitMetaUpgradeModifierParameters.value);
    }
}

public sealed class ModifierApplyEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [ModifierApplyEvent]);
