namespace Ecs;

/// <summary>
/// A record that entities carry. Declared as a public sealed class with public fields (or none, which makes
/// it a flag) and the tag of every context it exists in; everything else about it is generated.
/// </summary>
public interface IComponent;
