/// <summary>A sort option that the player switches between two orders.</summary>
public sealed class CompareToggle<T>(Comparison<T> comparisonOn, Comparison<T> comparisonOff, bool defaultIsOn)
{
    private readonly Comparison<T> m_ComparisonOn = comparisonOn;
    private readonly Comparison<T> m_ComparisonOff = comparisonOff;

    public string Name { get; private set; } = "";

    public bool IsOn { get; set; } = defaultIsOn;

    /// <summary>Null when a comparison is missing.</summary>
    public static CompareToggle<T>? Create(Comparison<T>? comparisonOn, Comparison<T>? comparisonOff, bool defaultIsOn, string name) =>
        comparisonOn is null || comparisonOff is null ? null : new(comparisonOn, comparisonOff, defaultIsOn) { Name = name };

    /// <summary>With its name from the text table.</summary>
    public static CompareToggle<T>? Create(
        Comparison<T>? comparisonOn, Comparison<T>? comparisonOff, bool defaultIsOn, TextEnum nameTextEnum) =>
        Create(comparisonOn, comparisonOff, defaultIsOn, TextDataTable.instance.GetText(nameTextEnum));

    public bool Toggle() => IsOn = !IsOn;

    public int Compare(T left, T right) => (IsOn ? m_ComparisonOn : m_ComparisonOff)(left, right);
}
