namespace Ecs;

/// <summary>A misuse of entities or components: always a programming error.</summary>
public sealed class EcsException(string message) : InvalidOperationException(message);
