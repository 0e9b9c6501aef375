using System.Diagnostics.CodeAnalysis;

/// <summary>Several values for a key, in the order in which they were added. A key stays when its last value goes.</summary>
public class MultiDictionary<Key, Value> where Key : notnull
{
    private readonly Dictionary<Key, List<Value>> dic_;
    private readonly List<Value> m_valuesList = [];

    public MultiDictionary() => dic_ = [];

    public MultiDictionary(IEqualityComparer<Key> comparer) => dic_ = new(comparer);

    public int Count => dic_.Count;

    public Dictionary<Key, List<Value>>.KeyCollection Keys => dic_.Keys;

    /// <summary>All values of all keys, in one list that the next call fills anew.</summary>
    public List<Value> Values
    {
        get
        {
            m_valuesList.Clear();
            foreach (var list in dic_.Values)
                m_valuesList.AddRange(list);
            return m_valuesList;
        }
    }

    /// <summary>The key's own list; an absent key is added with an empty one.</summary>
    public List<Value> this[Key key]
    {
        get
        {
            if (!dic_.TryGetValue(key, out var list))
                dic_.Add(key, list = []);
            return list;
        }
    }

    public void Add(Key key, Value value) => this[key].Add(value);

    public void AddRange(Key key, IEnumerable<Value> values) => this[key].AddRange(values);

    public void Remove(Key key) => dic_.Remove(key);

    public bool RemoveValue(Key key, Value value) => dic_.TryGetValue(key, out var list) && list.Remove(value);

    public void Clear() => dic_.Clear();

    public bool ContainsKey(Key key) => dic_.ContainsKey(key);

    public bool ContainsValue(Key key, Value value) => dic_.TryGetValue(key, out var list) && list.Contains(value);

    public bool TryGetValue(Key key, [MaybeNullWhen(false)] out List<Value> list) => dic_.TryGetValue(key, out list);
}

/// <summary>A <see cref="MultiDictionary{Key, Value}"/> whose keys are walked in their order.</summary>
public class MultiSortedDictionary<Key, Value> where Key : notnull
{
    private readonly SortedDictionary<Key, List<Value>> dic_;
    private readonly List<Value> m_valuesList = [];

    public MultiSortedDictionary() => dic_ = [];

    public MultiSortedDictionary(IComparer<Key> comparer) => dic_ = new(comparer);

    public SortedDictionary<Key, List<Value>>.KeyCollection Keys => dic_.Keys;

    /// <summary>All values of all keys, in one list that the next call fills anew.</summary>
    public List<Value> Values
    {
        get
        {
            m_valuesList.Clear();
            foreach (var list in dic_.Values)
                m_valuesList.AddRange(list);
            return m_valuesList;
        }
    }

    /// <summary>The key's own list; an absent key is added with an empty one.</summary>
    public List<Value> this[Key key]
    {
        get
        {
            if (!dic_.TryGetValue(key, out var list))
                dic_.Add(key, list = []);
            return list;
        }
    }

    public void Add(Key key, Value value) => this[key].Add(value);

    public bool ContainsKey(Key key) => dic_.ContainsKey(key);
}
