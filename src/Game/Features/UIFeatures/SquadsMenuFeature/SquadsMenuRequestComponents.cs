/*
 * Requests raised on UI entities; one names a hero, one is a bare flag.
 */
namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

[Ui] public sealed class RequestSelectSquadsMenuItemControlComponent : IComponent { public int heroId; }
[Ui] public sealed class RequestDeselectAllSquadsMenuOptionsComponent : IComponent;
