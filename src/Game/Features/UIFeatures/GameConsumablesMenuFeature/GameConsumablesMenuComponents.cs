/*
 * Holds the data of the booster slots shown in a battle: marks and states of the menu and its
 * items, requests, and events that bring sprites, texts and numbers to the views. The requests for
 * a slot and for the end of the wait come from the selection menu.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;

[Ui] public sealed class GameConsumablesMenuComponent : IComponent;
[Ui] public sealed class GameConsumablesMenuItemComponent : IComponent;
[Ui] public sealed class GameConsumablesMenuEmptyStateComponent : IComponent;
/// <summary>
/// Has no cleanup, unlike the other events here, so it stays on its entity until something removes
/// it.
/// </summary>
[Ui, Event] public sealed class GameConsumablesMenuEmptyStateEventComponent : IComponent;
[Ui] public sealed class GameConsumablesMenuItemAwaitSelectionComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class GameConsumablesMenuItemSpriteComponent : IComponent { public Sprite value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class GameConsumablesMenuItemSelectedSpriteComponent : IComponent
{
    public Sprite value;
}

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class GameConsumablesMenuItemCooldownSpriteComponent : IComponent
{
    public Sprite value;
}

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class GameConsumablesMenuItemDescriptionComponent : IComponent
{
    public string value;
}

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class GameConsumablesMenuItemCooldownPercentComponent : IComponent
{
    public float value;
}

/// <summary>Seconds of interface time, counted down in place on an entity of its own.</summary>
[Ui] public sealed class GameConsumablesMenuItemDisplayDelayComponent : IComponent { public float value; }
/// <summary>
/// Created once a booster was taken from stock, bought or earned by an advertisement. While it
/// exists, taps on the selection menu's cards are dropped.
/// </summary>
[Ui] public sealed class RequestAddConsumableToSlotComponent : IComponent { public string consumableMetaId; }
[Ui] public sealed class RequestGameConsumablesMenuItemDisplayComponent : IComponent { public bool value; }
/// <summary>
/// Sent whenever the open selection menu closes, even after a choice was made.
/// </summary>
[Ui] public sealed class RequestGameConsumablesMenuItemStopAwaitSelectionComponent : IComponent;

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class GameConsumablesMenuItemQuantityComponent : IComponent { public int value; }
