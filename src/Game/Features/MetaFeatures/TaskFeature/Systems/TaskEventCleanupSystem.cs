/*
 * Hands TakeBackSystem the task event marks only; the states they announce are not listed.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class TaskEventCleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
[
    MetaMatcher.TaskActiveStateEvent, MetaMatcher.TaskInactiveStateEvent, MetaMatcher.TaskCompletedStateEvent, MetaMatcher.TaskCounterChangedEvent,
]);
