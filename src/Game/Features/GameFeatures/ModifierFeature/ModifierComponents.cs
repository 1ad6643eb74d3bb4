/*
 * Asks for a modifier by id, with its values as floats.
 */
namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

[Game] public sealed class RequestCreateModifierComponent : IComponent { public string id; public float[] parameters; }
