namespace Engine;

/// <summary>Whatever lives in a scene: it has a name, an id that is never given twice, and an end.</summary>
public abstract class EngineObject
{
    // Small numbers name tiles and buildings in the game's data, so ids start far above them.
    const int FirstId = 1_000_000;
    static int lastId = FirstId - 1;

    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public bool IsDestroyed { get; private protected set; }

    /// <summary>From 0 up to 1, and far apart for objects made one after another, so that a crowd does not look and move alike.</summary>
    internal float Variation => (float)(InstanceId * .6180339887 % 1);

    public override int GetHashCode() => InstanceId;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class EngineObjectExtensions
{
    /// <summary>False for nothing and for what has been destroyed, whoever still holds a reference to it.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this EngineObject? target) =>
        target is { IsDestroyed: false };
}
