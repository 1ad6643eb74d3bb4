/*
 * Wraps an array so that records holding it compare by its items and their order; ToEquatable
 * copies a sequence into a new array, out of reach of later changes to the source.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Ecs.Generator;

/// <summary>An array that compares by content, so that unchanged models stop the pipeline.</summary>
readonly struct EquatableArray<T>(T[] items) : IEquatable<EquatableArray<T>>, IEnumerable<T> where T : IEquatable<T>
{
    /// <summary>
    /// Null in a default value, which counts, enumerates, hashes and compares like an empty array,
    /// while the indexer throws on it.
    /// </summary>
    readonly T[]? items = items;

    public int Count => items?.Length ?? 0;

    public T this[int index] => items![index];

    public bool Equals(EquatableArray<T> other) => this.AsEnumerable().SequenceEqual(other);

    public override bool Equals(object? other) => other is EquatableArray<T> array && Equals(array);

    public override int GetHashCode() => this.Aggregate(17, (hash, item) => hash * 31 + item.GetHashCode());

    public IEnumerator<T> GetEnumerator() => ((IEnumerable<T>)(items ?? [])).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

static class EquatableArray
{
    public static EquatableArray<T> ToEquatable<T>(this IEnumerable<T> items) where T : IEquatable<T> => new(items.ToArray());
}
