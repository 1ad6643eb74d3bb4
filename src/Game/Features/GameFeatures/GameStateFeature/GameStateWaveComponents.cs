namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

// A wave has an entity of its own, and so has each chunk that comes with it and each group of enemies on it.
[Game] public sealed class GameStateWaveComponent : IComponent;

/// <summary>Counted from 1.</summary>
[Game] public sealed class GameStateWaveNumberComponent : IComponent { public int value; }

/// <summary>Seconds of Game time since the wave before.</summary>
[Game] public sealed class GameStateWaveDelayComponent : IComponent { public float value; }
[Game] public sealed class GameStateWaveLastComponent : IComponent;

/// <summary>The wave has no enemies.</summary>
[Game] public sealed class GameStateWaveEmptyComponent : IComponent;
[Game] public sealed class GameStateWaveDelayCounterComponent : IComponent { public float value; }
[Game] public sealed class GameStateWaveDelayCounterStartedEventComponent : IComponent;
[Game] public sealed class GameStateWaveActivatedStateComponent : IComponent;
[Game] public sealed class GameStateWaveActivatedStateEventComponent : IComponent;
[Game] public sealed class GameStateWaveCompletedStateComponent : IComponent;
[Game] public sealed class GameStateWaveCompletedStateEventComponent : IComponent;

[Game] public sealed class GameStateWaveDataComponent : IComponent { public int wave; public int chunk; }

[Game]
public sealed class GameStateWaveEnemyDataComponent : IComponent
{
    public int wave;
    public int chunk;
    public string enemyMetaId;
    public int enemyCount;
}

[Game] public sealed class RequestStartNextGameStateWaveComponent : IComponent;

/// <summary>Seconds of the battle to skip.</summary>
[Game] public sealed class RequestGameStateWaveSkipTimeComponent : IComponent { public float value; }
