/*
 * Declares the components the tests build entities from: some carry values, the rest are bare
 * marks whose presence is their whole state. The attributes place a type under Sea, Shore or both,
 * ask for events, and say whether cleanup removes the component or destroys its entity.
 */
namespace Ecs.Tests.Components;

[Sea, Event]
public sealed class DepthComponent : IComponent { public float value; public string unit; }

[Sea, Shore]
public sealed class NameComponent : IComponent { public string value; }

[Sea]
public sealed class FloatingComponent : IComponent;

[Sea]
public sealed class MooredComponent : IComponent;

[Sea, Shore, Event, Event(EventKind.Removed)]
public sealed class LitComponent : IComponent;

[Sea, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class FlashComponent : IComponent;

[Sea, Cleanup(CleanupMode.RemoveComponent)]
public sealed class EchoComponent : IComponent { public int value; }

[Sea, Cleanup(CleanupMode.DestroyEntity)]
public sealed class RequestSink : IComponent;

[Shore, Event<ShoreAttribute>]
public sealed class OpenedComponent : IComponent;
