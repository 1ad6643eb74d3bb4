/*
 * Makes an entity into a wallet operation by giving it a request flag, a wallet id and an amount.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

public static class WalletFeatureExtension
{
    public static MetaEntity RequestWalletIncome(this MetaEntity entity, string id, int amount)
    {
        entity.isRequestWalletIncome = true;
        return entity.CreateRequest(id, amount);
    }

    public static MetaEntity RequestWalletSpend(this MetaEntity entity, string id, int amount)
    {
        entity.isRequestWalletSpend = true;
        return entity.CreateRequest(id, amount);
    }

    static MetaEntity CreateRequest(this MetaEntity entity, string id, int amount)
    {
        // Adding fails if the component is already there, so an entity can hold only one wallet
        // operation at a time.
        entity.AddWalletId(id);
        entity.AddWalletAmount(amount);
        return entity;
    }
}
