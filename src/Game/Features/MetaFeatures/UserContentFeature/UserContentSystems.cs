using Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.UserContentFeature;

/// <summary>What opens as the campaign goes on. Nothing is saved: every start follows from the stages won.</summary>
public sealed class UserContentSystems : Feature
{
    public UserContentSystems(Contexts contexts)
    {
        Add(new UserContentCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new UnlockOnIslandLevelSystem(contexts));
        Add(new UnlockSystem(contexts));
        Add(new ReceiveSystem(contexts));
    }
}
