/*
 * Creates the wallets at start-up from the currency table, then passes the same entity on to
 * LoadDataSystem by a second request.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>Makes a wallet for every currency that no other feature keeps.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestWalletInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestWalletInitialize = false;
            LocalDataBase.GetIdsByTable(Table.Currency, out var currencies);
            foreach (var currency in currencies)
            {
                // These two get no wallet, so RequestHandlerSystem finds none for them and leaves
                // their requests alone.
                if (currency is "id_currency-energy" or "id_currency-mana") continue;
                var wallet = contexts.meta.CreateEntity();
                wallet.isWallet = true;
                wallet.AddMetaId(currency);
                wallet.AddWalletAmount(0);
            }
            // Raised only after the loop, because loading goes through the wallets that exist by
            // then.
            startUp.isRequestWalletLoadData = true;
        }
    }
}
