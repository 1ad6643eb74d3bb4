namespace Game.Runtime.Features.AppStateFeature;

/// <summary>Marks the seven state flags.</summary>
public interface IAppStateComponent : IComponent;

// A state entity carries AppState and one state flag; a request for a state carries the state flag without AppState.

[AppState] public sealed class AppStateComponent : IComponent;
[AppState] public sealed class AppStateBootstrapComponent : IAppStateComponent;
[AppState] public sealed class AppStateMainComponent : IAppStateComponent;
[AppState] public sealed class AppStateGameLoadingComponent : IAppStateComponent;
[AppState] public sealed class AppStateGameComponent : IAppStateComponent;
[AppState] public sealed class AppStateVictoryComponent : IAppStateComponent;
[AppState] public sealed class AppStateDefeatComponent : IAppStateComponent;

[AppState] public sealed class AppStateStartEventComponent : IComponent;

/// <summary>The state ends in this frame; its entity goes at the start of the next.</summary>
[AppState] public sealed class AppStateEndEventComponent : IComponent;
