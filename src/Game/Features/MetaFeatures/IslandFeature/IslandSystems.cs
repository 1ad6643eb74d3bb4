using Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>
/// The campaign: what is open, what is chosen, what is being played. A victory is recorded, opens what follows and is saved
/// within one pass of this list.
/// </summary>
public sealed class IslandSystems : Feature
{
    public IslandSystems(Contexts contexts)
    {
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));

        Add(new EndGameSystemSystem(contexts));
        Add(new EndVictorySystem(contexts));
        Add(new CurrentStateResetSystem(contexts));

        Add(new TryUnlockNextIslandStageSystem(contexts));
        Add(new TryUnlockNextIslandSystem(contexts));
        Add(new TryUnlockNextProvinceSystem(contexts));
        Add(new UnlockProvinceSystem(contexts));
        Add(new UnlockIslandSystem(contexts));
        Add(new UnlockIslandStageSystem(contexts));
        Add(new UnlockIslandStageDifficultySystem(contexts));
        Add(new RequestUnlockCleanupSystem(contexts));

        Add(new SelectHeadIslandStageSystem(contexts));
        Add(new SelectIslandSystem(contexts));
        Add(new SelectIslandStageSystem(contexts));
        Add(new SelectIslandStageDifficultySystem(contexts));
        Add(new SelfSelectIslandStageDifficultySystem(contexts));
        Add(new SelfDeselectIslandStageDifficultySystem(contexts));

        Add(new StartSelectedIslandStageSystem(contexts));
        Add(new RestartSystem(contexts));
        Add(new UnloadSystem(contexts));
        Add(new SendRequestsCreateModifiersSystem(contexts));
        Add(new LoadIslandSystem(contexts));
        Add(new SaveDataSystem(contexts));
    }
}
