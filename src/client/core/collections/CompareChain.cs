/// <summary>Comparisons in order of weight: each breaks the ties of those before it.</summary>
public sealed class CompareChain<T>(int capacity) : IComparer<T>
{
    /// <summary>
    /// Position in this list is weight: Compare asks from the front, so index 0 decides first. The
    /// capacity only sizes the storage and sets no limit.
    /// </summary>
    private readonly List<Comparison<T>> m_Comparisons = new(capacity);

    /// <summary>Null when there is nothing to compare by.</summary>
    public static CompareChain<T>? Create(params Comparison<T>?[]? comparisons)
    {
        if (comparisons is null or [])
            return null;
        var chain = new CompareChain<T>(comparisons.Length);
        foreach (var comparison in comparisons)
            chain.Add(comparison);
        return chain;
    }

    /// <inheritdoc cref="Create(Comparison{T}[])"/>
    public static CompareChain<T>? Create(params IComparer<T>?[]? comparers) =>
        Create(Array.ConvertAll(comparers ?? [], ToComparison));

    public CompareChain<T> Add(Comparison<T>? comparison)
    {
        // A null is skipped, so optional criteria can be passed without a test beforehand.
        if (comparison is not null)
            m_Comparisons.Add(comparison);
        return this;
    }

    public CompareChain<T> Add(IComparer<T>? comparer) => Add(ToComparison(comparer));

    public bool Remove(Comparison<T>? comparison) => comparison is not null && m_Comparisons.Remove(comparison);

    /// <summary>
    /// ToComparison makes a new delegate here, yet the entry is found: delegates are equal when
    /// they have the same target object and method. The same comparer instance must be given.
    /// </summary>
    public bool Remove(IComparer<T>? comparer) => Remove(ToComparison(comparer));

    public bool Move(Comparison<T>? comparison, int targetIndex)
    {
        // The index is tested before Remove runs, so a refused move leaves the chain as it was.
        // The target counts positions after the removal: in [a, b, c], moving a to 2 gives [b, c],
        // then [b, c, a].
        if (comparison is null || targetIndex < 0 || targetIndex >= m_Comparisons.Count || !m_Comparisons.Remove(comparison))
            return false;
        m_Comparisons.Insert(targetIndex, comparison);
        return true;
    }

    public bool Move(IComparer<T>? comparer, int targetIndex) => Move(ToComparison(comparer), targetIndex);

    public void Clear() => m_Comparisons.Clear();

    public int Compare(T? left, T? right)
    {
        foreach (var comparison in m_Comparisons)
        {
            var result = comparison(left!, right!);
            if (result != 0)
                return result;
        }
        // Reached when each comparison ties, or when the chain is empty.
        return 0;
    }

    private static Comparison<T>? ToComparison(IComparer<T>? comparer) => comparer is null ? null : comparer.Compare;
}
