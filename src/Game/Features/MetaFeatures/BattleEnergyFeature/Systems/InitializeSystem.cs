using Game.Runtime.Configs;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

/// <summary>Makes the player's energy, with what has come back since it was saved.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestBattleEnergyInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestBattleEnergyInitialize = false;
            startUp.isBattleEnergyInitializeCompleted = true;

            var config = RootConfig.Instance.battleEnergyConfig;
            var (saved, since) = StorageData.Energy.Load();
            var recoveryTime = Math.Max(config.recoveryTime, 1);
            var passed = (long)(DateTime.Now - since).TotalSeconds;
            // A clock set back takes nothing away, and a lower limit holds for what was saved before it.
            var quantity = (int)Math.Min(saved + Math.Max(passed / recoveryTime, 0), config.limit);

            var energy = contexts.meta.CreateEntity();
            energy.isBattleEnergy = true;
            energy.AddMetaId(config.id);
            energy.AddBattleEnergyCurrent(quantity);
            energy.AddBattleEnergyLimit(config.limit);
            energy.AddBattleEnergySpendTime(recoveryTime);
            energy.AddBattleEnergyRechargeCounter(passed % recoveryTime);
            energy.isBattleEnergyCountChangedEvent = true;
            energy.isBattleEnergyTimerCounterChangedEvent = true;
            // Until the date of a clock that was ahead, nothing would come back while the game is closed.
            if (passed < 0) energy.SetQuantity(quantity);
        }
    }
}
