using System.Runtime.InteropServices;

namespace Desktop.Graphics;

/// <summary>Brings things to the graphics card when they are first drawn, and lets go of those that nobody draws any more.</summary>
/// <param name="keptSeconds">How long a copy outlasts its last use.</param>
public sealed class Uploads<TSource, TCopy>(Func<TSource, TCopy> upload, Func<TSource, float> keptSeconds)
    where TSource : class
    where TCopy : class, IDisposable
{
    readonly Dictionary<TSource, (TCopy Copy, float Unused)> copies = new(64);

    public TCopy Get(TSource source)
    {
        var copy = copies.TryGetValue(source, out var known) ? known.Copy : upload(source);
        copies[source] = (copy, 0);
        return copy;
    }

    /// <summary>Counts as a use, but uploads nothing: for what is out of sight at the moment.</summary>
    public void Keep(TSource source)
    {
        if (copies.ContainsKey(source)) Get(source);
    }

    /// <summary>Call once a frame. What was asked for since the last call stays, however long ago that was.</summary>
    public void Trim(float passedSeconds)
    {
        foreach (var (source, (copy, unused)) in copies)
        {
            if (unused <= keptSeconds(source)) CollectionsMarshal.GetValueRefOrNullRef(copies, source).Unused += passedSeconds;
            else if (copies.Remove(source)) copy.Dispose();
        }
    }
}
