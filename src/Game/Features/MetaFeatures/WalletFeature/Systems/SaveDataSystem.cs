/*
 * Stores the new amount of each wallet that changed in play.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

public sealed class SaveDataSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A wallet just loaded is left out, since its amount came from that storage. The change event
    /// must still be there when this runs.
    /// </summary>
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.WalletAmountChangedEvent).NoneOf(MetaMatcher.WalletOnLoadedStateEvent));

    public void Execute()
    {
        foreach (var wallet in changed.GetEntities()) StorageData.Wallet.Save(wallet.metaId.value, wallet.walletAmount.value);
    }
}
