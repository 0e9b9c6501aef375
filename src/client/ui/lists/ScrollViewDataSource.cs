namespace Brask.UI;

/// <summary>A list of items for a <see cref="UI_ScrollViewTemplate"/>.</summary>
public sealed class ScrollViewDataSource<T> : IDataSource
{
    private readonly List<T> m_Datas = [];

    /// <summary>The items themselves, to be read and changed.</summary>
    public List<T> GetListData() => m_Datas;

    public object? GetData(int index) => IsInValidIndex(index) ? null : m_Datas[index];

    public int GetTotalCount() => m_Datas.Count;

    public bool IsInValidIndex(int index) => (uint)index >= (uint)m_Datas.Count;

    public void Add(T data) => m_Datas.Add(data);

    public void AddRange(IEnumerable<T> collection) => m_Datas.AddRange(collection);

    /// <summary>Adds what is left of it.</summary>
    public void AddRange(IEnumerator<T>? collection) => m_Datas.AddRest(collection);

    public void Sort() => m_Datas.Sort();

    public void Clear() => m_Datas.Clear();
}
