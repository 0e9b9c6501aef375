/*
 * Wraps a list so that reading at an index outside it gives a default or false instead of
 * throwing, while an insert must lie between 0 and the count. Both readers rest on the same range
 * check.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brask.UI;

/// <summary>A list of items for an <see cref="XScrollView{TData, TSharedData}"/>.</summary>
public sealed class XScrollViewDataSource<T>
{
    private readonly List<T> m_Datas = [];

    public T? GetData(int index) => IsInValidIndex(index) ? default : m_Datas[index];

    public bool GetData(int index, [MaybeNullWhen(false)] out T data)
    {
        var found = !IsInValidIndex(index);
        data = found ? m_Datas[index] : default;
        return found;
    }

    public int GetTotalCount() => m_Datas.Count;

    /// <summary>
    /// True means outside. The cast turns -1 into 4294967295, so one comparison covers both ends.
    /// </summary>
    public bool IsInValidIndex(int index) => (uint)index >= (uint)m_Datas.Count;

    public void Add(T data) => m_Datas.Add(data);

    public void Add(T data, int index) => m_Datas.Insert(index, data);

    public void AddRange(IEnumerable<T> collection) => m_Datas.AddRange(collection);

    /// <summary>Adds what is left of it.</summary>
    public void AddRange(IEnumerator<T>? collection) => m_Datas.AddRest(collection);

    public void Sort(IComparer<T> comparer) => m_Datas.Sort(comparer);

    public void Clear() => m_Datas.Clear();
}

internal static class ListRest
{
    public static void AddRest<T>(this List<T> items, IEnumerator<T>? rest)
    {
        // A null enumerator ends the loop at once, and one already advanced gives only its later
        // items.
        while (rest?.MoveNext() == true)
            items.Add(rest.Current);
    }
}
