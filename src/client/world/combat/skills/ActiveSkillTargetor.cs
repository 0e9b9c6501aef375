/*
 * Turns a short text rule into a search for one target. The constructor splits the text at slashes
 * and hands each part to the parser at the same position; IsValidTargetor records whether all of
 * it could be read. FindTarget then gathers actors around a centre, keeps those of the right side
 * that are not immune and pass the filter by state or health, and lets the utility controller pick
 * one. TargetorDataTable holds rows with the same text format and loads them on first use.
 */
using System.Numerics;
using Engine;

[Table("TBL_TARGETOR")]
public sealed class TargetorData
{
    [CSVFieldInfo("targetor_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("active_target_type")] public E_TARGETOR ActiveTargetType { get; set; }

    /// <summary>centre,included / radius,cosine / category,buff type,state / comparison,percent of health</summary>
    [CSVFieldInfo("active_target_value")] public string ActiveTargetValue { get; set; } = "";
}

public sealed class TargetorDataTable : Singleton<TargetorDataTable>, ITable
{
    /// <summary>
    /// Null means not loaded: the next lookup then reads the binary table, also after ClearList.
    /// </summary>
    private Dictionary<int, TargetorData>? m_Dictionary;

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public void LoadPoolCSV() =>
        m_Dictionary = TableHelper.ReadCSV<int, TargetorData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<TargetorData>());

    public void ClearList() => m_Dictionary = null;

    public TargetorData? GetItemFromPool(int index)
    {
        if (m_Dictionary is null)
            LoadPool();
        return m_Dictionary!.GetValueOrDefault(index);
    }
}

/// <summary>The rule by which a skill picks the one actor that it is aimed at, such as a wounded ally within eight metres.</summary>
public sealed class ActiveSkillTargetor
{
    /// <summary>
    /// Empty parts are dropped before they are counted, so a part cannot be left blank: in "a//b"
    /// the second parser gets b.
    /// </summary>
    private const StringSplitOptions Trimmed = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    /// <summary>
    /// The order is the text format: the first part goes to the first parser, and so on.
    /// </summary>
    private static readonly Action<ActiveSkillTargetor, string>[] m_infoParser =
        [ParseCenterInfo, ParseAreaInfo, ParseStateInfo, ParseHPInfo];

    /// <summary>
    /// Scratch list for FindTarget, reused to save allocations and empty between calls. Two
    /// searches on one instance must not overlap.
    /// </summary>
    private readonly List<LivingObject> m_tempTargets = [];

    public ActiveSkillTargetor(E_TARGETOR type, string? param, SerializableMultiArray<int>.Collection activeStateIndices)
        : this(type, GameAppPrePlay.IsPrePlay ? null : param)
    {
        // In pre-play the null text leaves the rule invalid and no state table is read. Otherwise
        // an index without a state may leave a null here, which IsImmuneBy skips.
        if (!GameAppPrePlay.IsPrePlay)
            Data = [.. activeStateIndices.Select(static index => StateDataTable.instance.GetItemFromPool(index))];
    }

    /// <summary>The rule alone, without its states: it needs no table.</summary>
    public ActiveSkillTargetor(E_TARGETOR type, string? param)
    {
        // Without text the rule stays invalid, and FindTarget returns null.
        if (string.IsNullOrEmpty(param))
            return;

        TargetType = type;
        IsValidTargetor = TryParse(param.Split('/', Trimmed));
    }

    public E_TARGETOR TargetType { get; set; }
    public E_TARGETOR_CENTER Center { get; set; }
    public bool CenterInclude { get; set; }

    /// <summary>At 0 only the centre itself is tested.</summary>
    public float Radius { get; set; }

    /// <summary>The cosine of the cone's half angle; at 0 there is no cone.</summary>
    public float Angle { get; set; }
    /// <summary>
    /// One of these three above 0 is enough to switch the filter from health to state.
    /// </summary>
    public int StateCategory { get; set; }
    public int StateBuffType { get; set; }
    public int StateIndex { get; set; }
    public E_TARGETOR_COMPARE_EXPRESS HpType { get; set; }
    public int HpPercent { get; set; }
    public bool IsValidTargetor { get; set; }

    /// <summary>The states that the skill applies.</summary>
    public StateData?[] Data { get; set; } = [];

    public static void ParseCenterInfo(ActiveSkillTargetor targetor, string param)
    {
        // Text that is no member of the enum throws here; TryParse turns that into an invalid
        // rule, while a direct caller gets the exception.
        var fields = Fields(param, 2);
        (targetor.Center, targetor.CenterInclude) = (Enum.Parse<E_TARGETOR_CENTER>(fields[0]), fields[1].ToBool());
    }

    public static void ParseAreaInfo(ActiveSkillTargetor targetor, string param)
    {
        // "8,0.5" searches 8 units far in a cone of 60 degrees to each side, as cos 60° is 0.5;
        // "8,0" takes the whole sphere.
        var fields = Fields(param, 2);
        (targetor.Radius, targetor.Angle) = (fields[0].ToFloat(), fields[1].ToFloat());
    }

    public static void ParseStateInfo(ActiveSkillTargetor targetor, string param)
    {
        var fields = Fields(param, 3);
        (targetor.StateCategory, targetor.StateBuffType, targetor.StateIndex) =
            (fields[0].ToInt32(), fields[1].ToInt32(), fields[2].ToInt32());
    }

    public static void ParseHPInfo(ActiveSkillTargetor targetor, string param)
    {
        var fields = Fields(param, 2);
        (targetor.HpType, targetor.HpPercent) = (Enum.Parse<E_TARGETOR_COMPARE_EXPRESS>(fields[0]), fields[1].ToInt32());
    }

    public static bool IsImmuneBy(LivingObject? actor, StateData?[] data)
    {
        // An absent actor counts as immune, so it is refused as a target.
        if (!actor.Exists())
            return true;

        // Immunity to a single one of the states is enough to refuse the actor. With no states, an
        // existing actor is never immune.
        foreach (var state in data)
        {
            if (state is not null &&
                actor.Controllers.StateController?.IsImmuneBy(state.WorkCategory, (int)state.BuffType, state.Index, state.WorkClass) == true)
                return true;
        }
        return false;
    }

    public bool CheckValidTargetType(LivingObject userActor, LivingObject? targetActor) =>
        targetActor.Exists() && UtilCode.IsValidTargetType(TargetType, userActor, targetActor);

    /// <param name="targetActor">The user's current target.</param>
    public LivingObject? FindTarget(LivingObject userActor, LivingObject? targetActor)
    {
        var center = Center switch
        {
            E_TARGETOR_CENTER.TARGET_CENTER_USER => userActor,
            E_TARGETOR_CENTER.TARGET_CENTER_ACTIVATOR => targetActor,
            _ => null,
        };
        if (!IsValidTargetor || !center.Exists())
            return null;
        // Side and immunity alone decide here; CenterInclude and the filter by state or health are
        // not consulted.
        if (Radius == 0)
            return Accepts(userActor, center) ? center : null;

        var search = center.Controllers.LivingObjectUtilityController;
        var (position, all, layers) =
            (center.Owner.Position, LivingObjectUtilityController.FindTargetOption.All, SceneManager.instance.LayerMasks.LivingObject);
        var candidates = Angle > 0
            ? search.FindLivingObjectsInSphere_Basic(position, Radius, Angle, all, layers)
            : search.FindLivingObjectsInSphere_Basic(position, Radius, all, DecisionTargetTypes.All, layers);
        if (candidates is null)
            return null;

        foreach (var candidate in candidates)
        {
            // The centre is left out unless the rule includes it, so a heal around its user can be
            // kept to others.
            if ((CenterInclude || candidate != center) && Accepts(userActor, candidate) && PassesFilter(candidate))
                m_tempTargets.Add(candidate);
        }
        var pick = search.FindLowAngle(m_tempTargets);
        // Emptied only after the pick, so that the next search starts afresh and no actors are
        // held. The list that the search returned is emptied too and must not be read afterwards.
        m_tempTargets.Clear();
        candidates.Clear();
        return pick;
    }

    /// <summary>
    /// Too few fields throw, and extra ones are ignored: for a count of 2, "8,0.5,3" is read as 8
    /// and 0.5.
    /// </summary>
    private static string[] Fields(string part, int count) => part.Split(',', Trimmed) is var fields && fields.Length >= count
        ? fields
        : throw new FormatException($"\"{part}\" needs {count} fields");

    private bool TryParse(string[] parts)
    {
        try
        {
            // Zip stops at the shorter side, so later parts may be left off: two parts set centre
            // and area, and the rest keeps its defaults.
            foreach (var (parse, part) in m_infoParser.Zip(parts))
                parse(this, part);
            // A fifth part has no parser and makes the rule invalid. What was parsed before a
            // failure stays set, so IsValidTargetor must be checked before the other values are
            // used.
            return parts.Length <= m_infoParser.Length;
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
        {
            return false;
        }
    }

    /// <summary>
    /// The side is judged from the user, even when the search is centred on another actor.
    /// </summary>
    private bool Accepts(LivingObject user, LivingObject candidate) =>
        CheckValidTargetType(user, candidate) && !IsImmuneBy(candidate, Data);

    /// <summary>A filter by state replaces the one by health.</summary>
    private bool PassesFilter(LivingObject candidate) => StateCategory > 0 || StateBuffType > 0 || StateIndex > 0
        ? candidate.Controllers.StateController?.Contains(StateCategory, StateBuffType, StateIndex) == true
        : UtilCode.CheckHpTargetType(HpType, HpPercent, candidate.LivingData.Health.Value, candidate.LivingData.MaxHealth.Value);
}
