/*
 * Keeps the effect rows in memory and answers lookups by name or number. EffectDataTable files
 * each EffectData row under both its name and its index, while EffectExpressionDataTable keeps
 * expressions by index and hangs their EffectAttachData rows on them. Either LoadPool or
 * LoadPoolCSV has to run before the lookups find anything. Each load replaces what an earlier one
 * left, so the two sources are never mixed.
 */
using System.Numerics;
using Engine;

/// <summary>Effects that code asks for by name.</summary>
public static class EffectIndex
{
    public const string EFFECT_MONSTER_CREATE = "FX_Mon_create";
    public const string EFFECT_COIN = "FX_Coin";
    public const string EFFECT_BLOOD = "FX_Blood";
    public const string EFFECT_DASH = "FX_Dash_01";
}

/// <summary>
/// One effect. Name and Index must both be unique over the table, because EffectDataTable.Fill uses
/// each of them as a dictionary key.
/// </summary>
[Table("TBL_EFFECT")]
public sealed class EffectData
{
    [CSVFieldInfo("effect_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", IsUniqueKey = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_prefab")] public string PrefabFile { get; set; } = "";

    /// <summary>One of <see cref="EffectDisplayLevels"/>.</summary>
    [CSVFieldInfo("config_level")] public int ConfigLevel { get; set; }

    public string AssetPath => "Effect/" + PrefabFile;
}

public sealed class EffectDataTable : Singleton<EffectDataTable>, ITable
{
    /// <summary>
    /// Both dictionaries hold the same row objects, so they have to be filled and cleared together.
    /// </summary>
    private readonly Dictionary<string, EffectData> m_effectDataDicByName = [];
    private readonly Dictionary<int, EffectData> m_effectDataDicByIndex = [];

    /// <summary>
    /// This is the live dictionary and not a copy. Callers should only read it, since a change here
    /// would not reach the lookup by index.
    /// </summary>
    public Dictionary<string, EffectData> EffectDataDicByName => m_effectDataDicByName;

    /// <summary>
    /// The check comes first because a dictionary lookup throws on a null key. An unknown name
    /// gives null without a warning.
    /// </summary>
    public EffectData? GetByName(string? name) => string.IsNullOrEmpty(name) ? null : m_effectDataDicByName.GetValueOrDefault(name);

    public EffectData? GetByIndex(int index) => m_effectDataDicByIndex.GetValueOrDefault(index);

    public void LoadPool() => Fill(TableHelper.ReadBinary<EffectData>());

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() => Fill(TableHelper.ReadCSV<EffectData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<EffectData>()));

    public void ClearList()
    {
        m_effectDataDicByName.Clear();
        m_effectDataDicByIndex.Clear();
    }

    public void Fill(List<EffectData> rows)
    {
        // Add throws on a key that is already there, so a second load would fail on its first
        // repeated row without this.
        ClearList();
        foreach (var row in rows)
        {
            // A duplicate name or index within the rows throws here, and the rows before it stay
            // loaded.
            m_effectDataDicByName.Add(row.Name, row);
            m_effectDataDicByIndex.Add(row.Index, row);
        }
    }
}

/// <summary>Several attached effects under one key: what a state, a piece of gear or a sprint shows.</summary>
[Table("TBL_EFFECT_EXPRESSION")]
public sealed class EffectExpressionData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("Name")] public string Name { get; set; } = "";

    /// <summary>
    /// Not read from a column: EffectExpressionDataTable.Group fills it, in ascending Order.
    /// </summary>
    public List<EffectAttachData> EffectAttachDatas { get; } = [];
}

[Table("TBL_EFFECT_ATTACH")]
public sealed class EffectAttachData
{
    /// <summary>
    /// The Index of the EffectExpressionData that this row belongs to.
    /// </summary>
    [CSVFieldInfo("ParentIndex")] public int ParentIndex { get; set; }
    [CSVFieldInfo("Order")] public int Order { get; set; }
    [CSVFieldInfo("EffectAssetName")] public string EffectAssetName { get; set; } = "";
    [CSVFieldInfo("Offset")] public Vector3 Offset { get; set; }
    [CSVFieldInfo("Scale")] public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Euler angles in degrees.</summary>
    [CSVFieldInfo("Rotation")] public Vector3 Rotation { get; set; }
    [CSVFieldInfo("RaiseType")] public EffectRaiseTypes RaiseType { get; set; }
    [CSVFieldInfo("PlayerType")] public EffectPlayerTypes PlayerType { get; set; }
    [CSVFieldInfo("AttachType", SpecialDataType = SpecialDataTypes.ENUM_SAVE_TO_STRING)] public EffectAttachTypes AttachType { get; set; }
    [CSVFieldInfo("LinkType", SpecialDataType = SpecialDataTypes.ENUM_SAVE_TO_STRING)] public EffectLinkTypes LinkType { get; set; }

    /// <summary>Moves it forward by half the actor's collider radius.</summary>
    [CSVFieldInfo("UseRadius")] public bool UseRadius { get; set; }
    [CSVFieldInfo("LinkAnimationSpeed")] public bool LinkAnimationSpeed { get; set; }
    [CSVFieldInfo("CreateDelay")] public float CreateDelay { get; set; }

    /// <summary>0 takes the effect's own length.</summary>
    [CSVFieldInfo("DestroyTime")] public float DestroyTime { get; set; }
}

public sealed class EffectExpressionDataTable : Singleton<EffectExpressionDataTable>, ITable
{
    /// <summary>
    /// Not readonly, because each load puts a new dictionary in its place.
    /// </summary>
    private Dictionary<int, EffectExpressionData> m_Items = [];

    /// <summary>Null for 0 and below, which stand for no effect.</summary>
    public EffectExpressionData? Get(int index)
    {
        // Returns before the lookup, so that a deliberate "no effect" is not reported as missing
        // content. Only an unknown positive index is.
        if (index <= 0)
            return null;

        var found = m_Items.GetValueOrDefault(index);
        if (found is null)
            MissingContent.Warn($"effect expression {index}");
        return found;
    }

    public void LoadPool()
    {
        // The expressions must be read before Group runs, as it looks up the parent of each attach
        // row among them.
        TableHelper.ReadBinary(out m_Items);
        Group(TableHelper.ReadBinary<EffectAttachData>());
    }

    /// <summary>Reads the copies that ship with the client, for the prologue.</summary>
    public void LoadPoolCSV()
    {
        const string Folder = SystemDefine.UI_PREPLAY_TABLE_PATH;
        m_Items = TableHelper.ReadCSV<int, EffectExpressionData>(Folder, TableHelper.GetTableName<EffectExpressionData>());
        Group(TableHelper.ReadCSV<EffectAttachData>(Folder, TableHelper.GetTableName<EffectAttachData>()));
    }

    /// <summary>
    /// The attach rows go too, since they are held only in the lists of the expressions.
    /// </summary>
    public void ClearList() => m_Items.Clear();

    private void Group(List<EffectAttachData> rows)
    {
        // One sort over all rows is enough to order each parent's list: rows of one parent with
        // Order 2, 0, 1 are added as 0, 1, 2. Equal orders keep their order in the table, as
        // OrderBy is stable. A row whose parent is unknown is dropped silently.
        foreach (var row in rows.OrderBy(static row => row.Order))
            m_Items.GetValueOrDefault(row.ParentIndex)?.EffectAttachDatas.Add(row);
    }
}
