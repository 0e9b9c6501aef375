/*
 * Nests dictionaries so that two, three or four keys lead to one value. Each class handles its
 * first key and passes the rest to the class with one key fewer, down to a plain dictionary at the
 * bottom. Adding creates the missing levels on the way down, and removing drops emptied levels on
 * the way back up. Lookups create nothing.
 */
using System.Diagnostics.CodeAnalysis;

/// <summary>One value behind a chain of keys. A level that becomes empty is dropped.</summary>
public class MultiKeyDictionary<K1, K2, V> : Dictionary<K1, Dictionary<K2, V>>
    where K1 : notnull
    where K2 : notnull
{
    /// <summary>
    /// Stores a new empty level when the key is absent, so use TryGetValue for a mere look. The
    /// level returned is the stored one, and changes to it show here.
    /// </summary>
    public Dictionary<K2, V> AddOrGetSubDictionary(K1 key1)
    {
        if (!TryGetValue(key1, out var below))
            Add(key1, below = []);
        return below;
    }

    /// <summary>
    /// Throws when the pair of keys already has a value; nothing is overwritten.
    /// </summary>
    public void Add(K1 key1, K2 key2, V value) => AddOrGetSubDictionary(key1).Add(key2, value);

    public bool Remove(K1 key1, K2 key2)
    {
        if (!TryGetValue(key1, out var below) || !below.Remove(key2))
            return false;
        // Only removal through the full chain of keys prunes. Removing directly from a level got
        // by AddOrGetSubDictionary leaves it in place even when empty.
        if (below.Count == 0)
            Remove(key1);
        return true;
    }

    public bool ContainsKey(K1 key1, K2 key2) => TryGetValue(key1, key2, out _);

    public bool TryGetValue(K1 key1, K2 key2, [MaybeNullWhen(false)] out V value)
    {
        // Set first because the second lookup is skipped when the first key is absent, and an out
        // parameter needs a value on each path.
        value = default;
        return TryGetValue(key1, out var below) && below.TryGetValue(key2, out value);
    }
}

/// <inheritdoc cref="MultiKeyDictionary{K1, K2, V}"/>
public class MultiKeyDictionary<K1, K2, K3, V> : Dictionary<K1, MultiKeyDictionary<K2, K3, V>>
    where K1 : notnull
    where K2 : notnull
    where K3 : notnull
{
    public MultiKeyDictionary<K2, K3, V> AddOrGetSubDictionary(K1 key1)
    {
        if (!TryGetValue(key1, out var below))
            Add(key1, below = []);
        return below;
    }

    public void Add(K1 key1, K2 key2, K3 key3, V value) => AddOrGetSubDictionary(key1).Add(key2, key3, value);

    public bool Remove(K1 key1, K2 key2, K3 key3)
    {
        if (!TryGetValue(key1, out var below) || !below.Remove(key2, key3))
            return false;
        // The inner Remove has already pruned its own levels, so this count is up to date.
        if (below.Count == 0)
            Remove(key1);
        return true;
    }

    public bool ContainsKey(K1 key1, K2 key2, K3 key3) => TryGetValue(key1, key2, key3, out _);

    public bool TryGetValue(K1 key1, K2 key2, K3 key3, [MaybeNullWhen(false)] out V value)
    {
        value = default;
        return TryGetValue(key1, out var below) && below.TryGetValue(key2, key3, out value);
    }
}

/// <inheritdoc cref="MultiKeyDictionary{K1, K2, V}"/>
public class MultiKeyDictionary<K1, K2, K3, K4, V> : Dictionary<K1, MultiKeyDictionary<K2, K3, K4, V>>
    where K1 : notnull
    where K2 : notnull
    where K3 : notnull
    where K4 : notnull
{
    public MultiKeyDictionary<K2, K3, K4, V> AddOrGetSubDictionary(K1 key1)
    {
        if (!TryGetValue(key1, out var below))
            Add(key1, below = []);
        return below;
    }

    public void Add(K1 key1, K2 key2, K3 key3, K4 key4, V value) => AddOrGetSubDictionary(key1).Add(key2, key3, key4, value);

    public bool Remove(K1 key1, K2 key2, K3 key3, K4 key4)
    {
        if (!TryGetValue(key1, out var below) || !below.Remove(key2, key3, key4))
            return false;
        // If (1, 2, 3, 4) is the only entry, removing it empties the map under 3, so 3 is dropped,
        // then 2, and here 1.
        if (below.Count == 0)
            Remove(key1);
        return true;
    }

    public bool ContainsKey(K1 key1, K2 key2, K3 key3, K4 key4) => TryGetValue(key1, key2, key3, key4, out _);

    public bool TryGetValue(K1 key1, K2 key2, K3 key3, K4 key4, [MaybeNullWhen(false)] out V value)
    {
        value = default;
        return TryGetValue(key1, out var below) && below.TryGetValue(key2, key3, key4, out value);
    }
}
