/*
 * Holds the wave counter's data: a marker, the current and total wave numbers, and a progress pair
 * whose changes reach listeners.
 */
namespace Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;

[Ui] public sealed class GameWavesMenuComponent : IComponent;
[Ui] public sealed class GameWavesMenuCurrentComponent : IComponent { public int value; }
[Ui] public sealed class GameWavesMenuTotalComponent : IComponent { public int value; }
[Ui, Event] public sealed class GameWavesMenuProgressComponent : IComponent { public int current; public int total; }
