public partial class RuneDataTable : Singleton<RuneDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// The list is empty for each page and set of runes, never null, so a caller may loop over it
    /// unchecked.
    /// </summary>
    public IReadOnlyList<RuneSetData> GetRuneSets(Equipment_Rune.RelicPage page, Equipment_Rune runes) => [];

    /// <summary>
    /// Null for each index, so a caller has to handle an option that is absent.
    /// </summary>
    public RuneOptionData? GetDicOptions(int index) => null;
}

public partial class RuneSetData
{
    public E_RUNE_SET_TYPE Type { get; set; }
    public int StatusIndex { get; set; }
    public int Value01 { get; set; }
}

public partial class RuneOptionData
{
    public int StatusIndex { get; set; }
    public int Grade { get; set; }

    /// <summary>
    /// Yields 0 for each grade; the Grade property plays no part.
    /// </summary>
    public int GetOptionValue(int grade) => 0;

    public int GetOptionIncreaseValue(int grade) => 0;

    public int GetOptionBonusValue(int grade) => 0;
}

public partial class RuneRelic
{
    public int MaxRuneGrade { get; set; }
}
