namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

/// <summary>One entity keeps the state of the battle.</summary>
[Game] public sealed class GameStateComponent : IComponent;

/// <summary>Waves whose enemies have all been killed.</summary>
[Game] public sealed class GameStateCurrentWaveNumberComponent : IComponent { public int value; }

[Game] public sealed class GameStateStarsComponent : IComponent { public int value; }
