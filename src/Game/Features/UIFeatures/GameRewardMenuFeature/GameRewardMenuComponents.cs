using Engine;

namespace Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;

[Ui] public sealed class GameRewardMenuComponent : IComponent;
[Ui] public sealed class GameRewardMenuItemComponent : IComponent;
[Ui, Event] public sealed class GameRewardMenuItemInfoComponent : IComponent { public Sprite icon; public string label; }
[Ui] public sealed class GameRewardMenuAdsButtonPlacementIdComponent : IComponent { public string value; }
[Ui] public sealed class GameRewardMenuAdsButtonDisabledComponent : IComponent;
[Ui, Event] public sealed class GameRewardMenuAdsButtonAvailableComponent : IComponent { public bool value; }
[Ui] public sealed class RequestSelfGameRewardUpdateInfoComponent : IComponent { public int value; }
[Ui] public sealed class RequestSelfGameRewardPanelUpdateAdStatusComponent : IComponent;
