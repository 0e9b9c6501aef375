namespace Brask.UI;

/// <summary>Keeps its items when it is emptied and has them filled anew, for lists that change all the time.</summary>
public sealed class ScrollViewPoolingDataSource<T>(int capacity) : IDataSource
{
    public const int DefaultCapacity = 8;

    /// <summary>The items in use, and behind them those kept for later.</summary>
    private readonly List<T> m_DataList = new(capacity < 1 ? DefaultCapacity : capacity);
    private int m_DataCount;

    public ScrollViewPoolingDataSource() : this(DefaultCapacity) { }

    /// <summary>Fills the item kept for a place, or makes one when there is none; null ends the list before it.</summary>
    public delegate T? InitData(T? instance, int index);

    public object? GetData(int index) => (uint)index < (uint)m_DataCount ? m_DataList[index] : null;

    public int GetTotalCount() => m_DataCount;

    public void Clear() => m_DataCount = 0;

    /// <summary>Adds items at the end until there is none left or the number is reached; answers how many it added.</summary>
    public int Append(int maxNumberOfAppendingElements, InitData? initializer)
    {
        var before = m_DataCount;
        while (initializer is not null && m_DataCount - before < maxNumberOfAppendingElements)
        {
            var isKept = m_DataCount < m_DataList.Count;
            if (initializer(isKept ? m_DataList[m_DataCount] : default, m_DataCount) is not { } data)
                break;

            if (isKept)
                m_DataList[m_DataCount] = data;
            else
                m_DataList.Add(data);
            m_DataCount++;
        }
        return m_DataCount - before;
    }

    public int Rebuild(int maxNumberOfElements, InitData? initializer)
    {
        Clear();
        return Append(maxNumberOfElements, initializer);
    }

    /// <summary>Has all items in use filled again; answers how many there are now.</summary>
    public int Update(InitData? initializer) => initializer is null ? m_DataCount : Rebuild(m_DataCount, initializer);
}
