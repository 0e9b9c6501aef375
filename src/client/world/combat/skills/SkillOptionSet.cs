/*
 * Keeps the options a character has opened on his skills and turns those of active skills into
 * stat bonuses. The Register methods store options by skill and level;
 * UpdateActiveSkillOptionStats sums those up to the current level, and the specialize option, into
 * a cached collection. GetActiveSkillOptionStats recomputes when the level or the specialize
 * option differs from the one last used. A level option replaced at an unchanged level is not
 * noticed that way, so after registering without an immediate update the caller has to run one.
 * Passive options are not cached but merged into a collection that the caller brings.
 */
using StatusTypes = StatusData.StatusTypes;

/// <summary>The stat bonuses that one character has opened for each level of his skills.</summary>
public sealed class SkillOptionSet(CharacterObjectData characterData)
{
    /// <summary>
    /// The number of level slots for a skill that the tables do not know and that therefore has no
    /// maximum level.
    /// </summary>
    private const int DefaultSlotCount = 10;

    private readonly CharacterObjectData m_CharacterObjectData = characterData;

    /// <summary>By skill; the option of level L stands at L - 1.</summary>
    private readonly Dictionary<int, SkillOptionData?[]> m_ActiveSkillOptionData = [], m_PassiveSkillOptionData = [];
    /// <summary>
    /// One option a skill, apart from the level slots: it counts at whatever level the skill has.
    /// </summary>
    private readonly Dictionary<int, SkillOptionData?> m_ActiveSkillOptionSpecializeDatas = [];
    private readonly Dictionary<int, StatusCollection> m_ActiveSkillOptionStats = [];

    // What each skill's stats were last computed from.
    private readonly Dictionary<int, int> m_ActiveSkillOptionStatsUpdatedLevels = [];
    private readonly Dictionary<int, SkillOptionData?> m_ActiveSkillOptionSpecializeStatsUpdatedDatas = [];

    private static SkillDataTable Skills => SkillDataTable.instance;

    public static string GetStatusValueText(SkillOptionData option) =>
        StatusDataTable.instance.GetItemFromPool(option.RefStatusIndex) is { } stat
        ? StatusObjectData.GetDisplayString(
            stat, StatusObjectData.CalculateFromRoughValue(stat, option.StatusValue), 0, skipDemicalPoint: true)
        : "";

    /// <summary>
    /// Other work types are ignored.
    /// </summary>
    public void RegisterSkillOption(SkillOptionInfo info)
    {
        if (info.workType == E_SKILL_WORK_TYPE.PASSIVE)
            RegisterPassiveSkillOption(info);
        else if (info.workType == E_SKILL_WORK_TYPE.ACTIVE)
            RegisterActiveSkillOption(info, updateStatsImmediately: true);
    }

    /// <summary>
    /// Translates the level row's index into a level number; an unknown row is ignored. A null
    /// option is still passed on and empties its slot.
    /// </summary>
    public void RegisterActiveSkillOption(SkillOptionInfo info, bool updateStatsImmediately)
    {
        if (Skills.GetSkillLevelData(info.skillLevelIndex) is { IsNotNull: true } level)
            RegisterActiveSkillOption(info.skillIndex, level.Level, FindOption(info.skillOptionIndex), updateStatsImmediately);
    }

    /// <summary>
    /// The stats are recomputed only when Register accepted the skill and level.
    /// </summary>
    public void RegisterActiveSkillOption(int skillIndex, int skillLevel, SkillOptionData? option, bool updateStatsImmediately)
    {
        if (Register(m_ActiveSkillOptionData, skillIndex, skillLevel, Skills.GetSkill(skillIndex)?.MaxLevel, option) &&
            updateStatsImmediately)
            UpdateActiveSkillOptionStats(skillIndex);
    }

    public void RegisterPassiveSkillOption(SkillOptionInfo info)
    {
        if (Skills.GetSkillPassiveLevelData(info.skillLevelIndex) is { } level)
            RegisterPassiveSkillOption(info.skillIndex, level.Level, FindOption(info.skillOptionIndex));
    }

    public void RegisterPassiveSkillOption(int skillIndex, int skillLevel, SkillOptionData? option) =>
        Register(m_PassiveSkillOptionData, skillIndex, skillLevel, Skills.GetSkillPassive(skillIndex)?.MaxLevel, option);

    public void RegisterActiveSkillOptionSpecialize(SkillOptionSpecializeInfo info, bool updateStatsImmediately)
    {
        m_ActiveSkillOptionSpecializeDatas[info.skillIndex] = FindOption(info.skillOptionIndex);
        if (updateStatsImmediately)
            UpdateActiveSkillOptionStats(info.skillIndex);
    }

    public SkillOptionData? GetSkillOptionData(E_SKILL_WORK_TYPE workType, int skillIndex, int skillLevel) => workType switch
    {
        E_SKILL_WORK_TYPE.ACTIVE => GetActiveSkillOptionData(skillIndex, skillLevel),
        E_SKILL_WORK_TYPE.PASSIVE => GetPassiveSkillOptionData(skillIndex, skillLevel),
        _ => null,
    };

    /// <summary>
    /// Level 0, or a level beyond the slots, gives null and no exception.
    /// </summary>
    public SkillOptionData? GetActiveSkillOptionData(int skillIndex, int skillLevel) =>
        m_ActiveSkillOptionData.GetValueOrDefault(skillIndex)?.ElementAtOrDefault(skillLevel - 1);

    public SkillOptionData? GetPassiveSkillOptionData(int skillIndex, int skillLevel) =>
        m_PassiveSkillOptionData.GetValueOrDefault(skillIndex)?.ElementAtOrDefault(skillLevel - 1);

    public SkillOptionData? GetActiveSkillOptionSpecializeData(int skillIndex) =>
        m_ActiveSkillOptionSpecializeDatas.GetValueOrDefault(skillIndex);

    /// <summary>What the skill adds to its user's stats; null for a skill that never had an option.</summary>
    public StatusCollection? GetActiveSkillOptionStats(int skillIndex)
    {
        // Entries are made by UpdateActiveSkillOptionStats, so a skill whose options were
        // registered without an update still gives null here.
        if (!m_ActiveSkillOptionStats.TryGetValue(skillIndex, out var stats))
            return null;

        var isCurrent = WasComputedAt(skillIndex, GetCurrentLevel(skillIndex)) &&
            m_ActiveSkillOptionSpecializeStatsUpdatedDatas.GetValueOrDefault(skillIndex) == GetActiveSkillOptionSpecializeData(skillIndex);
        return isCurrent ? stats : UpdateActiveSkillOptionStats(skillIndex);
    }

    /// <summary>
    /// An existing collection is emptied and refilled, not replaced, so whoever holds it from an
    /// earlier call sees the new values.
    /// </summary>
    public StatusCollection UpdateActiveSkillOptionStats(int skillIndex)
    {
        if (m_ActiveSkillOptionStats.TryGetValue(skillIndex, out var stats))
            stats.ClearValues();
        else
            m_ActiveSkillOptionStats[skillIndex] = stats = new();

        var level = m_ActiveSkillOptionStatsUpdatedLevels[skillIndex] = GetCurrentLevel(skillIndex);
        // Lower levels count too: at level 3 the options of levels 1, 2 and 3 are added up.
        foreach (var option in OptionsUpTo(m_ActiveSkillOptionData, skillIndex, level))
            Collect(stats, option);
        // Records the option and collects it in one step, so that the later comparison sees
        // exactly what was summed.
        Collect(stats, m_ActiveSkillOptionSpecializeStatsUpdatedDatas[skillIndex] = GetActiveSkillOptionSpecializeData(skillIndex));

        // Raw values are summed before they are converted, so that the sum is rounded once.
        foreach (var stat in stats)
        {
            // Up to here Value_Base held the raw sum, so options of 3 and 4 arrive as 7. It must
            // be read before the next line resets it, or the sum is lost.
            stat.SetRoughValue((int)stat.Value_Base, restrictToMax: false);
            stat.Value_Base = 0;
        }
        return stats;
    }

    /// <summary>
    /// The level passed in only decides whether to recompute; the computation takes the level from
    /// the preset. The preset must therefore hold the new level before this call. True means that
    /// the stats were recomputed.
    /// </summary>
    public bool UpdateActiveSkillStatsIfLevelChanges(int skillIndex, int skillLevel)
    {
        if (WasComputedAt(skillIndex, skillLevel))
            return false;

        UpdateActiveSkillOptionStats(skillIndex);
        return true;
    }

    /// <summary>
    /// The union brings in skills that have only a specialize option and no level options.
    /// </summary>
    public void UpdateAllActiveSkillOptionStats()
    {
        foreach (var skillIndex in m_ActiveSkillOptionData.Keys.Union(m_ActiveSkillOptionSpecializeDatas.Keys).Order())
            UpdateActiveSkillOptionStats(skillIndex);
    }

    /// <summary>
    /// Adds to what the collection already holds, so merging the same skill twice counts its
    /// options twice. A stat that is missing is created with the option's raw value.
    /// </summary>
    public void MergePassiveSkillOptionStatus(StatusCollection? statusCollection, int passiveSkillIndex, int passiveSkillLevel)
    {
        if (statusCollection is null)
            return;

        foreach (var option in OptionsUpTo(m_PassiveSkillOptionData, passiveSkillIndex, passiveSkillLevel))
        {
            if (option is null)
                continue;

            if (statusCollection[(StatusTypes)option.RefStatusIndex] is { } stat)
                stat.AddRoughValue(option.StatusValue);
            else
                statusCollection.Add(StatusObjectData.Create(option.RefStatusIndex, option.StatusValue));
        }
    }

    /// <summary>
    /// Slot arrays and stat collections stay in place and are only emptied. Dropping the computed
    /// levels makes WasComputedAt false, so the next request computes afresh.
    /// </summary>
    public void Clear()
    {
        foreach (var slots in m_ActiveSkillOptionData.Values.Concat(m_PassiveSkillOptionData.Values))
            slots.AsSpan().Clear();
        foreach (var stats in m_ActiveSkillOptionStats.Values)
            stats.ClearValues();
        m_ActiveSkillOptionSpecializeDatas.Clear();
        m_ActiveSkillOptionStatsUpdatedLevels.Clear();
        m_ActiveSkillOptionSpecializeStatsUpdatedDatas.Clear();
    }

    private static SkillOptionData? FindOption(int index) => SkillOptionDataTable.instance.GetSkillOptionData(index);

    /// <summary>
    /// Refuses a skill index below 1 and a level outside 1 to the slot count. With a maximum level
    /// of 5, level 5 goes to slot 4 and level 6 returns false. The array is made at the first
    /// accepted call.
    /// </summary>
    private static bool Register(
        Dictionary<int, SkillOptionData?[]> options, int skillIndex, int level, int? maxLevel, SkillOptionData? option)
    {
        var slotCount = maxLevel ?? DefaultSlotCount;
        if (skillIndex < 1 || level < 1 || level > slotCount)
            return false;

        if (!options.TryGetValue(skillIndex, out var slots))
            options[skillIndex] = slots = new SkillOptionData?[slotCount];
        slots[level - 1] = option;
        return true;
    }

    /// <summary>
    /// The clamp makes level 0 an empty span and a level beyond the array the whole of it. Levels
    /// without an option appear as null.
    /// </summary>
    private static ReadOnlySpan<SkillOptionData?> OptionsUpTo(Dictionary<int, SkillOptionData?[]> options, int skillIndex, int level) =>
        options.TryGetValue(skillIndex, out var slots) ? slots.AsSpan(0, Math.Clamp(level, 0, slots.Length)) : [];

    /// <summary>
    /// Uses Value_Base as a running total of raw values, with a missing stat created at 0 first.
    /// The caller has to convert the totals afterwards.
    /// </summary>
    private static void Collect(StatusCollection stats, SkillOptionData? option)
    {
        if (option is null)
            return;

        if (stats[(StatusTypes)option.RefStatusIndex] is not { } stat)
            stats.Add(stat = StatusObjectData.Create(option.RefStatusIndex, 0));
        stat.Value_Base += option.StatusValue;
    }

    private bool WasComputedAt(int skillIndex, int level) =>
        m_ActiveSkillOptionStatsUpdatedLevels.TryGetValue(skillIndex, out var computed) && computed == level;

    /// <summary>
    /// Read from the character's preset on each call. A skill that is not in the preset, or whose
    /// level row is unknown, counts as level 1.
    /// </summary>
    private int GetCurrentLevel(int skillIndex)
    {
        var preset = m_CharacterObjectData.Preset.SkillPreset;
        var learned = preset.enhanceActiveSkillArr ?? [];
        // The count can be smaller than the array, whose further entries are then not read; the
        // minimum also covers a missing array.
        for (var i = 0; i < Math.Min(preset.enhanceActiveSkillArrCount, learned.Length); i++)
        {
            if (learned[i].index == skillIndex)
                return Skills.GetSkillLevelData(learned[i].levelIndex) is { IsNotNull: true } row ? row.Level : 1;
        }
        return 1;
    }
}
