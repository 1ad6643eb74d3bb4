/*
 * Opens and closes the modifier popup on request and fills its rows. The rows are written when a
 * difficulty raises its selected event, not when the popup opens, so they already hold the latest
 * choice when it is shown. ModifiersPopupInfoUpdateSystem matches modifiers to the difficulty, and
 * the row views receive the result through their info listener.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ModifierDescriptionPopupFeature;

/// <summary>Lists the modifiers of the difficulty that was selected last. No screen opens it yet.</summary>
public sealed class ModifierDescriptionPopupSystems : Feature
{
    public ModifierDescriptionPopupSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, ModifierDescriptionPopup));
        Add(new DisplayEventsCleanupSystem(contexts, ModifierDescriptionItem));
        Add(new DisplaySystem(contexts));
        Add(new ModifiersPopupInfoUpdateSystem(contexts));
    }
}

public sealed class DisplaySystem(Contexts contexts)
    : DisplayOnRequestSystem(contexts, ModifierDescriptionPopup, RequestModifierDescriptionPopupShow, RequestModifierDescriptionPopupHide);

/// <summary>Fills one row for each modifier, as far as the rows go, and hides the others.</summary>
public sealed class ModifiersPopupInfoUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> rows = contexts.ui.AllOf(ModifierDescriptionItem, UiMatcher.Index);
    readonly IGroup<MetaEntity> selected = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.SelectedEvent, MetaMatcher.Id, MetaMatcher.IslandStageMetaId);
    readonly IGroup<MetaEntity> modifiers = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficultyModifier, MetaMatcher.IslandStageDifficultyId, MetaMatcher.IslandStageMetaId);

    public void Execute()
    {
        foreach (var difficulty in selected) Fill(difficulty);
    }

    void Fill(MetaEntity difficulty)
    {
        // Both ids must match, so a modifier of the same difficulty on another stage is left out.
        var listed = modifiers.Where(modifier =>
            modifier.islandStageMetaId.value == difficulty.islandStageMetaId.value && modifier.islandStageDifficultyId.value == difficulty.id.value);
        foreach (var row in rows)
        {
            // The row's index picks the modifier: with two modifiers, rows 0 and 1 are filled and
            // opened, and row 2 gets null and is closed. Modifiers beyond the last row are not
            // shown.
            var modifier = listed.ElementAtOrDefault(row.index.value);
            row.SetOpened(modifier != null);
            if (modifier != null) row.ReplaceModifierDescriptionInfo(modifier.islandStageDifficultyModifierIcon.value!, Describe(modifier));
        }
    }

    /// <summary>
    /// The second placeholder takes the parameter at index 1, so parameters 5 and 20 put 20 in the
    /// text. With fewer than two parameters it takes the default of their type instead of throwing.
    /// </summary>
    static string Describe(MetaEntity modifier) => modifier.islandStageDifficultyModifierTooltip.value
        .Replace("%label%", modifier.islandStageDifficultyModifierLabel.value)
        .Replace("%label2%", $"{modifier.islandStageDifficultyModifierParameters.values.ElementAtOrDefault(1)}");
}
