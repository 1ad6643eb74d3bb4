namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

// One entity keeps the state of the battle, from the first battle on. One-frame events are cleared at their places in the list.
[Game] public sealed class GameStateComponent : IComponent;

/// <summary>The stage that is being played; the difficulty is how far it had been won before.</summary>
[Game]
public sealed class GameStateDataComponent : IComponent
{
    public int islandIndex;
    public int provinceId;
    public int islandId;
    public int levelId;
    public string difficult;
}

[Game] public sealed class GameStateTotalWavesNumberComponent : IComponent { public int value; }

/// <summary>Waves whose enemies have all been killed.</summary>
[Game] public sealed class GameStateCurrentWaveNumberComponent : IComponent { public int value; }

/// <summary>Real time at which the battle began, in seconds since the program started.</summary>
[Game] public sealed class GameStateGameTimeComponent : IComponent { public float value; }
[Game] public sealed class GameStateStartedComponent : IComponent;
[Game] public sealed class GameStateStartedEventComponent : IComponent;

[Game] public sealed class GameStateDefeatComponent : IComponent;
[Game] public sealed class GameStateDefeatEventComponent : IComponent;
[Game] public sealed class GameStateVictoryComponent : IComponent;
[Game] public sealed class GameStateVictoryEventComponent : IComponent;

/// <summary>Seconds of Game time between the decision and the result.</summary>
[Game] public sealed class GameStateCompleteDelayComponent : IComponent { public float value; }
[Game] public sealed class GameStateCompleteComponent : IComponent;
[Game] public sealed class GameStateCompleteEventComponent : IComponent;
[Game] public sealed class GameStateStarsComponent : IComponent { public int value; }
