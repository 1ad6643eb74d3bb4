using Game.Runtime.Features.PlayerControlFeature.Systems;

namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>Turns taps on the battlefield into commands. The first handler that can use a tap takes it.</summary>
public sealed class PlayerControlSystems : Feature
{
    public PlayerControlSystems(Contexts contexts)
    {
        Add(new PlayerControlBegunTouchReactSystem(contexts));
        Add(new PlayerControlDelayReactSystem(contexts));
        Add(new CreateCommandOnTouchEndSystem(contexts));
        Add(new RaycastCommandHitSystem(contexts));
        Add(new ResolveHitToGameEntitySystem(contexts));
        Add(new CommandHandleConsumableTileTargetSystem(contexts));
        Add(new CommandHandleConsumableMonasteryTargetSystem(contexts));
        Add(new CommandHandleBuildingSelectSystem(contexts));
        Add(new CommandHandleHeroSelectSystem(contexts));
        Add(new CommandHandleTileSelectSystem(contexts));
        Add(new CommandHandleEmptyClickSystem(contexts));
        Add(new PlayerCommandCleanupSystem(contexts));
    }
}
