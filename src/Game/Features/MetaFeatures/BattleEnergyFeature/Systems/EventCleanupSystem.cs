/*
 * Takes the events for a changed quantity, a changed timer and a gain off the meta entities.
 */
namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
    [MetaMatcher.BattleEnergyCountChangedEvent, MetaMatcher.BattleEnergyTimerCounterChangedEvent, MetaMatcher.BattleEnergyAddedEvent]);
