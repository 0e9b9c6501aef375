/// <summary>A stat and its amount in display units; a percentage is held as a fraction.</summary>
public sealed partial class StatusObjectData
{
    private readonly StatusData? m_data;
    private float m_Value;

    /// <summary>A bare entry without a definition: it holds an amount, but cannot be summed into or shown.</summary>
    public StatusObjectData()
    {
    }

    public StatusObjectData(StatusData data) : this(data, data.DefaultValue)
    {
    }

    public StatusObjectData(StatusData data, float roughValue)
    {
        m_data = data;
        Index = data.StatusIndex;
        SetRoughValue(roughValue, restrictToMax: true);
    }

    /// <summary>An option of an item.</summary>
    public StatusObjectData(StatusData data, OptionAmount amount, int optionGrade) : this(data) =>
        (m_Value, m_LevelAddValue, AmplifyValue, OptionGrade) = (amount.Total, amount.ByWearerLevel, amount.BySphere, optionGrade);

    /// <summary>The stat's type.</summary>
    public int Index { get; init; }
    public StatusData Data => m_data!;
    public string Name => m_data?.Name ?? "";

    public float Value_Total
    {
        get => m_Value;
        set => m_Value = value;
    }

    /// <summary>A raw amount that is still being summed.</summary>
    public float Value_Base { get; set; }

    // The parts of an item's option that screens show apart.
    public float m_LevelAddValue { get; }
    public float AmplifyValue { get; }
    public int OptionGrade { get; set; }

    public static StatusObjectData Create(int statusIndex) => new(Definition(statusIndex));

    public static StatusObjectData Create(int statusIndex, float roughValue) => new(Definition(statusIndex), roughValue);

    public static float CalculateFromRoughValue(StatusData statusData, float roughValue) => statusData.FromRough(roughValue);

    public void SetRoughValue(float roughValue, bool restrictToMax) =>
        m_Value = Data.FromRough(restrictToMax ? Math.Min(roughValue, Data.MaxValue) : roughValue);

    /// <summary>The option's lowest value, in whole display units.</summary>
    public void SetLowestValue(ItemOptionData option) =>
        m_Value = Data.FromRough(Math.Min(option.ValueMin1, Data.MaxValue) / Data.DecimalDevision * Data.DecimalDevision);

    public void AddRoughValue(float roughValue) => m_Value += Data.FromRough(roughValue);

    /// <summary>Adds up to the stat's cap; false when that changes nothing.</summary>
    public bool AddValue(StatusObjectData item) => AddValue(item.m_Value);

    /// <inheritdoc cref="AddValue(StatusObjectData)"/>
    public bool AddValue(float amount)
    {
        var before = m_Value;
        m_Value = Math.Min(m_Value + amount, Data.Cap);
        return m_Value != before;
    }

    /// <summary>The type and the total; the parts are not copied.</summary>
    public StatusObjectData Clone() => m_data is null ? new() { Index = Index, m_Value = m_Value } : new(m_data) { m_Value = m_Value };

    public override string ToString() => $"{Name}({m_Value})";

    private static StatusData Definition(int statusIndex) =>
        StatusDataTable.instance.GetItemFromPool(statusIndex) ?? throw new InvalidDataException($"TBL_STATUS has no stat {statusIndex}.");
}
