/*
 * Holds the data of the perk card offer on the interface: marks for panel and cards, what a card
 * holds and shows, the costs of the three buttons, and the requests. Buttons set RequestSelf
 * components, which start a payment. A paid answer then creates RequestPerkCardReroll or
 * RequestPerkCardTakeAll, which acts on the cards.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.PerkCardFeature;

[Ui] public sealed class PerkCardPanelComponent : IComponent;
[Ui] public sealed class PerkCardComponent : IComponent;
/// <summary>
/// Held only by a card with a perk on it; the offer stands as long as one card has it.
/// </summary>
[Ui] public sealed class PerkCardDataComponent : IComponent { public string id; public float[] parameters; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class PerkCardInfoUpdateComponent : IComponent
{
    public Sprite background;
    public Sprite icon;
    public string title;
    public string description;
    public string rarity;
}

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class PerkCardRerollButtonUpdateComponent : IComponent { public int rerollCount; }
[Ui] public sealed class PerkCardRerollCostTypePaidComponent : IComponent { public string currencyId; public int price; }
[Ui] public sealed class PerkCardRerollCostTypeAdsComponent : IComponent { public string placementId; }
[Ui] public sealed class PerkCardTakeAllCostTypeAdsComponent : IComponent { public string placementId; }
[Ui, Event] public sealed class PerkCardRerollCostTypeAdsReadyComponent : IComponent { public bool value; }
[Ui, Event] public sealed class PerkCardTakeAllCostTypeAdsReadyComponent : IComponent { public bool value; }
/// <summary>
/// Set while a payment is awaited, and keeps the panel from starting another.
/// </summary>
[Ui] public sealed class PerkCardBlockedActionsComponent : IComponent;
[Ui] public sealed class RequestPerkCardPanelShowComponent : IComponent;
[Ui] public sealed class RequestPerkCardPanelHideComponent : IComponent;
[Ui] public sealed class RequestPerkCardRerollComponent : IComponent;
[Ui] public sealed class RequestPerkCardTakeAllComponent : IComponent;
[Ui] public sealed class RequestSelfPerkCardRerollByAdsComponent : IComponent;
[Ui] public sealed class RequestSelfPerkCardRerollByPaidComponent : IComponent;
[Ui] public sealed class RequestSelfPerkCardTakeAllByAdsComponent : IComponent;
