/*
 * Declares the mark by which systems find the slow-motion overlay.
 */
namespace Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;

[Ui] public sealed class SlowMotionMenuComponent : IComponent;
