namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>Whether something is given or taken is said by the request, never by the sign of its amount.</summary>
public sealed class RequestAmountCorrectorSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> operations = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.WalletAmount).AnyOf(MetaMatcher.RequestWalletIncome, MetaMatcher.RequestWalletSpend));

    public void Execute()
    {
        foreach (var operation in operations.GetEntities())
            if (operation.walletAmount.value < 0)
                operation.ReplaceWalletAmount(-Math.Max(operation.walletAmount.value, -int.MaxValue));
    }
}
