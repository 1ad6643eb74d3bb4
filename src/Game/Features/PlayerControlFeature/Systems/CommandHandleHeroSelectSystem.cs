namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Asks the squad bar to select the tapped hero's squad.</summary>
public sealed class CommandHandleHeroSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly UiContext ui = contexts.ui;

    protected override bool Handle(GameEntity hit)
    {
        if (!hit.isUnit || !hit.isUnitHero || !hit.isSelectable) return false;
        ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hit.id.value);
        return true;
    }
}
