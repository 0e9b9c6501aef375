/// <summary>Walks a collection without allocating: <c>foreach (var row in rows.AsEnumerable())</c>.</summary>
public static class EnumeratorExtension
{
    /// <summary>
    /// The parameter's exact type makes this a better match than LINQ's AsEnumerable, which takes
    /// IEnumerable&lt;T&gt; and hands back the same collection. The variable must therefore be
    /// declared as List&lt;T&gt;, not as an interface.
    /// </summary>
    public static GCFreeListEnumerator<T> AsEnumerable<T>(this List<T> collection) => new(collection);

    /// <summary>
    /// The walker asks the collection for its enumerator at once, so a null collection fails here
    /// and not at the first step of the loop.
    /// </summary>
    public static GCFreeDictionaryEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this Dictionary<TKey, TValue> collection) where TKey : notnull => new(collection);

    public static GCFreeDictionaryKeyCollectionEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this Dictionary<TKey, TValue>.KeyCollection collection) where TKey : notnull => new(collection);

    public static GCFreeDictionaryValueCollectionEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this Dictionary<TKey, TValue>.ValueCollection collection) where TKey : notnull => new(collection);

    /// <summary>
    /// Pairs come in the order of the dictionary's comparer, not in the order of adding.
    /// </summary>
    public static GCFreeSortedDictionaryEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this SortedDictionary<TKey, TValue> collection) where TKey : notnull => new(collection);

    public static GCFreeSortedDictionaryKeyCollectionEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this SortedDictionary<TKey, TValue>.KeyCollection collection) where TKey : notnull => new(collection);

    public static GCFreeSortedDictionaryValueCollectionEnumerator<TKey, TValue> AsEnumerable<TKey, TValue>(
        this SortedDictionary<TKey, TValue>.ValueCollection collection) where TKey : notnull => new(collection);

    public static GCFreeHashSetEnumerator<T> AsEnumerable<T>(this HashSet<T> collection) => new(collection);

    public static GCFreeLinkedListEnumerator<T> AsEnumerable<T>(this LinkedList<T> collection) => new(collection);

    /// <summary>
    /// Goes from the front to the back and leaves the elements queued.
    /// </summary>
    public static GCFreeQueuEnumerator<T> AsEnumerable<T>(this Queue<T> collection) => new(collection);

    /// <summary>
    /// Starts at the top, the element pushed last, and pops nothing.
    /// </summary>
    public static GCFreeStackEnumerator<T> AsEnumerable<T>(this Stack<T> collection) => new(collection);
}
