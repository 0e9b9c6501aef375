/// <summary>How much of an item a slot shows.</summary>
public enum ITEMSLOT_VIEW_TYPE
{
    SMALL = 0,
    SIMPLE = 1,
    FULL = 2,
}

/// <summary>The kind of place in which a slot stands.</summary>
public enum ITEMSLOT_HOLDER_TYPE
{
    EQUIP = 0,
    INVEN = 1,
    POPUP = 2,
    SELECTED_MATERIAL = 3,
    DEVELOPMENT = 4,
    REWARD = 5,
    RUNE_INVEN = 6,
    PICTORIALBOOK = 7,
    GACHA = 8,
    INGREDIENT = 9,
    ONLY_ICON = 10,
    OVER_LEVEL_REWARD = 11,
    SHOP = 12,
    MoonstoneInven = 13,
    MoonstonePopup = 14,
    MoonstoneReward = 15,
}

/// <summary>The template of an item slot.</summary>
[Table("TBL_ITEMSLOT_PRESET")]
public sealed class ItemSlotPresetData
{
    [CSVFieldInfo("view_type")] public ITEMSLOT_VIEW_TYPE ViewType { get; set; }
    [CSVFieldInfo("holder_type")] public ITEMSLOT_HOLDER_TYPE HolderType { get; set; }
    [CSVFieldInfo("perfab")] public string Prefab { get; set; } = "";
}

public sealed class ItemSlotPresetDataTable : Singleton<ItemSlotPresetDataTable>, ITable
{
    /// <summary>
    /// Null until loaded, which GetData takes as the sign to load at the first request.
    /// </summary>
    private Dictionary<int, ItemSlotPresetData>? m_Dictionary;

    /// <summary>
    /// ToDictionary throws if two rows share the same pair of view and holder type.
    /// </summary>
    public void LoadPool() => m_Dictionary = TableHelper.ReadBinary<ItemSlotPresetData>().ToDictionary(row => MakeKey(row.ViewType, row.HolderType));

    /// <summary>
    /// Gives null for a pair without a row, so callers have to handle a missing template.
    /// </summary>
    public ItemSlotPresetData? GetData(ITEMSLOT_VIEW_TYPE viewType, ITEMSLOT_HOLDER_TYPE holderType)
    {
        if (m_Dictionary is null)
            LoadPool();
        return m_Dictionary!.GetValueOrDefault(MakeKey(viewType, holderType));
    }

    /// <summary>
    /// Shared by loading and lookup so that both build the same key. The casts keep the low 16
    /// bits, so enum values must stay within -32768 to 32767 or two pairs could collide.
    /// </summary>
    private static int MakeKey(ITEMSLOT_VIEW_TYPE viewType, ITEMSLOT_HOLDER_TYPE holderType) => new Int32KeyMaker().MakeKey((short)viewType, (short)holderType);
}
