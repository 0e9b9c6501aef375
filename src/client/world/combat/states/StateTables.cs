/*
 * Holds the rows of the tables for server states, client buffs and airborne motion, and the few
 * calculations that rest on them. The state table reads itself at its first lookup, while the
 * other two stay empty until LoadPool is called. State rows split their slash-separated work
 * values on demand, and the meaning of each position depends on the work type. Buff rows are
 * turned into passive skill components by BuffData.Create.
 */
using Engine;

/// <summary>A buff, debuff or crowd control that the server puts on actors.</summary>
[Table("TBL_STATE")]
public sealed class StateData
{
    /// <summary>
    /// The default of the three effect columns.
    /// </summary>
    public const int NoEffect = -1;

    /// <summary>
    /// Filled at the first read of WorkValues; a later change of WorkValue would not show.
    /// </summary>
    private int[]? m_WorkValues;
    /// <summary>
    /// Kept after the first hit, so that the text is not split again for each blow.
    /// </summary>
    private float? m_AbsorbRatio;

    [CSVFieldInfo("state_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("icon", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("desc", Localize = true)] public string DescFormat { get; set; } = "";
    [CSVFieldInfo("desc_params")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("start_effect_1")] public int StartEffectIndex1 { get; set; } = NoEffect;
    [CSVFieldInfo("start_effect_2")] public int StartEffectIndex2 { get; set; } = NoEffect;
    [CSVFieldInfo("hold_effect")] public int HoldEffectIndex { get; set; } = NoEffect;
    [CSVFieldInfo("buff_type")] public E_STATE_BUFF_TYPE BuffType { get; set; }
    [CSVFieldInfo("badcondition_enforce")] public int BadConditionEnforce { get; set; }

    /// <summary>Below 1, every refresh plays the effects again.</summary>
    [CSVFieldInfo("release_action")] public int ReleaseAction { get; set; }
    [CSVFieldInfo("work_category")] public int WorkCategory { get; set; }
    [CSVFieldInfo("work_category_lv")] public int WorkCategoryLevel { get; set; }

    /// <summary>0: one state of the category at a time; 1: several.</summary>
    [CSVFieldInfo("work_category_duplicate_type")] public int WorkCategoryDuplicateType { get; set; }
    [CSVFieldInfo("work_class")] public int WorkClass { get; set; }
    [CSVFieldInfo("work_type")] public E_STATE_WORK WorkType { get; set; }
    /// <summary>
    /// Pieces are counted from 0. DAMAGE_REDUCE reads the kind at 1 and the ratio at 2,
    /// STATE_IMMUNE reads 1 to 4, SPECIAL_MOTION looks for a word at 1, and SPECIAL_SKILL takes
    /// pairs from 0 on.
    /// </summary>
    [CSVFieldInfo("work_value")] public string WorkValue { get; set; } = "";

    /// <summary>In seconds; below 1 it has no end.</summary>
    [CSVFieldInfo("work_time")] public int WorkTime { get; set; }

    public string Desc => StringUtil.StringFormat(DescFormat, DescriptionParams);
    /// <summary>
    /// Splits anew at each call, so code that runs often should use WorkValues where whole numbers
    /// will do.
    /// </summary>
    public string[] WorkValuesString => WorkValue.Split('/');
    /// <summary>
    /// The array is shared by all who use this row, so callers must not write to it.
    /// </summary>
    public int[] WorkValues => m_WorkValues ??= [.. WorkValuesString.Select(static piece => piece.ToInt32())];

    /// <summary>Whether it meets any one of the criteria that are not 0.</summary>
    public bool Matches(int category, int buffType, int index) =>
        category != 0 && WorkCategory == category || buffType != 0 && (int)BuffType == buffType || index != 0 && Index == index;

    /// <summary>0 where the row has too few values.</summary>
    public int GetWorkValue(int position) => position < WorkValues.Length ? WorkValues[position] : 0;

    /// <summary>What is left of a hit on the holder of this <see cref="E_STATE_WORK.DAMAGE_REDUCE"/> state.</summary>
    public float Absorb(float damage, float holderHPStat, bool hasAttacker = true)
    {
        // Read from the text and not from WorkValues, which holds whole numbers and could not
        // carry a ratio such as 0.25.
        var ratio = m_AbsorbRatio ??= WorkValuesString.ElementAtOrDefault(2).ToFloat();
        // Kind 1 absorbs a share of the holder's HP value, whatever the blow: "0/1/0.1" at 1000 HP
        // takes 100, so 250 becomes 150. Kind 2 absorbs a share of the blow, but only if there is
        // an attacker: "0/2/0.25" turns 200 into 150. Any other kind absorbs nothing.
        var absorbed = GetWorkValue(1) switch
        {
            1 => holderHPStat * ratio,
            2 when hasAttacker => damage * ratio,
            _ => 0,
        };
        // A shield stronger than the blow leaves 0; a negative result would heal the holder.
        return MathF.Max(damage - absorbed, 0);
    }
}

/// <summary>Loads itself at its first use.</summary>
[LoadedOnDemand]
public sealed class StateDataTable : Singleton<StateDataTable>, ITable
{
    private List<StateData> m_List = [];
    /// <summary>
    /// Null means not loaded yet. A table that was loaded but has no rows is not null and is not
    /// read again.
    /// </summary>
    private Dictionary<int, StateData>? m_Dictionary;

    /// <summary>
    /// Every lookup has to go through here and not through the field, or it could come before the
    /// loading.
    /// </summary>
    private Dictionary<int, StateData> Rows
    {
        get
        {
            if (m_Dictionary is null)
                LoadPool();
            return m_Dictionary!;
        }
    }

    /// <summary>
    /// Fills the list and the dictionary in one read, so that both hold the same table.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Dictionary);

    public StateData? GetItemFromPool(int index) => Rows.GetValueOrDefault(index);

    /// <summary>
    /// Asking Rows first is what loads the table; m_List alone would still be empty at the first
    /// call. The result is the table's own list, so callers must not change it.
    /// </summary>
    public List<StateData> GetItemsFromPool() => Rows.Count > 0 ? m_List : [];

    /// <summary>
    /// Both ends of the range count, and the row must exist. An index outside the range is refused
    /// without loading the table.
    /// </summary>
    public bool isItemBuff(int index) => index is >= 800000 and <= 899999 && Rows.ContainsKey(index);
}

/// <summary>
/// Compares work types by their number without boxing them. It has no state, so the one shared
/// instance serves all collections.
/// </summary>
public sealed class StateWorkTypeComparer : IEqualityComparer<E_STATE_WORK>
{
    public static readonly StateWorkTypeComparer Comparer = new();

    public bool Equals(E_STATE_WORK x, E_STATE_WORK y) => x == y;

    public int GetHashCode(E_STATE_WORK obj) => (int)obj;
}

/// <summary>A buff that the client runs itself, as a passive skill component.</summary>
[Table("TBL_BUFF")]
public sealed class BuffData
{
    /// <summary>
    /// The indices that have a component. Create and GetBuffType both switch on them and must be
    /// kept in step.
    /// </summary>
    private const int Attack = 10000, Defence = 20000, Critical = 30000, ImmuneToUsers = 40000, ImmuneToAll = 50000;

    [CSVFieldInfo("buff_index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>In seconds; 0 has no end.</summary>
    [CSVFieldInfo("activate_time")] public float ActiveTime { get; set; }
    [CSVFieldInfo("icon")] public string Icon { get; set; } = "";
    [CSVFieldInfo("effect")] public string Effect { get; set; } = "";
    [CSVFieldInfo("description", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("status_type_index1")] public int StatusTypeIndex1 { get; set; }
    [CSVFieldInfo("status_value1")] public float StatusValue1 { get; set; }
    [CSVFieldInfo("status_type_index2")] public int StatusTypeIndex2 { get; set; }
    [CSVFieldInfo("status_value2")] public float StatusValue2 { get; set; }
    [CSVFieldInfo("status_type_index3")] public int StatusTypeIndex3 { get; set; }
    [CSVFieldInfo("status_value3")] public float StatusValue3 { get; set; }

    /// <summary>
    /// An index without a row gives null, through the check in the other overload.
    /// </summary>
    public static PassiveSkillComponentBase? Create(int buffIndex, LivingObject actor) =>
        Create(BuffDataTable.instance.Get(buffIndex), actor);

    /// <summary>Null for any but the five buffs that have a component.</summary>
    public static PassiveSkillComponentBase? Create(BuffData? row, LivingObject actor)
    {
        if (row is null)
            return null;

        // Infinity lets the component treat a buff without an end like any other duration;
        // negative times count as endless too.
        var time = row.ActiveTime > 0 ? row.ActiveTime : float.PositiveInfinity;
        // The table holds percent: 25 becomes 0.25. Only the three ratio components use it, while
        // the immunity ones get the whole row.
        var ratio = row.StatusValue1 * 0.01f;
        return row.Index switch
        {
            Attack => new PassiveSkillComponentAttackRatio(actor, time, ratio),
            Defence => new PassiveSkillComponentDefenseRatio(actor, time, ratio),
            Critical => new PassiveSkillComponentCriticaleRatio(actor, time, ratio),
            ImmuneToUsers => new PassiveSkillComponentImmunity(actor, time, row, UserTypes.User, UserTypes.NonUser),
            ImmuneToAll => new PassiveSkillComponentImmunity(actor, time, row, UserTypes.All, UserTypes.All),
            _ => null,
        };
    }

    /// <summary>
    /// Both immunity buffs give the same type, so the type alone does not tell which of the two is
    /// running.
    /// </summary>
    public static Type? GetBuffType(int index) => index switch
    {
        Attack => typeof(PassiveSkillComponentAttackRatio),
        Defence => typeof(PassiveSkillComponentDefenseRatio),
        Critical => typeof(PassiveSkillComponentCriticaleRatio),
        ImmuneToUsers or ImmuneToAll => typeof(PassiveSkillComponentImmunity),
        _ => null,
    };
}

public sealed class BuffDataTable : Singleton<BuffDataTable>, ITable
{
    /// <summary>
    /// Empty until LoadPool has run, so an earlier Get returns null for each index, just as for an
    /// unknown one.
    /// </summary>
    private Dictionary<int, BuffData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public BuffData? Get(int index) => m_Dictionary.GetValueOrDefault(index);
}

/// <summary>How an actor flies when it is launched from the ground, and when it is hit again in the air.</summary>
[Table("TBL_AIRBORNE")]
public sealed class AirborneData
{
    /// <summary>
    /// A key into the table, not a row; whether the row is there shows only in the lookup.
    /// </summary>
    public const int DefaultIndex = 10000;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("knockback_tween")] public Ease KnockbackEase { get; set; }
    [CSVFieldInfo("ground_up_ease")] public Ease GroundUpEase { get; set; }
    [CSVFieldInfo("ground_up_duration")] public float GroundUpDuration { get; set; }
    [CSVFieldInfo("ground_down_ease")] public Ease GroundDownEase { get; set; }
    [CSVFieldInfo("ground_down_duration")] public float GroundDownDuration { get; set; }
    [CSVFieldInfo("air_up_ease")] public Ease AirUpEase { get; set; }
    [CSVFieldInfo("air_up_duration")] public float AirUpDuration { get; set; }
    [CSVFieldInfo("air_down_ease")] public Ease AirDownEase { get; set; }
    [CSVFieldInfo("air_down_duration")] public float AirDownDuration { get; set; }
    [CSVFieldInfo("air_knockback_distance")] public float AirKnockbackDistance { get; set; }
    [CSVFieldInfo("air_height_from")] public float AirHeightFrom { get; set; }
    [CSVFieldInfo("air_height_to")] public float AirHeightTo { get; set; }
}

public sealed class AirborneDataTable : Singleton<AirborneDataTable>, ITable
{
    /// <summary>
    /// Starts empty and does not load itself, so LoadPool must come before the first lookup.
    /// </summary>
    private Dictionary<int, AirborneData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// Null for an unknown index; it does not fall back to DefaultIndex, so that is left to the
    /// caller.
    /// </summary>
    public AirborneData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);
}
