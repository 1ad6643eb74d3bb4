namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

/// <summary>The text id of a booster.</summary>
[Game, Meta, Ui] public sealed class ConsumableMetaIdComponent : IComponent { public string value; }
