/*
 * Removes income and spend requests whose id cannot be earned, and logs each one as an error.
 */
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>Drops requests for what no player can own, which would wait for ever.</summary>
public sealed class UnknownRequestSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestIncome, MetaMatcher.RequestSpend));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // The group matches either component, so a request without an income has a spend to
            // read.
            var id = request.hasRequestIncome ? request.requestIncome.id : request.requestSpend.id;
            // An id that can be earned is left waiting for whichever feature keeps it.
            if (LocalDataBase.CanBeEarned(id)) continue;
            Log.Error($"Nobody keeps an account of \"{id}\"; what was to be given or taken is dropped");
            request.Destroy();
        }
    }
}
