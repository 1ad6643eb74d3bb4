using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

/// <summary>
/// Lets the platform's store forget a payment once the goods are in the player's saved purse. Were it to forget at once, a
/// program that ends in between would have taken money for nothing.
/// </summary>
public sealed class PurchaseCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> delivered = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationStoreTransaction)
        .NoneOf(MonetizationMatcher.ResponseMonetizationStorePurchaseResult));

    public void Execute()
    {
        foreach (var payment in delivered.GetEntities())
        {
            if (--payment.monetizationStoreTransaction.frames > 0) continue;
            MonetizationProvider.CompletePurchase(payment.monetizationStoreTransaction.id);
            payment.Destroy();
        }
    }
}
