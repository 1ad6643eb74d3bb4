/*
 * Marks the entity that the speed toggle's systems match on.
 */
namespace Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;

[Ui] public sealed class TimeControlMenuComponent : IComponent;
