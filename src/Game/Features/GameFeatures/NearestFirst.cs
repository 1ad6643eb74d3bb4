using System.Numerics;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>A reusable list in the order of distance from a centre. Equally near items keep the order in which they were added.</summary>
public sealed class NearestFirst<T>
{
    readonly List<(T Item, float SqrDistance)> entries = [];
    Vector3 centre;

    public int Count => entries.Count;

    public T this[int index] => entries[index].Item;

    public void Restart(Vector3 from)
    {
        entries.Clear();
        centre = from;
    }

    public void Add(T item, Vector3 position)
    {
        var sqrDistance = Vector3.DistanceSquared(position, centre);
        var place = entries.Count;
        while (place > 0 && entries[place - 1].SqrDistance > sqrDistance) place--;
        entries.Insert(place, (item, sqrDistance));
    }
}
