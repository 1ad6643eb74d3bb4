/*
 * Keeps a wallet entity for each currency it handles and changes the balance through request
 * entities in the meta context. A request passes through the systems in the order WalletSystems
 * adds them: it becomes a wallet operation, its amount is made positive, the balance changes, then
 * the empty state and the stored balance follow. The systems meet only through components, so a
 * flag set by one decides what a later one sees. Events and answers stand until CleanupSystem runs
 * in the next frame. CommitTransactionSystem closes an open storage transaction once no listed
 * request is left or its wait runs out.
 */
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>Coins and pearls: incomes at once, one spend a frame, saved with every change.</summary>
public sealed class WalletSystems : Feature
{
    public WalletSystems(Contexts contexts)
    {
        // Comes first so that events raised in one frame stay readable until the wallet work of
        // the next frame begins.
        Add(new CleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));
        Add(new RequestHandlerSystem(contexts));
        Add(new RequestAmountCorrectorSystem(contexts));
        Add(new IncomeSystem(contexts));
        // Runs after incomes, whose changed event makes a spend wait. With a balance of 5, an
        // income of 10 and a spend of 12, the first frame ends at 15 and the second at 3.
        Add(new SpendSystem(contexts));
        Add(new AmountChangedSystem(contexts));
        Add(new SaveDataSystem(contexts));
        Add(new CommitTransactionSystem(contexts));
    }
}

/// <summary>Clears last frame's wallet events and destroys answered operations.</summary>
public sealed class CleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
[
    WalletAmountChangedEvent, WalletOperationConfirmedEvent, WalletOperationRejectedEvent,
    WalletEmptyStateEvent, WalletOnLoadedStateEvent, WalletAmountIncomeEvent, WalletAmountSpendEvent,
], owner: MetaMatcher.Wallet)
{
    readonly IGroup<MetaEntity> answered = contexts.meta.AnyOf(WalletOperationConfirmedEvent, WalletOperationRejectedEvent);

    public override void Execute()
    {
        // Must come before the loop: wallets carry the confirmed and rejected events too, and a
        // wallet that still had one would be destroyed along with the operations.
        base.Execute();
        foreach (var operation in answered) operation.Destroy();
    }
}

/// <summary>Makes a wallet for every currency that no other feature keeps.</summary>
public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestWalletInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        LocalDataBase.GetIdsByTable(Table.Currency, out var currencies);
        foreach (var currency in currencies)
        {
            // With no wallet here for these ids, RequestHandlerSystem leaves their requests
            // untouched.
            if (currency is "id_currency-energy" or "id_currency-mana") continue;
            var wallet = contexts.meta.CreateEntity();
            wallet.isWallet = true;
            wallet.AddMetaId(currency);
            // The amount must exist before the first read; loading replaces this zero.
            wallet.AddWalletAmount(0);
        }
        // Hands the same entity on to LoadDataSystem, which needs the wallets created above.
        startUp.isRequestWalletLoadData = true;
    }
}

/// <summary>
/// Replaces the balances with the stored ones. The changed event lets AmountChangedSystem work out
/// the empty state, while the loaded event keeps SaveDataSystem away from these wallets in this
/// frame.
/// </summary>
public sealed class LoadDataSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestWalletLoadData)
{
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    protected override void Serve(MetaEntity startUp)
    {
        foreach (var wallet in wallets)
        {
            wallet.ReplaceWalletAmount(StorageData.Wallet.Load(wallet.metaId.value));
            wallet.isWalletAmountChangedEvent = true;
            wallet.isWalletOnLoadedStateEvent = true;
        }
        startUp.isWalletInitializeCompleted = true;
    }
}

/// <summary>Turns income and spend requests for a wallet's id into wallet operations.</summary>
public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.AnyOf(RequestIncome, RequestSpend);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    public void Execute()
    {
        foreach (var request in requests)
        {
            // A request whose id has no wallet keeps its component and is looked at again in the
            // next frame, so another feature can serve it.
            if (request.hasRequestIncome && wallets.Find(request.requestIncome.id) != null)
            {
                request.RequestWalletIncome(request.requestIncome.id, request.requestIncome.amount);
                // Without this the same request would be translated again in the next frame.
                request.RemoveRequestIncome();
            }
            else if (request.hasRequestSpend && wallets.Find(request.requestSpend.id) != null)
            {
                request.RequestWalletSpend(request.requestSpend.id, request.requestSpend.amount);
                request.RemoveRequestSpend();
            }
        }
    }
}

/// <summary>Makes amounts positive: the request says whether it is an income or a spend.</summary>
public sealed class RequestAmountCorrectorSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> operations = contexts.meta.GetGroup(AllOf(WalletAmount).AnyOf(RequestWalletIncome, RequestWalletSpend));

    public void Execute()
    {
        // An amount of -5 becomes 5. The lowest int has no positive counterpart, so it is first
        // raised to -2147483647 and becomes 2147483647 instead of overflowing.
        foreach (var operation in operations)
            if (operation.walletAmount.value < 0)
                operation.ReplaceWalletAmount(-Math.Max(operation.walletAmount.value, -int.MaxValue));
    }
}

/// <summary>
/// Applies all waiting incomes that have a wallet, several for one wallet included, since adding
/// needs no check against the balance.
/// </summary>
public sealed class IncomeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> incomes = contexts.meta.AllOf(RequestWalletIncome, WalletId, WalletAmount);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    public void Execute()
    {
        foreach (var income in incomes)
        {
            // An operation without a wallet gets no answer and stays in the group.
            if (wallets.Find(income.walletId.value) is not { } wallet) continue;
            var amount = income.walletAmount.value;
            // The sum is made in long, so 2147483640 plus 10 stops at 2147483647 instead of
            // turning negative.
            wallet.ReplaceWalletAmount(Sum(wallet.walletAmount.value, amount));
            // The event holds the total of the frame: incomes of 10 and 5 leave 15, not 5.
            wallet.ReplaceWalletAmountIncomeEvent(Sum(wallet.hasWalletAmountIncomeEvent ? wallet.walletAmountIncomeEvent.value : 0, amount));
            wallet.isWalletAmountChangedEvent = true;
            wallet.isWalletOperationConfirmedEvent = true;
            // Dropping the request keeps the income from being added twice; the answer set next
            // marks the entity for CleanupSystem.
            income.isRequestWalletIncome = false;
            income.isWalletOperationConfirmedEvent = true;
        }
    }

    /// <summary>Saturates at <c>int.MaxValue</c>.</summary>
    static int Sum(int a, int b) => (int)Math.Min((long)a + b, int.MaxValue);
}

/// <summary>Serves one spend for each wallet in a frame, and rejects one that the balance does not cover.</summary>
public sealed class SpendSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> spends = contexts.meta.AllOf(RequestWalletSpend, WalletId, WalletAmount);
    /// <summary>
    /// A wallet leaves this group as soon as its changed event is set, so after an income or a
    /// covered spend any further spend waits for the next frame.
    /// </summary>
    readonly IGroup<MetaEntity> settled = contexts.meta.GetGroup(AllOf(Wallet, MetaId).NoneOf(WalletAmountChangedEvent));

    public void Execute()
    {
        foreach (var spend in spends)
        {
            if (settled.Find(spend.walletId.value) is not { } wallet) continue;
            var amount = spend.walletAmount.value;
            // A spend equal to the balance is covered and leaves 0. The amount was made positive
            // before, so the subtraction cannot raise the balance.
            var isCovered = wallet.walletAmount.value >= amount;
            if (isCovered)
            {
                wallet.ReplaceWalletAmount(wallet.walletAmount.value - amount);
                wallet.ReplaceWalletAmountSpendEvent(amount);
                wallet.isWalletAmountChangedEvent = true;
            }
            // A rejection sets no changed event, so a later spend may still be served in this
            // frame. With a balance of 10, a spend of 12 is rejected and a following 4 is
            // confirmed; the wallet's two flags are written together and show the later answer.
            wallet.isWalletOperationConfirmedEvent = spend.isWalletOperationConfirmedEvent = isCovered;
            wallet.isWalletOperationRejectedEvent = spend.isWalletOperationRejectedEvent = !isCovered;
            spend.isRequestWalletSpend = false;
        }
    }
}

/// <summary>
/// Keeps the empty state in step with the balance and raises its event only on the way into it:
/// going from 5 to 0 raises it, staying at 0 does not.
/// </summary>
public sealed class AmountChangedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.AllOf(Wallet, WalletAmountChangedEvent);

    public void Execute()
    {
        foreach (var wallet in changed)
        {
            var isEmpty = wallet.walletAmount.value == 0;
            // Reads the old state, so it has to stand before the line that overwrites it.
            if (isEmpty && !wallet.isWalletEmptyState) wallet.isWalletEmptyStateEvent = true;
            wallet.isWalletEmptyState = isEmpty;
        }
    }
}

/// <summary>
/// Runs after incomes and spends, so it writes the balance once for each changed wallet, however
/// many incomes went into it.
/// </summary>
public sealed class SaveDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(
        AllOf(Wallet, WalletAmountChangedEvent).NoneOf(WalletOnLoadedStateEvent));

    public void Execute()
    {
        foreach (var wallet in changed) StorageData.Wallet.Save(wallet.metaId.value, wallet.walletAmount.value);
    }
}

/// <summary>Lets a purchase or reward be saved at the end of the first frame in which nothing is left to give or take.</summary>
public sealed class CommitTransactionSystem(Contexts contexts) : ICleanupSystem
{
    /// <summary>A request that is never served must not keep all later progress from being saved.</summary>
    const int MostFrames = 30;

    /// <summary>
    /// Covers more than wallet requests, because rewards, consumables and battle energy can belong
    /// to the same transaction.
    /// </summary>
    readonly IGroup<MetaEntity> underWay = contexts.meta.AnyOf(
        RequestReward, RequestIncome, RequestSpend, RequestWalletIncome, RequestWalletSpend, RequestConsumableQuantityIncrease,
        RequestAddBattleEnergy);
    /// <summary>
    /// Frames waited so far; goes back to zero with the commit.
    /// </summary>
    int frames;

    public void Cleanup()
    {
        if (!StorageData.Preferences.IsInTransaction) return;
        // An empty group commits at once without counting. Otherwise the first 29 calls return and
        // the 30th commits, even though requests are left.
        if (!underWay.IsEmpty && ++frames < MostFrames) return;
        frames = 0;
        StorageData.Preferences.Commit();
        StorageData.Preferences.Hurry();
    }
}
