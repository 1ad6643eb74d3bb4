using Game.Runtime.Features.MonetizationFeature.Store.Systems;

namespace Game.Runtime.Features.MonetizationFeature.Store;

/// <summary>What real money buys.</summary>
public sealed class StoreSubSystem : Ecs.Systems
{
    public StoreSubSystem(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new InitializeProductStateSystem(contexts));
        Add(new RestorePurchasesSystem(contexts));
        Add(new RestorePurchasesResultSystem(contexts));
        Add(new PurchaseSystem(contexts));
        Add(new PurchaseCompleteSystem(contexts));
        Add(new PurchaseResultSystem(contexts));
    }
}
