/*
 * Marks the UI entities shown while a battle loads.
 */
namespace Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;

[Ui] public sealed class LoadingGameMenuComponent : IComponent;
