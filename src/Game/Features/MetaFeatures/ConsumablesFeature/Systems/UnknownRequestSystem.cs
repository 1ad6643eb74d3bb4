using Engine;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

/// <summary>Drops requests for what no player can own, which would wait for ever.</summary>
public sealed class UnknownRequestSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestIncome, MetaMatcher.RequestSpend));
    readonly IGroup<MetaEntity> accounts = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.MetaId).AnyOf(MetaMatcher.BattleEnergy, MetaMatcher.Wallet, MetaMatcher.ConsumableBooster));

    public void Execute()
    {
        // Before the player's data is there, everything has to wait.
        if (accounts.count == 0) return;
        foreach (var request in requests.GetEntities())
        {
            var id = request.hasRequestIncome ? request.requestIncome.id : request.requestSpend.id;
            if (accounts.Find(id) != null) continue;
            Log.Error($"Nobody keeps an account of \"{id}\"; what was to be given or taken is dropped");
            request.Destroy();
        }
    }
}
