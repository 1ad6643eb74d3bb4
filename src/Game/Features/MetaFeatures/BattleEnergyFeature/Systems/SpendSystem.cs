namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

/// <summary>Takes one energy a request. The recharge begins with the first that is taken from a full stock.</summary>
public sealed class SpendSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestBattleEnergySpend);
    readonly IGroup<MetaEntity> energies = contexts.meta.GetGroup(MetaMatcher.BattleEnergy);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            foreach (var energy in energies.GetEntities())
            {
                var quantity = energy.battleEnergyCurrent.value;
                if (quantity <= 0) continue;
                if (quantity >= energy.battleEnergyLimit.value) energy.RestartRecharge();
                energy.SetQuantity(quantity - 1);
            }
        }
    }
}
