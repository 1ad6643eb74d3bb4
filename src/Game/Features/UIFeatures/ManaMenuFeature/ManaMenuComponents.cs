/*
 * Holds the mana bar's data: a marker, the pool with its limit, and a separate smooth fill.
 */
namespace Game.Runtime.Features.UIFeatures.ManaMenuFeature;

[Ui] public sealed class ManaMenuComponent : IComponent;
[Ui, Event] public sealed class ManaMenuImmediateProgressComponent : IComponent { public float current; public float limit; }
[Ui, Event] public sealed class ManaMenuSmoothProgressComponent : IComponent { public float value; }
