namespace Game.Runtime.Components;

/// <summary>The number by which others find the entity: at first the id of its scene object, for tiles and buildings their index.</summary>
[Camera, Feedback, Game, Input, Meta, Ui] public sealed class IdComponent : IComponent { public int value; }

/// <summary>The place in a list, such as a squad slot or a stage over all islands.</summary>
[Meta, Ui] public sealed class IndexComponent : IComponent { public int value; }

/// <summary>The text id of an item, a unit kind or a currency.</summary>
[Game, Meta, Ui] public sealed class MetaIdComponent : IComponent { public string value; }

/// <summary>A projectile parked for reuse.</summary>
[Camera, Game, Meta, Ui, Event<GameAttribute>, Event<GameAttribute>(EventKind.Removed)] public sealed class PooledComponent : IComponent;

/// <summary>Asks for every projectile in flight to be parked.</summary>
[Game, Cleanup(CleanupMode.DestroyEntity)] public sealed class RequestReturnToPoolComponent : IComponent;

/// <summary>The entity belongs to one battle and is destroyed with it.</summary>
[Game, Ui] public sealed class GameCleanupComponent : IComponent;
