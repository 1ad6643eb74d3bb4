namespace Game.Runtime.Features.AppStateFeature;

[AppState] public sealed class AppStateInitializeComponent : IComponent, IAppStateComponent;
[AppState] public sealed class AppStateFirstLaunchComponent : IComponent;
[AppState] public sealed class RequestSetAppStateComponent : IComponent;

/// <summary>Seconds until a loading state really starts or ends.</summary>
[AppState] public sealed class AppStateDelayComponent : IComponent { public float value; }
[AppState] public sealed class AppStatePreStartComponent : IComponent;
[AppState] public sealed class AppStatePreEndComponent : IComponent;
[AppState] public sealed class AppStatePreStartEventComponent : IComponent;

[AppState] public sealed class AppStateGameRestartEventComponent : IComponent;
[AppState] public sealed class AppStateGameAbortEventComponent : IComponent;

/// <summary>One entity collects the three completion flags; with all of them the game opens.</summary>
[AppState] public sealed class BootstrapComponent : IComponent;
[AppState] public sealed class BootstrapCameraCompleteComponent : IComponent;
[AppState] public sealed class BootstrapMetaCompleteComponent : IComponent;
[AppState] public sealed class BootstrapUiCompleteComponent : IComponent;
