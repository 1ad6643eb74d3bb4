/*
 * Turns selection requests into selected flags on islands, stages and difficulties. A request for
 * the head stage is split into one for its island and one for the stage. SelectIslandStageSystem
 * marks the stage and passes a default difficulty on through isRequestSelfSelect, the same flag
 * that an explicit choice of difficulty sets. SelfSelectIslandStageDifficultySystem then selects
 * it and hands the former one to SelfDeselectIslandStageDifficultySystem, so a change is complete
 * only when both have served their flags.
 */
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>Asks for the farthest stage and its island, if the player looks at their province.</summary>
public sealed class SelectHeadIslandStageSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestSelectIslandStageHead)
{
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id, Selected);
    readonly IGroup<MetaEntity> heads = contexts.meta.AllOf(IslandHeadState, IslandStageMetaId, IslandProvinceId, IslandId);

    protected override void Serve(MetaEntity request)
    {
        foreach (var province in provinces)
            foreach (var head in heads)
            {
                if (head.islandProvinceId.value != province.id.value) continue;
                contexts.meta.CreateEntity().AddRequestSelectIslandById(head.islandId.value);
                contexts.meta.CreateEntity().AddRequestSelectIslandStageByMetaId(head.islandStageMetaId.value);
                // One head per province is enough: a second pair of requests would compete with
                // the first.
                break;
            }
    }
}

/// <summary>Turns to another island of the selected province.</summary>
public sealed class SelectIslandSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestSelectIslandById)
{
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id, Selected);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);

    protected override void Serve(MetaEntity request)
    {
        var chosen = request.requestSelectIslandById.value;
        foreach (var province in provinces) Select(province.id.value, chosen);
    }

    void Select(int province, int chosen)
    {
        foreach (var island in islands)
        {
            if (island.islandProvinceId.value != province || island.id.value != chosen || island.isSelected) continue;
            island.Select();
            // The others are deselected only after the chosen island has been found, so an unknown
            // id leaves the old selection in place.
            foreach (var other in islands)
                if (other != island && other.islandProvinceId.value == province && other.isSelected) other.Deselect();
            return;
        }
    }
}

/// <summary>Makes a stage the only selected one, at the difficulty that suits the player. Asked for again, it is deselected.</summary>
public sealed class SelectIslandStageSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestSelectIslandStageByMetaId)
{
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, IslandStageMetaId);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandUnlockedState);

    protected override void Serve(MetaEntity request)
    {
        foreach (var stage in stages)
        {
            // A selected stage can't be chosen, which makes the request a toggle. With 120304
            // selected, asking for 120304 deselects it, while asking for 120305 deselects it and
            // selects the other.
            var isChosen = !stage.isSelected && stage.islandStageMetaId.value == request.requestSelectIslandStageByMetaId.value;
            if (isChosen) stage.Select();
            else if (stage.isSelected) stage.Deselect();
            // False is written too, so a select request still pending for a stage that was not
            // chosen is withdrawn.
            if (FindDefault(stage.islandStageMetaId.value) is { } difficulty) difficulty.isRequestSelfSelect = isChosen;
        }
    }

    /// <summary>Normal, or Legacy once Normal has been won with all stars; none if a difficulty has been chosen.</summary>
    MetaEntity? FindDefault(int stage)
    {
        MetaEntity? normal = null, legacy = null;
        foreach (var difficulty in difficulties)
        {
            if (difficulty.islandStageMetaId.value != stage) continue;
            if (difficulty.isSelected) return null;
            if (difficulty.id.value == (int)GlobalConstants.IslandStageDifficulty.Normal) normal = difficulty;
            if (difficulty.id.value == (int)GlobalConstants.IslandStageDifficulty.Legacy) legacy = difficulty;
        }
        // Three stars at Normal lead to Legacy, two keep Normal. Without an open Normal the
        // comparison with null is false and the result is null, even if Legacy is open.
        return legacy != null && normal?.islandStageCompleteStars.value > 2 ? legacy : normal;
    }
}

/// <summary>
/// Hands an explicit choice on as a flag. The difficulty has to be unlocked and belong to a
/// selected stage; otherwise the request has no effect and the former choice stands.
/// </summary>
public sealed class SelectIslandStageDifficultySystem(Contexts contexts)
    : RequestSystem<MetaEntity>(contexts.meta, RequestSelectIslandStageDifficulty)
{
    readonly IGroup<MetaEntity> selectedStages = contexts.meta.AllOf(IslandStage, IslandStageMetaId, Selected);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandUnlockedState);

    protected override void Serve(MetaEntity request)
    {
        var wanted = request.requestSelectIslandStageDifficulty.stageDifficultyId;
        foreach (var stage in selectedStages)
            foreach (var difficulty in unlocked)
                if (difficulty.islandStageMetaId.value == stage.islandStageMetaId.value && difficulty.id.value == wanted)
                    difficulty.isRequestSelfSelect = true;
    }
}

/// <summary>Selects a difficulty and deselects the previous one, of whichever stage.</summary>
public sealed class SelfSelectIslandStageDifficultySystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfSelect, MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId)
{
    readonly IGroup<MetaEntity> selected = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Selected);

    protected override void Serve(MetaEntity difficulty)
    {
        // Without this return, a difficulty that is selected already would be in the group below
        // and be asked to deselect itself.
        if (difficulty.isSelected) return;
        // Asked before Select, while the group does not yet hold the new difficulty; the other way
        // round it would receive the request too.
        foreach (var other in selected) other.isRequestSelfDeselect = true;
        difficulty.Select();
    }
}

public sealed class SelfDeselectIslandStageDifficultySystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfDeselect, MetaMatcher.IslandStageDifficulty)
{
    protected override void Serve(MetaEntity difficulty)
    {
        // The check keeps a request for an unselected difficulty from raising a deselected event.
        if (difficulty.isSelected) difficulty.Deselect();
    }
}
