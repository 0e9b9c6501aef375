/*
 * Wraps a map, a set and a map of lists so that JSON text holds them as arrays. The serializer
 * reaches BeforeStore and AfterLoad through IStoredForm: the first copies the live collection into
 * the array fields before writing, the second rebuilds the collection from them after reading and
 * sets them to null. Other members work on the live collection only, so a change made after
 * BeforeStore is not in the arrays until it runs again.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

/// <summary>A map that data assets can store; its order survives. Reading an absent key gives the default value.</summary>
public class SerializableDictionary<Key, Value> : IStoredForm where Key : notnull
{
    /// <summary>
    /// Parallel to _values: the key at i belongs to the value at i.
    /// </summary>
    [JsonInclude] private Key[]? _keys;
    [JsonInclude] private Value[]? _values;
    private Dictionary<Key, Value> _dict;

    public SerializableDictionary() => _dict = [];

    public SerializableDictionary(IEqualityComparer<Key> comparer) => _dict = new(comparer);

    /// <summary>
    /// Goes through the virtual TryGetValue, so an override there changes this too. An absent key
    /// is not added.
    /// </summary>
    public Value? this[Key key] => TryGetValue(key, out var value) ? value : default;

    public void Add(Key key, Value value) => _dict.Add(key, value);

    public void Remove(Key key) => _dict.Remove(key);

    public void Clear() => _dict.Clear();

    public bool ContainsKey(Key key) => _dict.ContainsKey(key);

    public virtual bool TryGetValue(Key key, [MaybeNullWhen(false)] out Value value) => _dict.TryGetValue(key, out value);

    public virtual void BeforeStore()
    {
        // Keys and Values walk an unchanged dictionary in the same order, which is what pairs the
        // two arrays.
        _keys = [.. _dict.Keys];
        _values = [.. _dict.Values];
    }

    public virtual void AfterLoad()
    {
        // If either array is missing, the present map is kept.
        if (_keys is not null && _values is not null)
        {
            _dict = new(_keys.Length);
            // Adds in stored order; a key that occurs twice throws.
            for (var i = 0; i < _keys.Length; i++)
                _dict.Add(_keys[i], _values[i]);
        }
        (_keys, _values) = (null, null);
    }
}

/// <summary>A set that data assets can store.</summary>
public class SerializableHashSet<Key> : IStoredForm
{
    [JsonInclude] private Key[]? _keys;
    private HashSet<Key> _dict;

    public SerializableHashSet() => _dict = [];

    public SerializableHashSet(IEqualityComparer<Key> comparer) => _dict = new(comparer);

    public void Add(Key key) => _dict.Add(key);

    public void Remove(Key key) => _dict.Remove(key);

    public void Clear() => _dict.Clear();

    public bool Contains(Key key) => _dict.Contains(key);

    public virtual void BeforeStore() => _keys = [.. _dict];

    public virtual void AfterLoad()
    {
        // Equal keys in the array collapse into one, without an error.
        if (_keys is not null)
            _dict = [.. _keys];
        _keys = null;
    }
}

/// <summary>Lists by key that data assets can store; a JSON text holds up to 255 values for a key. Reading an absent key adds it with an empty list.</summary>
public class SerializableMultiDictionary<Key, Value> : IStoredForm where Key : notnull
{
    [JsonInclude] private Key[]? _keys;
    [JsonInclude] private Value[]? _values;
    /// <summary>
    /// Number of values for each key, parallel to _keys; it tells where each list ends in the flat
    /// _values.
    /// </summary>
    [JsonInclude] private byte[]? _listItemCount;
    private readonly Dictionary<Key, List<Value>> _dict;

    public SerializableMultiDictionary() => _dict = [];

    public SerializableMultiDictionary(IEqualityComparer<Key> comparer) => _dict = new(comparer);

    public List<Value> this[Key key]
    {
        get
        {
            if (!_dict.TryGetValue(key, out var list))
                _dict.Add(key, list = []);
            return list;
        }
    }

    /// <summary>Keeps this very list.</summary>
    public void Add(Key key, List<Value> value) => _dict.Add(key, value);

    public void Remove(Key key) => _dict.Remove(key);

    public void Clear() => _dict.Clear();

    public bool ContainsKey(Key key) => _dict.ContainsKey(key);

    public bool TryGetValue(Key key, [MaybeNullWhen(false)] out List<Value> list) => _dict.TryGetValue(key, out list);

    public void BeforeStore()
    {
        // Checks all lists before any array is assigned. Without it the cast below would turn 256
        // into 0, and the later lists would be cut from the wrong places.
        foreach (var (key, list) in _dict)
        {
            if (list.Count > byte.MaxValue)
                throw new InvalidOperationException($"{list.Count} values under the key {key}: no more than {byte.MaxValue} can be stored");
        }
        _keys = [.. _dict.Keys];
        _listItemCount = [.. _dict.Values.Select(list => (byte)list.Count)];
        // Joins the lists in key order: a:[1, 2], b:[], c:[3] gives the lengths 2, 0, 1 and the
        // values 1, 2, 3.
        _values = [.. _dict.Values.SelectMany(list => list)];
    }

    public void AfterLoad()
    {
        if (_keys is not null && _values is not null)
        {
            if (_listItemCount is null)
                throw new InvalidDataException("the stored lists lack their lengths");
            // Refills the same dictionary, so its comparer stays; old entries must go first, or a
            // key already present would make Add throw.
            _dict.Clear();
            _dict.EnsureCapacity(_keys.Length);
            var start = 0;
            for (var i = 0; i < _keys.Length; i++)
            {
                // For the lengths 2, 0, 1 the slices are 0..2, 2..2 and 2..3, so an empty list
                // comes back empty and its key is kept.
                var end = start + _listItemCount[i];
                _dict.Add(_keys[i], [.. _values[start..end]]);
                start = end;
            }
        }
        (_keys, _values, _listItemCount) = (null, null, null);
    }
}
