using Engine;

namespace Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;

[Ui] public sealed class GameRewardMenuComponent : IComponent;
[Ui] public sealed class GameRewardMenuItemComponent : IComponent;
[Ui, Event] public sealed class GameRewardMenuItemInfoComponent : IComponent { public Sprite icon; public string label; }
[Ui] public sealed class GameRewardMenuAdsButtonPlacementIdComponent : IComponent { public string value; }
[Ui] public sealed class RequestSelfGameRewardPanelUpdateAdStatusComponent : IComponent;
[Ui] public sealed class GameRewardMenuAdsButtonDisabledComponent : IComponent;
[Ui, Event] public sealed class GameRewardMenuAdsButtonAvailableComponent : IComponent { public bool value; }

/// <summary>How often this victory has paid its rewards: 0 for a stage that was won before, one more after the advertisement.</summary>
[Ui, Event] public sealed class GameRewardMenuTimesPaidComponent : IComponent { public int value; }

/// <summary>Asks to show the rewards as paid so many times.</summary>
[Ui] public sealed class RequestSelfGameRewardUpdateInfoComponent : IComponent { public int value; }
