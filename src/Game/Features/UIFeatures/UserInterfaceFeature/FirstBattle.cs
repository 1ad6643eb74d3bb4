using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Until the campaign's first stage is won, its battles have no pause button, no speed toggle and no advertisement.</summary>
public sealed class FirstBattle(Contexts contexts)
{
    readonly IGroup<MetaEntity> stages = contexts.meta.CurrentStage;

    public bool IsPlayed => stages.First is { hasIslandStageMetaId: true } stage
        && stage.islandStageMetaId.value == MetaIslandFeatureExtensions.MinIslandStageMetaId
        && !StorageData.IslandStageData.IsFirstIslandComplete();
}

/// <summary>Takes back the opening of a screen in the first battle, before its view has heard of it.</summary>
public sealed class BlockDisplaySystem(Contexts contexts, Matcher<UiEntity> screen) : IExecuteSystem
{
    readonly IGroup<UiEntity> opened = contexts.ui.AllOf(screen, UiMatcher.OpenedStateEvent);
    readonly FirstBattle firstBattle = new(contexts);

    public void Execute()
    {
        foreach (var menu in opened)
            if (firstBattle.IsPlayed) menu.isOpenedStateEvent = menu.isOpenedState = false;
    }
}
