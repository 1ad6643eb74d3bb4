/*
 * Holds the data of the booster menu on interface entities: marks for the menu and its cards,
 * requests, and values for the views. A card's state comes twice: as a lasting flag, which decides
 * what a tap does, and as an event, which the view draws and the cleanup then removes.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.ConsumablesSelectionMenuFeature;

[Ui] public sealed class ConsumablesSelectionMenuComponent : IComponent;
[Ui] public sealed class ConsumablesSelectionMenuBlokedByTutorialComponent : IComponent;
[Ui] public sealed class RequestConsumablesSelectionMenuShowComponent : IComponent;
[Ui] public sealed class RequestConsumablesSelectionMenuHideComponent : IComponent;
/// <summary>
/// Lives on an entity of its own from a refused purchase until the menu closes. While one exists, a
/// confirmed wallet change has the cards updated.
/// </summary>
[Ui] public sealed class RequestConsumablesSelectionMenuWaitForCurrencyResupplyComponent : IComponent;
[Ui] public sealed class RequestConsumableOptionCardsUpdateComponent : IComponent;
[Ui] public sealed class ConsumableOptionCardComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardSetTitleComponent : IComponent { public string value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardSetSpriteComponent : IComponent { public Sprite value; }
[Ui] public sealed class ConsumableOptionCardActivatedStateComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardActivatedStateEventComponent : IComponent;
[Ui] public sealed class ConsumableOptionCardReadyStateComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardReadyStateEventComponent : IComponent { public int count; }
[Ui] public sealed class ConsumableOptionCardAdRewardStateComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardAdRewardStateEventComponent : IComponent;
[Ui] public sealed class ConsumableOptionCardBuyStateComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ConsumableOptionCardBuyStateEventComponent : IComponent { public int price; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class ConsumableOptionCardIsEnoughMoneyEventComponent : IComponent
{
    /// <summary>
    /// True when the wallet holds at least the price, so an exact match is enough.
    /// </summary>
    public bool value;
}

/// <summary>
/// Outlasts the card updates, which reset only the four states. It goes when the advertisement is
/// paid out or the battle ends.
/// </summary>
[Ui] public sealed class ConsumableOptionCardAsAdRewardComponent : IComponent;
[Ui] public sealed class ConsumableOptionCardAdRewardAwaitComponent : IComponent;
[Ui] public sealed class ConsumableOptionCardBuyAwaitComponent : IComponent;
