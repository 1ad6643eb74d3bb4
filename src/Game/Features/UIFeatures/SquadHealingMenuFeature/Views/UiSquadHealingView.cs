using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;

/// <summary>A screen with a badge for each building that it is told of. The game has none: its buildings carry their own badges.</summary>
public sealed class UiSquadHealingView : UiCanvasView, ISquadHealingMenuItemCountListener
{
    public Template<SquadHealingItemView> _itemTemplate = null!;

    readonly List<SquadHealingItemView> items = [];

    public void OnSquadHealingMenuItemCount(UiEntity entity, int[] buildingIds)
    {
        // Badges go with the battle.
        items.RemoveAll(static item => item.IsDestroyed);
        while (items.Count < buildingIds.Length)
        {
            items.Add(_itemTemplate.Instantiate(Transform));
            items[^1].Ctor(context);
        }
        for (var i = 0; i < buildingIds.Length; i++) items[i].SetBuildingId(buildingIds[i]);
    }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isSquadHealingMenu = true;
        entity.AddSquadHealingMenuItemCountListener(this);
        return base.Init(context, entity);
    }
}
