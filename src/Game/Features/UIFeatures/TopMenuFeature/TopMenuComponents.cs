namespace Game.Runtime.Features.UIFeatures.TopMenuFeature;

[Ui] public sealed class TopMenuComponent : IComponent;
[Ui, Event] public sealed class DisplayAheadCoinsComponent : IComponent { public bool value; }
[Ui, Event] public sealed class DisplayAheadPearlsComponent : IComponent { public bool value; }

/// <summary>Gains fly in only then; until it changes they wait.</summary>
[Ui, Event] public sealed class TopMenuInSightComponent : IComponent { public bool value; }
