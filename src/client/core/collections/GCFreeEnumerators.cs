/// <summary>
/// Walks a list by position without allocating. The list may change meanwhile: what is appended is visited, and removing
/// the current element skips the next.
/// </summary>
public struct GCFreeListEnumerator<T>(List<T> list)
{
    /// <summary>
    /// Holds the caller's list itself, not a copy, which is why changes made during the loop show.
    /// </summary>
    private readonly List<T> m_list = list;
    /// <summary>
    /// Stands one before the first element, because foreach calls MoveNext before it reads Current.
    /// </summary>
    private int m_index = -1;

    /// <summary>
    /// Valid only after MoveNext has returned true; at −1 or past the end the list's own range
    /// check throws.
    /// </summary>
    public readonly T Current => m_list[m_index];

    /// <summary>
    /// Lets foreach accept the walker itself. The loop gets a copy of the struct and advances only
    /// that copy's index, so a stored walker that has not been moved can serve several loops.
    /// </summary>
    public readonly GCFreeListEnumerator<T> GetEnumerator() => this;

    /// <summary>
    /// Count is read anew at each step: if a fourth element is appended while index 2 is current, 3
    /// &lt; 4 holds and the walk goes on.
    /// </summary>
    public bool MoveNext() => ++m_index < m_list.Count;
}

/// <summary>The walkers below keep the collection's own, which fails when the collection changes. They are never disposed, so a loop boxes nothing.</summary>
public struct GCFreeDictionaryEnumerator<TKey, TValue>(Dictionary<TKey, TValue> collection) where TKey : notnull
{
    /// <summary>
    /// Must not become readonly: MoveNext changes this struct in place, and on a readonly field it
    /// would advance a temporary copy, so the loop would never get past the first element.
    /// </summary>
    private Dictionary<TKey, TValue>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly KeyValuePair<TKey, TValue> Current => m_enumerator.Current;

    public readonly GCFreeDictionaryEnumerator<TKey, TValue> GetEnumerator() => this;

    /// <summary>
    /// After an element has been added during the loop, the next call throws
    /// InvalidOperationException.
    /// </summary>
    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeDictionaryKeyCollectionEnumerator<TKey, TValue>(Dictionary<TKey, TValue>.KeyCollection collection) where TKey : notnull
{
    private Dictionary<TKey, TValue>.KeyCollection.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly TKey Current => m_enumerator.Current;

    public readonly GCFreeDictionaryKeyCollectionEnumerator<TKey, TValue> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeDictionaryValueCollectionEnumerator<TKey, TValue>(Dictionary<TKey, TValue>.ValueCollection collection) where TKey : notnull
{
    /// <summary>
    /// Yields values without their keys; the same value held under two keys comes twice.
    /// </summary>
    private Dictionary<TKey, TValue>.ValueCollection.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly TValue Current => m_enumerator.Current;

    public readonly GCFreeDictionaryValueCollectionEnumerator<TKey, TValue> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeSortedDictionaryEnumerator<TKey, TValue>(SortedDictionary<TKey, TValue> collection) where TKey : notnull
{
    /// <summary>
    /// Take a new walker for each loop. This enumerator keeps its path through the tree in a stack
    /// object, which copies of the struct share, so one loop uses up the path of the others.
    /// </summary>
    private SortedDictionary<TKey, TValue>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly KeyValuePair<TKey, TValue> Current => m_enumerator.Current;

    public readonly GCFreeSortedDictionaryEnumerator<TKey, TValue> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeSortedDictionaryKeyCollectionEnumerator<TKey, TValue>(SortedDictionary<TKey, TValue>.KeyCollection collection) where TKey : notnull
{
    /// <summary>
    /// Shares its tree path between copies as the pair walker does, so one walker serves one loop.
    /// </summary>
    private SortedDictionary<TKey, TValue>.KeyCollection.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly TKey Current => m_enumerator.Current;

    public readonly GCFreeSortedDictionaryKeyCollectionEnumerator<TKey, TValue> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeSortedDictionaryValueCollectionEnumerator<TKey, TValue>(SortedDictionary<TKey, TValue>.ValueCollection collection) where TKey : notnull
{
    /// <summary>
    /// Values follow the order of their keys, not an order of their own. One walker serves one loop
    /// here too.
    /// </summary>
    private SortedDictionary<TKey, TValue>.ValueCollection.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly TValue Current => m_enumerator.Current;

    public readonly GCFreeSortedDictionaryValueCollectionEnumerator<TKey, TValue> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeHashSetEnumerator<T>(HashSet<T> collection)
{
    private HashSet<T>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly T Current => m_enumerator.Current;

    public readonly GCFreeHashSetEnumerator<T> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeLinkedListEnumerator<T>(LinkedList<T> collection)
{
    /// <summary>
    /// Goes from the first node to the last. Removing the current node makes the next MoveNext
    /// throw; to remove while walking, step through the nodes and fetch Next beforehand.
    /// </summary>
    private LinkedList<T>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly T Current => m_enumerator.Current;

    public readonly GCFreeLinkedListEnumerator<T> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeQueuEnumerator<T>(Queue<T> collection)
{
    /// <summary>
    /// Dequeue or Enqueue inside the loop makes the next MoveNext throw.
    /// </summary>
    private Queue<T>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly T Current => m_enumerator.Current;

    public readonly GCFreeQueuEnumerator<T> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}

public struct GCFreeStackEnumerator<T>(Stack<T> collection)
{
    private Stack<T>.Enumerator m_enumerator = collection.GetEnumerator();

    public readonly T Current => m_enumerator.Current;

    public readonly GCFreeStackEnumerator<T> GetEnumerator() => this;

    public bool MoveNext() => m_enumerator.MoveNext();
}
