/*
 * Filters a group's tiles by a struct test during enumeration. GetEnumerator takes the group's
 * array once, and MoveNext walks it until a tile passes.
 */
using System.Collections;

namespace Game.Runtime.Features.GameFeatures;

public interface ITileTest
{
    bool Accepts(GameEntity tile);
}

/// <summary>The tiles of a group that pass a test, filtered lazily. A foreach over it allocates nothing.</summary>
public readonly struct TileSequence<TTest>(IGroup<GameEntity> group, TTest test) : IEnumerable<GameEntity> where TTest : struct, ITileTest
{
    /// <summary>
    /// A foreach binds to this method and keeps the enumerator a struct; the interface versions box
    /// it.
    /// </summary>
    public Enumerator GetEnumerator() => new(group.GetEntities(), test);

    IEnumerator<GameEntity> IEnumerable<GameEntity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(GameEntity[] tiles, TTest test) : IEnumerator<GameEntity>
    {
        int next;

        /// <summary>
        /// MoveNext has already stepped past the accepted tile, so this is valid only after it
        /// returned true.
        /// </summary>
        public readonly GameEntity Current => tiles[next - 1];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (next < tiles.Length)
                if (test.Accepts(tiles[next++])) return true;
            return false;
        }

        public void Reset() => next = 0;

        public readonly void Dispose() { }
    }
}
