/*
 * Marks the UI entity of the start-up loading screen.
 */
namespace Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;

[Ui] public sealed class LoadingAppMenuComponent : IComponent;
