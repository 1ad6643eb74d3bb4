using Engine;
using Game.Runtime.Data;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>Refreshes the daily offers that are due, ends the limited ones that have run out, and sets the groups' timers.</summary>
public sealed class UpdateTimersSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuUpdateTimers, StoreMenu)
{
    const int ChangeHour = 3;
    const int LimitedOfferDays = 7;

    readonly IGroup<UiEntity> refreshable = contexts.ui.AllOf(StoreMenuGroup, StoreMenuOfferRefreshable);
    readonly IGroup<UiEntity> limited = contexts.ui.AllOf(StoreMenuGroup, StoreMenuOfferLimited);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem);

    // A saved time beyond the latest possible one stems from a clock that was ahead. It is brought back, or it would hold for years.
    protected override void Serve(UiEntity menu)
    {
        foreach (var group in refreshable) UpdateRefreshable(group);
        foreach (var group in limited) UpdateLimited(group);
    }

    void UpdateRefreshable(UiEntity group)
    {
        var id = group.storeMenuMetaId.value;

        // An absent time reads as now, so it has to be read before the now that it is compared with.
        var refresh = StorageData.OfferRefreshable.GetTime(id);
        var isDue = refresh <= WallClock.Now;
        var latest = ChangeIn(days: 1);
        if (isDue) Restock(group);
        if (isDue || refresh > latest) StorageData.OfferRefreshable.SetTime(id, refresh = latest);
        group.StartOfferTimer(refresh);
    }

    void Restock(UiEntity group)
    {
        foreach (var item in items)
        {
            if (!item.IsInGroup(group)) continue;
            if (item.isStoreMenuCostTypeFree) StorageData.OfferRefreshable.SetItemFreeState(item.storeMenuMetaId.value, 1);
            StorageData.OfferRefreshable.SetItemState(item.storeMenuMetaId.value, 1);
            item.isStoreMenuOfferRenewed = item.hasAwaitedAdvertisement || item.hasAwaitedSpend;
            item.isRequestSelfStoreMenuUpdate = true;
        }
    }

    void UpdateLimited(UiEntity group)
    {
        var id = group.storeMenuMetaId.value;
        var end = StorageData.OfferLimited.GetTime(id, LimitedOfferDays);
        var latest = ChangeIn(LimitedOfferDays);
        if (end > latest) StorageData.OfferLimited.SetTime(id, end = latest);

        var isExpired = end <= WallClock.Now;
        if (!isExpired) group.StartOfferTimer(end);
        if (isExpired == group.isStoreMenuOfferLimitedExpiredState) return;

        group.isStoreMenuOfferLimitedExpiredState = isExpired;
        foreach (var item in items)
            if (item.IsInGroup(group)) item.isRequestSelfStoreMenuUpdate = true;
    }

    static DateTime ChangeIn(int days) => WallClock.Today.AddDays(days).AddHours(ChangeHour);
}

/// <summary>Keeps the timers of the open store running. They follow the calendar: frame time misses a machine's sleep.</summary>
public sealed class OfferTimeRemainingSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(StoreMenu, OpenedState);
    readonly IGroup<UiEntity> timed = contexts.ui.GetGroup(AllOf(StoreMenuGroup, StoreMenuOfferEnd).NoneOf(StoreMenuOfferLimitedExpiredState));

    public void Execute()
    {
        if (openMenus.First is not { } menu) return;
        var now = WallClock.Now;
        foreach (var group in timed)
        {
            var left = group.storeMenuOfferEnd.value - now;
            var shown = group.storeMenuOfferTime.value;
            var isClockSetBack = left > shown;
            if (left <= TimeSpan.Zero || isClockSetBack) menu.isRequestSelfStoreMenuUpdateTimers = true;
            else if ((long)left.TotalSeconds != (long)shown.TotalSeconds) group.ShowOfferTime(left);
        }
    }
}

static class OfferTimers
{
    public static void StartOfferTimer(this UiEntity group, DateTime end)
    {
        group.ReplaceStoreMenuOfferEnd(end);
        group.ShowOfferTime(end - WallClock.Now);
    }

    public static void ShowOfferTime(this UiEntity group, TimeSpan left)
    {
        group.ReplaceStoreMenuOfferTime(left);
        if (left.Days == 0) group.ReplaceStoreMenuOfferTimeRemaining((int)left.TotalSeconds);
        else if (group.hasStoreMenuOfferTimeRemaining) group.RemoveStoreMenuOfferTimeRemaining();
    }
}
