using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ProvincesMenuFeature;

/// <summary>An overview of the campaign. Only the current province is shown as open, and no other can be entered from here.</summary>
public sealed class ProvincesMenuSystems : Feature
{
    public ProvincesMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, ProvincesMenu));
        Add(new DisplaySystem(contexts));
        Add(new SelectedEventCleanupSystem(contexts, ProvincesMenuItem));
        Add(new ProvinceItemUpdateSystem(contexts));
        Add(new ProvinceItemSelectedSystem(contexts));
    }
}

public sealed class DisplaySystem(Contexts contexts) : DisplayOnRequestSystem(contexts, ProvincesMenu, RequestShowProvincesMenu, RequestHideProvincesMenu)
{
    protected override void OnSwitched(UiEntity menu) => menu.isSelectActionConfirmedEvent = true;
}

/// <summary>Fills the items whenever the list opens.</summary>
public sealed class ProvinceItemUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> opened = contexts.ui.AllOf(ProvincesMenu, OpenedStateEvent);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvincesMenuItem, UiMatcher.Index);
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id);

    public void Execute()
    {
        if (opened.IsEmpty) return;
        foreach (var province in provinces)
        {
            if (items.AtIndex(province.id.value) is not { } item) continue;
            item.ReplaceProvincesMenuItemAvailable(province.isSelected);
            item.ReplaceProvincesMenuItemInfo(province.islandProvince.header, province.islandProvince.description);
            item.ReplaceProvincesMenuItemProgress(PercentWon(province));
            item.isSelectedEvent = province.isSelected && !item.isSelected;
            item.isDeselectedEvent = !province.isSelected && item.isSelected;
            item.isSelected = province.isSelected;
        }
    }

    /// <summary>A province has no record of progress before its first victory.</summary>
    static int PercentWon(MetaEntity province) => province.hasIslandProvinceProgress && province.islandProvinceProgress is { total: > 0 } progress
        ? (int)((float)progress.completed / progress.total * 100)
        : 0;
}

/// <summary>A tap moves the list's own mark to an available item and is refused on any other. The current province stays as it is.</summary>
public sealed class ProvinceItemSelectedSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, ProvincesMenuItem)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(ProvincesMenuItem, Selected);

    protected override void Serve(UiEntity item)
    {
        if (item.isSelected || !item.hasProvincesMenuItemAvailable) return;
        if (item.provincesMenuItemAvailable.value)
        {
            item.SelectInsteadOf(selected);
            item.isSelectActionConfirmedEvent = true;
        }
        else item.isSelectActionRejectedEvent = true;
    }
}
