namespace Engine;

public enum AssetLoadStatus { Loading, Succeeded, Failed }

/// <summary>A load that ends in a later frame.</summary>
public sealed class AssetLoad<T>(string address) where T : class
{
    Action<AssetLoad<T>>? completed;

    public string Address { get; } = address;

    public AssetLoadStatus Status { get; private set; }

    public T? Result { get; private set; }

    /// <summary>Why it failed.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Told once, on the main thread; at once if the load has ended already.</summary>
    public event Action<AssetLoad<T>> Completed
    {
        add
        {
            if (Status == AssetLoadStatus.Loading) completed += value;
            else value(this);
        }
        remove => completed -= value;
    }

    internal void Finish(Func<T> load)
    {
        try
        {
            Result = load();
            Status = AssetLoadStatus.Succeeded;
        }
        catch (Exception error)
        {
            Error = error;
            Status = AssetLoadStatus.Failed;
        }
        var told = completed;
        completed = null;
        told?.Invoke(this);
    }
}
