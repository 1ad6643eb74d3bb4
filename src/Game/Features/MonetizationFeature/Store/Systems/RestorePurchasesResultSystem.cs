/*
 * Turns the answer to a restore request into an event on the same entity, which lives until the
 * next run of this system.
 */
namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

public sealed class RestorePurchasesResultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> told = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationStoreRestorePurchasesSuccessfulEvent);
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.ResponseMonetizationStoreRestorePurchasesResult);

    public void Execute()
    {
        // Must come before the loop below, or new events would be destroyed in the run that raises
        // them.
        foreach (var restored in told.GetEntities()) restored.Destroy();
        foreach (var response in responses.GetEntities())
        {
            response.isResponseMonetizationStoreRestorePurchasesResult = false;
            response.isMonetizationStoreRestorePurchasesSuccessfulEvent = true;
        }
    }
}
