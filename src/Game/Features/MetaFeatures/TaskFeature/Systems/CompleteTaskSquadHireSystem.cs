/*
 * Reports one hire for each squad menu item with a summon event, found among the UI entities, and
 * passes its unit id as subject.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSquadHireSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<UiEntity> summoned = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.SquadsMenuItemSummonEvent, UiMatcher.UnitMetaId));

    public void Execute()
    {
        foreach (var item in summoned.GetEntities()) counting.Count(GameEvents.SquadHire, subject: item.unitMetaId.value);
    }
}
