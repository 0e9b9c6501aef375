using Engine;

/// <summary>A level of reputation, with all that it gives: not what it adds to the level before.</summary>
[Table("TBL_REPUTATION")]
public sealed class ReputationData
{
    [CSVFieldInfo("lv", IsPrimaryKey = true)] public int Level { get; set; }

    /// <summary>The points from the start of this level to the next.</summary>
    [CSVFieldInfo("rpt_up")] public int XPToNextLevel { get; set; }

    /// <summary>All points at which the next level begins.</summary>
    [CSVFieldInfo("rpt_accum")] public int NextLevelTotalXP { get; set; }
    [CSVFieldInfo("status_attack_index", FKPath = typeof(StatusData))] public int StatusAttackIndex { get; set; }
    [CSVFieldInfo("status_attack")] public int StatusAttack { get; set; }
    [CSVFieldInfo("status_def_index", FKPath = typeof(StatusData))] public int StatusDefenceIndex { get; set; }
    [CSVFieldInfo("status_defence")] public int StatusDefence { get; set; }
    [CSVFieldInfo("status_hp_index", FKPath = typeof(StatusData))] public int StatusHPIndex { get; set; }
    [CSVFieldInfo("status_hp")] public int StatusHP { get; set; }
    [CSVFieldInfo("reputation_section")] public int Grade { get; set; }
    [CSVFieldInfo("reputation_color")] public string ReputationColor { get; set; } = "";
    [CSVFieldInfo("reputation_icon", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("reputation_name", Localize = true)] public string ReputationName { get; set; } = "";

    /// <summary>The level that has so many points; null below the first and beyond the last.</summary>
    public static ReputationData? At(IReadOnlyList<ReputationData> levels, long reputation) => reputation < 0 ? null : levels.FirstOrDefault(level => reputation < level.NextLevelTotalXP);

    public Color GetReputationColor() => ReputationColor.ToColor32(',');

    public void AddStats(StatusCollection status) => status.AddRoughValues((StatusAttackIndex, StatusAttack), (StatusDefenceIndex, StatusDefence), (StatusHPIndex, StatusHP));
}

public sealed class ReputationDataTable : Singleton<ReputationDataTable>, ITable
{
    private List<ReputationData> m_table = [];

    public int MaxLevel => m_table.Count == 0 ? 0 : m_table.Max(static row => row.Level);

    public void LoadPool()
    {
        m_table = TableHelper.ReadBinary<ReputationData>();
        ReputationGradeDataTable.instance.CreateTable(m_table);
    }

    public ReputationData? GetData(int level) => m_table.Find(row => row.Level == level);

    /// <inheritdoc cref="ReputationData.At"/>
    public ReputationData? GetDataByReputation(long reputation) => ReputationData.At(m_table, reputation);
}

/// <summary>Levels of reputation that follow each other and share a name.</summary>
/// <param name="First">Its looks are those of the grade.</param>
/// <param name="Last">What it gives is what the grade gives in the end.</param>
public sealed record ReputationGradeData(ReputationData First, ReputationData Last)
{
    public int Grade => First.Grade;
    public string Name => First.ReputationName;
    public Color GradeColor => First.GetReputationColor();
    public string IconName => First.IconName;
    public int LevelMin => First.Level;
    public int LevelMax => Last.Level;
    public int AttackTotal => Last.StatusAttack;
    public int DefenceTotal => Last.StatusDefence;
    public int HPTotal => Last.StatusHP;

    public bool Holds(int level) => level >= LevelMin && level <= LevelMax;
}

/// <summary>Made of the levels when they are loaded.</summary>
public sealed class ReputationGradeDataTable : Singleton<ReputationGradeDataTable>
{
    private readonly List<ReputationGradeData> m_table = [];

    public List<ReputationGradeData> All => m_table;

    /// <param name="source">Rows of grade 0 at the start belong to none.</param>
    public void CreateTable(List<ReputationData> source)
    {
        m_table.Clear();
        foreach (var row in source)
        {
            var last = m_table.LastOrDefault();
            if (row.Grade != (last?.Grade ?? 0))
                m_table.Add(new(row, row));
            else if (row.Level > last?.LevelMax)
                m_table[^1] = last with { Last = row };
        }
    }

    public int GetCount() => m_table.Count;

    public ReputationGradeData? GetData(int index) => m_table.ElementAtOrDefault(index);

    public ReputationGradeData? GetDataByLevel(int level) => m_table.Find(grade => grade.Holds(level));
}
