namespace Game.Runtime.Features.MetaFeatures.UserContentFeature;

/// <summary>The text id of something that can be unlocked.</summary>
[Game, Meta, Ui] public sealed class UserContentMetaIdComponent : IComponent { public string value; }
