/*
 * Holds the flags of the pause menu: the state of its panel, the events that tell the view of a
 * change, and the requests for panel and battle, which the systems clear as they serve them.
 */
namespace Game.Runtime.Features.UIFeatures.PauseMenuFeature;

[Ui] public sealed class PauseMenuComponent : IComponent;
[Ui] public sealed class PauseMenuContentShowStateComponent : IComponent;
[Ui] public sealed class PauseMenuContentHideStateComponent : IComponent;
[Ui, Event] public sealed class PauseMenuContentShowStateEventComponent : IComponent;
[Ui, Event] public sealed class PauseMenuContentHideStateEventComponent : IComponent;
[Ui] public sealed class RequestSelfPauseMenuContentShowComponent : IComponent;
[Ui] public sealed class RequestSelfPauseMenuContentHideComponent : IComponent;
[Ui] public sealed class RequestPauseGameComponent : IComponent;
[Ui] public sealed class RequestUnpauseGameComponent : IComponent;
