namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>The button was tapped in this frame, whether or not that counts.</summary>
[Ui] public sealed class ButtonActionComponent : IComponent;

/// <summary>The tap counts. Every later feature of the interface sees it once.</summary>
[Ui] public sealed class ButtonActionConfirmedComponent : IComponent;
[Ui, Event, Event(EventKind.Removed)] public sealed class ButtonInteractableComponent : IComponent;

/// <summary>Seconds of real time until the button takes taps again.</summary>
[Ui] public sealed class ButtonActionBlockedTimeComponent : IComponent { public float value; }

[Ui] public sealed class ButtonExitComponent : IComponent;
[Ui] public sealed class ButtonRestartComponent : IComponent;
