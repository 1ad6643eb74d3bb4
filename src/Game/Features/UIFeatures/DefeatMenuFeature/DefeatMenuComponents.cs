/*
 * Marks the interface entity that stands for the defeat screen.
 */
namespace Game.Runtime.Features.UIFeatures.DefeatMenuFeature;

[Ui] public sealed class DefeatMenuComponent : IComponent;
