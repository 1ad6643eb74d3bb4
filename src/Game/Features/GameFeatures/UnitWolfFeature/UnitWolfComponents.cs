/*
 * Marks an entity as a wolf, for matchers to select by.
 */
namespace Game.Runtime.Features.GameFeatures.UnitWolfFeature;

[Game] public sealed class UnitWolfComponent : IComponent;
