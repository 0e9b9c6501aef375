using System.Collections;
using StatusTypes = StatusData.StatusTypes;

/// <summary>
/// Stat values, one of each type. "Item" operations find their entry by type and respect its cap; "Values" operations and the
/// operators go position by position without a cap, so both sides must list the same types in the same order.
/// </summary>
public sealed partial class StatusCollection : IList<StatusObjectData>
{
    private const int Capacity = (int)StatusTypes.Max + 1;
    private const float SmallestDifference = 0.0001f;

    private readonly List<StatusObjectData> m_List = new(Capacity);
    private readonly Dictionary<StatusTypes, StatusObjectData> m_Dictionary = new(Capacity, StatusData.StatusTypesComparer.Comparer);

    public List<StatusObjectData> List => m_List;
    public Dictionary<StatusTypes, StatusObjectData> Dictionary => m_Dictionary;
    public int Count => m_List.Count;
    public bool IsReadOnly => false;

    public StatusObjectData? this[StatusTypes statusType] => m_Dictionary.GetValueOrDefault(statusType);

    public StatusObjectData this[int index]
    {
        get => m_List[index];
        set => m_List[index] = value;
    }

    /// <summary>A bare entry of 0 for every type, to hold modifiers.</summary>
    public static StatusCollection Create()
    {
        var collection = new StatusCollection();
        for (var type = 1; type < (int)StatusTypes.Max; type++)
            collection.Add(new() { Index = type });
        return collection;
    }

    /// <param name="values">In type order, as they travel.</param>
    public static StatusCollection Create(IReadOnlyList<float> values)
    {
        var collection = new StatusCollection();
        for (var i = 0; i < values.Count; i++)
        {
            collection.Add(StatusObjectData.Create(i + 1));
            collection[i].Value_Total = values[i];
        }
        return collection;
    }

    public static StatusCollection operator +(StatusCollection left, StatusCollection right)
    {
        var sum = new StatusCollection();
        sum.SetItemRange(left);
        sum.AddValues(right);
        return sum;
    }

    public static StatusCollection operator -(StatusCollection left, StatusCollection right)
    {
        var difference = new StatusCollection();
        difference.SetItemRange(left);
        for (var i = 0; i < difference.Count; i++)
        {
            var amount = left[i].Value_Total - right[i].Value_Total;
            difference[i].Value_Total = Math.Abs(amount) < SmallestDifference ? 0 : amount;
        }
        return difference;
    }

    /// <summary>0 for a type that it lacks.</summary>
    public float GetValue(StatusTypes statusType) => this[statusType]?.Value_Total ?? 0;

    public void SetValue(StatusTypes statusType, float value) => this[statusType]?.Value_Total = value;

    /// <summary>Adds raw table amounts, each up to the cap of its stat. Stat 0 marks an unused column.</summary>
    public void AddRoughValues(params ReadOnlySpan<(int StatusIndex, int RoughValue)> amounts)
    {
        foreach (var (statusIndex, roughValue) in amounts)
        {
            if (this[(StatusTypes)statusIndex] is { } present)
                present.AddValue(present.Data.FromRough(roughValue));
            else if (statusIndex > 0)
                Add(StatusObjectData.Create(statusIndex, roughValue));
        }
    }

    /// <summary>Adds an amount in display units, up to the stat's cap.</summary>
    public void Add(StatusData stat, float amount)
    {
        if (this[(StatusTypes)stat.StatusIndex] is { } present)
            present.AddValue(amount);
        else
            Add(new StatusObjectData(stat) { Value_Total = amount });
    }

    /// <summary>Adds what a set gives: one more of its bonuses with each piece from the smallest set on.</summary>
    public void AddSet(int pieces, int smallestSet, params ReadOnlySpan<(int StatusIndex, int RoughValue)> bonuses) =>
        AddRoughValues(bonuses[..Math.Clamp(pieces - smallestSet + 1, 0, bonuses.Length)]);

    /// <summary>Adds the amount to the entry of its type. The caller's object is never kept.</summary>
    public void AddItem(StatusObjectData item)
    {
        if (this[(StatusTypes)item.Index] is { } present)
            present.AddValue(item);
        else
            Add(item.Clone());
    }

    public void AddItemRange(StatusCollection collection) => AddItemRange(collection.m_List);

    public void AddItemRange(List<StatusObjectData> items)
    {
        foreach (var item in items)
            AddItem(item);
    }

    /// <summary>Each stat at its default amount.</summary>
    public void AddItemRange(List<StatusData> definitions)
    {
        foreach (var definition in definitions)
            AddItem(new(definition));
    }

    public void SetItemRange(StatusCollection collection)
    {
        foreach (var item in collection.m_List)
            Add(item.Clone());
    }

    public void CloneFrom(StatusCollection inSourceCollection)
    {
        RemoveAll();
        AddItemRange(inSourceCollection);
    }

    public void AddValues(StatusCollection addCollection)
    {
        for (var i = 0; i < m_List.Count; i++)
            m_List[i].Value_Total += addCollection[i].Value_Total;
    }

    public void SetValues(StatusCollection setCollection)
    {
        for (var i = 0; i < m_List.Count; i++)
            m_List[i].Value_Total = setCollection[i].Value_Total;
    }

    /// <summary>Takes amounts in type order, as they travel. Types that it lacks are skipped.</summary>
    public void SetValues(IReadOnlyList<float> values)
    {
        for (var i = 0; i < values.Count; i++)
            SetValue((StatusTypes)(i + 1), values[i]);
    }

    public void ClearValues()
    {
        foreach (var item in m_List)
            item.Value_Total = 0;
    }

    /// <summary>Sets the stats that a class has by its level.</summary>
    public void SetBaseStatus<T>(T row, int? overrideStatusHP = null) where T : IBaseStatus
    {
        Set(StatusTypes.Attack, row.StatusAttack);
        Set(StatusTypes.Defence, row.StatusDefence);
        Set(StatusTypes.HP, overrideStatusHP ?? row.StatusHP);
        Set(StatusTypes.HPRegen, row.StatusHPRegen);
        Set(StatusTypes.CriticalRatio, row.StatusCriticalRate);
        Set(StatusTypes.AccuracyRatio, row.StatusAccuracyRate);
        Set(StatusTypes.EvasionRatio, row.StatusEvasionRate);
        Set(StatusTypes.MovingSpeed, row.StatusMovingSpeed);

        void Set(StatusTypes type, int roughValue) => this[type]?.SetRoughValue(roughValue, restrictToMax: true);
    }

    public void Add(StatusObjectData item)
    {
        m_List.Add(item);
        m_Dictionary.TryAdd((StatusTypes)item.Index, item);
    }

    public bool Remove(StatusObjectData? item)
    {
        if (item is null)
            return false;

        m_List.Remove(item);
        return m_Dictionary.Remove((StatusTypes)item.Index);
    }

    public void RemoveAll() => Clear();

    public void Clear()
    {
        m_List.Clear();
        m_Dictionary.Clear();
    }

    public bool Contains(StatusObjectData item) => m_Dictionary.ContainsKey((StatusTypes)item.Index);

    public int IndexOf(StatusObjectData item) => m_List.IndexOf(item);

    public void Insert(int index, StatusObjectData item) => m_List.Insert(index, item);

    public void RemoveAt(int index) => m_List.RemoveAt(index);

    public void CopyTo(StatusObjectData[] array, int arrayIndex) => m_List.CopyTo(array, arrayIndex);

    public List<StatusObjectData>.Enumerator GetEnumerator() => m_List.GetEnumerator();

    IEnumerator<StatusObjectData> IEnumerable<StatusObjectData>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
