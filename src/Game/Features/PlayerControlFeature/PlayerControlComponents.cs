using System.Numerics;

namespace Game.Runtime.Features.PlayerControlFeature;

// A short touch becomes a command, which lives until the end of the same run of the feature.

/// <summary>Until when a touch counts as a tap, on the engine's clock.</summary>
[Input] public sealed class PlayerControlTouchTimerComponent : IComponent { public double value; }

[Input] public sealed class PlayerControlCommandComponent : IComponent;
[Input] public sealed class PlayerControlCommandScreenPosComponent : IComponent { public Vector3 value; }
[Input] public sealed class PlayerControlCommandOverUIComponent : IComponent;
[Input] public sealed class PlayerControlCommandHitComponent : IComponent { public bool hasHit; public int colliderId; }
[Input] public sealed class PlayerControlCommandHitEntityComponent : IComponent { public GameEntity value; }
[Input] public sealed class PlayerControlCommandHandledComponent : IComponent;
