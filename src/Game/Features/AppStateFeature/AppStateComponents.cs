namespace Game.Runtime.Features.AppStateFeature;

/// <summary>Marks the seven state flags.</summary>
public interface IAppStateComponent;

// A state entity carries AppState and one state flag; a request for a state carries the state flag without AppState.

[AppState] public sealed class AppStateComponent : IComponent;
[AppState] public sealed class AppStateBootstrapComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateMainComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateGameLoadingComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateGameComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateVictoryComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateDefeatComponent : IComponent, IAppStateComponent;

[AppState] public sealed class AppStateStartEventComponent : IComponent;

/// <summary>The state ends in this frame; its entity goes at the start of the next.</summary>
[AppState] public sealed class AppStateEndEventComponent : IComponent;
