[Table("TBL_CHARACTER_LEVEL")]
public sealed class CharacterLevelData
{
    [CSVFieldInfo("lv")] public int Level { get; set; }

    /// <summary>The experience that leads from this level to the next.</summary>
    [CSVFieldInfo("exp_up")] public int Exp { get; set; }

    /// <summary>The experience from level 1 to the end of this level.</summary>
    [CSVFieldInfo("exp_accum")] public int TotalExp { get; set; }
}

/// <summary>The experience of each character level. It is read on first use.</summary>
[LoadedOnDemand]
public sealed class CharacterLevelDataTable : Singleton<CharacterLevelDataTable>
{
    private List<CharacterLevelData> m_list = [];
    private Dictionary<int, CharacterLevelData> m_memoryDic = [];
    private bool m_loaded;

    public void PreLoad()
    {
        if (m_loaded)
            return;

        m_list = [.. TableHelper.ReadBinary<CharacterLevelData>().OrderBy(row => row.Level)];
        m_memoryDic = m_list.ToDictionary(row => row.Level);
        m_loaded = true;
    }

    public CharacterLevelData? GetCharacterLevelData(int level)
    {
        PreLoad();
        return m_memoryDic.GetValueOrDefault(level);
    }

    public CharacterLevelData? GetCharacterLevelData_MaxLevel()
    {
        PreLoad();
        return m_list.LastOrDefault();
    }

    public bool IsHighest(int level) => level >= GetCharacterLevelData_MaxLevel()?.Level;

    /// <summary>Turns accumulated experience into the progress within a level and what that level needs. The highest level is full.</summary>
    public bool GetCurrentExp(int level, long accExp, out int curExp, out int curMaxExp)
    {
        (curExp, curMaxExp) = (0, 0);
        if (GetCharacterLevelData(level) is not { } row)
            return false;

        curExp = IsHighest(level) ? row.Exp : (int)(accExp - (GetCharacterLevelData(level - 1)?.TotalExp ?? 0));
        curMaxExp = row.Exp;
        return true;
    }
}
