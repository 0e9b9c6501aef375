/// <summary>The skills that the encyclopedia shows of a class.</summary>
[Table(SystemDefine.WIKI_SKILL_TABLE_FILENAME)]
public sealed class WikiSkillData
{
    /// <summary>
    /// The key under which WikiSkillDataTable.Get looks up the row.
    /// </summary>
    [CSVFieldInfo("character_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("skill01")] public int SkillIndex1 { get; set; }
    [CSVFieldInfo("skill02")] public int SkillIndex2 { get; set; }
    [CSVFieldInfo("skill03")] public int SkillIndex3 { get; set; }
    [CSVFieldInfo("skill04")] public int SkillIndex4 { get; set; }
    [CSVFieldInfo("skill05")] public int SkillIndex5 { get; set; }
}

/// <summary>
/// Reads its file on the first call of LoadPool or Get and keeps the rows from then on.
/// </summary>
[LoadedOnDemand]
public sealed class WikiSkillDataTable : Singleton<WikiSkillDataTable>, ITable
{
    private Dictionary<int, WikiSkillData>? wikiSkillDic;

    public void LoadPool()
    {
        // A filled dictionary stays, so repeated calls cost no second reading.
        if (wikiSkillDic is null)
            TableHelper.ReadBinary(out wikiSkillDic);
    }

    public WikiSkillData? Get(int characterIndex)
    {
        // Must come before the lookup, which relies on the dictionary being there. A class without
        // a row gives null.
        LoadPool();
        return wikiSkillDic!.GetValueOrDefault(characterIndex);
    }
}
