using Game.Runtime.Data;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

public enum PaymentAnswer
{
    /// <summary>Nothing was asked for, or the answer is still to come.</summary>
    None,

    /// <summary>The price was taken, or the advertisement was watched.</summary>
    Paid,

    /// <summary>Too little money, or the advertisement was not ready or was closed early.</summary>
    Refused,
}

/// <summary>
/// Lets an element of the interface follow its own spend or advertisement. A wallet's flags cannot tell whose operation they
/// answer, and any screen's advertisement can close. An answer stands for one frame, so ask in every frame, also while closed:
/// <code>
/// if (!card.hasAwaitedSpend) card.Spend(contexts, price.walletId, price.value);
/// foreach (var card in cards) if (card.TakeSpendAnswer() == PaymentAnswer.Paid) Grant(card);
/// </code>
/// </summary>
public static class Payments
{
    /// <summary>The element has <c>AwaitedSpend</c> until its answer is taken; a second spend before that is an error.</summary>
    /// <remarks>Goods that are asked for in the frame of the answer are saved together with the price.</remarks>
    public static void Spend(this UiEntity payer, Contexts contexts, string walletId, int amount)
    {
        StorageData.BeginTransaction();
        var operation = contexts.meta.CreateEntity();
        payer.AddAwaitedSpend(operation);
        operation.AddRequestSpend(walletId, amount);
    }

    /// <summary>Gives the answer once and ends the wait.</summary>
    public static PaymentAnswer TakeSpendAnswer(this UiEntity payer)
    {
        if (!payer.hasAwaitedSpend) return PaymentAnswer.None;
        var operation = payer.awaitedSpend.operation;
        var isPaid = operation.isEnabled && operation.isWalletOperationConfirmedEvent;
        var isRefused = !operation.isEnabled || operation.isWalletOperationRejectedEvent;
        if (!isPaid && !isRefused) return PaymentAnswer.None;

        payer.RemoveAwaitedSpend();
        return isPaid ? PaymentAnswer.Paid : PaymentAnswer.Refused;
    }

    /// <summary>The element has <c>AwaitedAdvertisement</c> until its answer is taken. "Not ready" is toasted by the placement.</summary>
    public static void WatchAdvertisement(this UiEntity payer, Contexts contexts, string placementId)
    {
        var request = contexts.monetization.CreateEntity();
        payer.AddAwaitedAdvertisement(contexts.monetization.FindPlacement(placementId), request);
        request.AddRequestMonetizationAdsShow(placementId);
    }

    /// <summary>Gives the answer once and ends the wait. An advertisement that does not open is refused in the frame after the request.</summary>
    public static PaymentAnswer TakeAdvertisementAnswer(this UiEntity payer)
    {
        if (!payer.hasAwaitedAdvertisement) return PaymentAnswer.None;
        var awaited = payer.awaitedAdvertisement;
        if (awaited.request is { isEnabled: true }) return PaymentAnswer.None;
        awaited.request = null;
        if (awaited.placement is { isMonetizationAdsShowState: true }) return PaymentAnswer.None;

        var isWatched = awaited.placement is { isMonetizationAdsClosedStateEvent: true, isMonetizationAdsRewardedState: true };
        payer.RemoveAwaitedAdvertisement();
        return isWatched ? PaymentAnswer.Paid : PaymentAnswer.Refused;
    }

    /// <summary>Forgets both waits. A spend that is under way is still carried out.</summary>
    public static void StopAwaitingPayments(this UiEntity payer)
    {
        if (payer.hasAwaitedSpend) payer.RemoveAwaitedSpend();
        if (payer.hasAwaitedAdvertisement) payer.RemoveAwaitedAdvertisement();
    }

    /// <summary>Null for an unknown id, and before the outside services have started.</summary>
    public static MonetizationEntity? FindPlacement(this MonetizationContext monetization, string placementId)
    {
        foreach (var placement in monetization.GetGroup(MonetizationMatcher.MonetizationAdsPlacement).GetEntities())
            if (placement.monetizationAdsPlacement.value == placementId) return placement;
        return null;
    }
}
