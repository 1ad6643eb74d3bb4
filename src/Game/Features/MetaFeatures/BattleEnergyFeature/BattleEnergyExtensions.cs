using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;

static class BattleEnergyExtensions
{
    /// <summary>
    /// Sets and saves the quantity together with the moment from which the recharge counts; saved apart, a period could be
    /// credited twice.
    /// </summary>
    public static void SetQuantity(this MetaEntity energy, int quantity)
    {
        energy.ReplaceBattleEnergyCurrent(quantity);
        energy.isBattleEnergyCountChangedEvent = true;
        StorageData.Energy.SaveQuantity(quantity);
        StorageData.Energy.SaveRechargeStartTime(WallClock.Now.AddSeconds(-energy.battleEnergyRechargeCounter.value));
    }

    public static void RestartRecharge(this MetaEntity energy)
    {
        energy.ReplaceBattleEnergyRechargeCounter(0);
        energy.isBattleEnergyTimerCounterChangedEvent = true;
    }
}
