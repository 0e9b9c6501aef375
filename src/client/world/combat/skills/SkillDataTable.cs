/*
 * Holds the skill tables in memory and answers lookups by skill, by level row, and by skill and
 * level together. LoadPool fills it from the binary tables and LoadPoolCSV from CSV; both pass
 * through Link, which loads the triggers and level rows and joins passive levels and damage counts
 * to their skills. Lookups by index give null or a null handle for what is unknown, so callers
 * have to test the result. Targetors are built on demand from the level rows and kept.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>Everything that the tables say of active and passive skills.</summary>
public sealed class SkillDataTable : Singleton<SkillDataTable>, ITable
{
    private readonly Dictionary<int, ActiveSkillTargetor> m_SkillTargetor = [];
    /// <summary>
    /// Keyed by SkillLevelData.MakeKey: level 3 of skill 12 stands at 1203. The handles point into
    /// the level block and copy no row data.
    /// </summary>
    private readonly Dictionary<int, SkillLevelDataBlock.Handle> m_PackSkillLevelDataDictionary = [];
    private Dictionary<int, Skill> m_Skills = [];
    /// <summary>
    /// Null before a load and after ClearList; a lookup by level row index then gives a null
    /// handle.
    /// </summary>
    private SkillLevelDataBlock? m_SkillLevelDataBlock;
    private Dictionary<int, SkillPassive> m_SkillPassiveDictionary = [];
    private List<SkillPassiveLevelData> m_SkillPassiveLevelDataList = [];
    private Dictionary<int, SkillPassiveLevelData> m_SkillPassiveLevelDataDictionary = [];

    /// <summary>What happens at the events of the skills' motions.</summary>
    public RuntimeSkillTriggerHandler RuntimeSkillTriggerHandler { get; } = new();

    public Dictionary<int, Skill>.Enumerator SkillsEnumerator => m_Skills.GetEnumerator();

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Skills);
        // The lambda captures this table and not the dictionary just read, so a name asked for
        // after a reload comes from the new skills.
        NounSubstitutionUtil.AddNames("skill", index => GetSkill(index)?.Name);
        TableHelper.ReadBinary(out m_SkillPassiveDictionary);
        TableHelper.ReadBinary(out m_SkillPassiveLevelDataList, out m_SkillPassiveLevelDataDictionary);
        // Targetors are built from level rows, so those of an earlier load would carry old values.
        m_SkillTargetor.Clear();
        Link(TableHelper.ReadBinary<SkillDamageCountData>());
        // Has to follow Link, because Has asks the trigger tables that Link loads.
        foreach (var skill in m_Skills.Values)
            (skill.IsFindTarget, skill.IsRush) = (Has(skill.Index, FunctionTypes.FindTarget), Has(skill.Index, FunctionTypes.Move));
    }

    /// <summary>Reads the copies that ship with the client, for the prologue.</summary>
    public void LoadPoolCSV()
    {
        const string folder = SystemDefine.UI_PREPLAY_TABLE_PATH;
        m_Skills = TableHelper.ReadCSV<int, Skill>(folder, TableHelper.GetTableName<Skill>());
        m_SkillPassiveDictionary = TableHelper.ReadCSV<int, SkillPassive>(folder, TableHelper.GetTableName<SkillPassive>());
        TableHelper.ReadCSV(
            folder, TableHelper.GetTableName<SkillPassiveLevelData>(),
            out m_SkillPassiveLevelDataList, out m_SkillPassiveLevelDataDictionary);
        Link(TableHelper.ReadCSV<SkillDamageCountData>(folder, TableHelper.GetTableName<SkillDamageCountData>()));
    }

    public void ClearList()
    {
        m_Skills.Clear();
        m_SkillPassiveDictionary.Clear();
        m_SkillPassiveLevelDataList.Clear();
        m_SkillPassiveLevelDataDictionary.Clear();
        m_SkillLevelDataBlock = null;
    }

    public Skill? GetSkill(int index) => m_Skills.GetValueOrDefault(index);

    /// <summary>
    /// Without a trigger table the count is 0, which also makes Has answer false.
    /// </summary>
    public int GetTriggerCount(int skillIndex) =>
        RuntimeSkillTriggerHandler.TriggerTable is var triggers && triggers.Exists() ? triggers.GetTriggerCount(skillIndex) : 0;

    public List<int> GetSkillIndices() => [.. m_Skills.Keys.Order()];

    /// <param name="index">The level's own index, as it travels.</param>
    public SkillLevelDataBlock.Handle GetSkillLevelData(int index) =>
        m_SkillLevelDataBlock.Exists() && m_SkillLevelDataBlock.TryGetValue(index, out var row) ? row : default;

    public SkillLevelDataBlock.Handle GetSkillLevelData(int skillIndex, int level) =>
        m_PackSkillLevelDataDictionary.GetValueOrDefault(SkillLevelData.MakeKey(skillIndex, level));

    /// <summary>
    /// False, with a null targetor, when the level row or its targetor rule is missing. A failure
    /// is not stored, so the next call looks again.
    /// </summary>
    public bool TryGetTargetor(int skillLevelIndex, [NotNullWhen(true)] out ActiveSkillTargetor? targetor)
    {
        if (m_SkillTargetor.TryGetValue(skillLevelIndex, out targetor))
            return true;

        var level = GetSkillLevelData(skillLevelIndex);
        if (level.IsNull || TargetorDataTable.instance.GetItemFromPool(level.ActiveTargetorIndex) is not { } rule)
            return false;

        m_SkillTargetor[skillLevelIndex] = targetor = new(rule.ActiveTargetType, rule.ActiveTargetValue, level.ActiveStateIndices);
        return true;
    }

    public SkillPassive? GetSkillPassive(int index) => m_SkillPassiveDictionary.GetValueOrDefault(index);

    public SkillPassiveLevelData? GetSkillPassiveLevelData(int index) => m_SkillPassiveLevelDataDictionary.GetValueOrDefault(index);

    public SkillPassiveLevelData? GetSkillPassiveLevelData(int skillIndex, int level) =>
        GetSkillPassive(skillIndex)?.LevelDatas.Find(row => row.Level == level);

    public Motion? GetAnimationClip(Skill skill)
    {
        var holder = GameResourceManager.instance.Load<SceneObject>(skill.AnimationClipPath);
        return holder.Exists() && holder.Get<AnimationClipContainer>() is var clips && clips.Exists()
            ? clips[skill.AnimationClipName]
            : null;
    }

    private void Link(List<SkillDamageCountData> damageCounts)
    {
        RuntimeSkillTriggerHandler.Load();
        LoadLevels();
        // The order matters: SkillPassive.AddStats takes the row at position level - 1. A row
        // whose passive skill is unknown is skipped.
        foreach (var level in m_SkillPassiveLevelDataList.OrderBy(static row => row.Level))
            GetSkillPassive(level.SkillIndex)?.LevelDatas.Add(level);
        // A count for an unknown skill is dropped, and of several rows for one skill the last
        // wins.
        foreach (var row in damageCounts)
            GetSkill(row.SkillIndex)?.SkillDamageCount = row.DamageCount;
    }

    private void LoadLevels()
    {
        m_PackSkillLevelDataDictionary.Clear();
        m_SkillLevelDataBlock = SkillLevelDataBlock.Load();
        if (!m_SkillLevelDataBlock.Exists())
            return;

        // The handle is itself the cursor. Add stores a copy of the struct, so each entry keeps
        // the offset of its moment while row moves on. Two rows with the same key would make Add
        // throw.
        for (var row = m_SkillLevelDataBlock.BeginIteration(); row.MoveNextIteration();)
            m_PackSkillLevelDataDictionary.Add(SkillLevelData.MakeKey(row.SkillIndex, row.Level), row);
    }

    /// <summary>
    /// Triggers are numbered from 0, so a skill with 3 triggers is asked for 0, 1 and 2.
    /// </summary>
    private bool Has(int skillIndex, FunctionTypes function) => RuntimeSkillTriggerHandler.TriggerFunctionTable is var functions && functions.Exists() &&
        Enumerable.Range(0, GetTriggerCount(skillIndex)).Any(trigger => functions.Contains(skillIndex, trigger, function));
}
