/*
 * Describes an item by a value handle and picks the colour of its name from its grade and subtype.
 */
using Engine;

/// <summary>The kinds of items.</summary>
public partial class ItemDataBlock
{
    public readonly record struct Handle(
        int Index, string ItemName, string IconName, int grade, E_ITEM_TYPE Type, E_ITEM_SUB_TYPE SubType = E_ITEM_SUB_TYPE.NONE, int price = 0,
        int refUsingCharacterClassIndex = 0)
    {
        /// <summary>
        /// Index 0 marks no item, so a default handle is null.
        /// </summary>
        public bool IsNull => Index == 0;
    }
}

public partial class ItemDataTable : Singleton<ItemDataTable>, ITable
{
    private static readonly Color Ethos = Color.FromRgb(0x8393FF);
    private static readonly Color Normal = Color.FromRgb(0xDCDCA0);
    /// <summary>
    /// Indexed by grade, 0 to 7; Normal must be declared above it, as static fields are set in
    /// textual order.
    /// </summary>
    private static readonly Color[] Grades =
        [Normal, Normal, Color.FromRgb(0x78F050), Color.FromRgb(0x508CFF), Color.FromRgb(0xE646E6), Color.FromRgb(0xFADC0A),
            Color.FromRgb(0xFF3214), Color.FromRgb(0xFF3214)];

    public void LoadPool() { }

    /// <summary>A null handle for an unknown item.</summary>
    public ItemDataBlock.Handle GetItemFromPool(uint itemIndex) => default;

    /// <summary>The colour of an item's name.</summary>
    public static Color GetGradeColor(int grade, E_ITEM_SUB_TYPE subType)
    {
        if (subType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON)
            return Ethos;
        // The cast turns a negative grade into a huge number, so one test covers both ends: -1 and
        // 8 give Normal, 2 gives the third colour.
        return (uint)grade < (uint)Grades.Length ? Grades[grade] : Normal;
    }
}
