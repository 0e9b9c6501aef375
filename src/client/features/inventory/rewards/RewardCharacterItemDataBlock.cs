/*
 * Finds which item a character gets from rows that hold one item for each class. Build sorts the
 * rows by index into parallel arrays, so one offset reads the same row in each column, and a
 * Handle is such an offset with its block. A lookup by index is a binary search; a lookup by item
 * turns the character's class line-up into a column and scans it row by row. What is not found
 * comes back as the default handle, so test IsNull before reading a value.
 */
using Engine;

/// <summary>Items by class, sorted by their index.</summary>
public sealed class RewardCharacterItemDataBlock : DataBlockBase<RewardCharacterItemData>
{
    public const string ASSET_NAME = nameof(RewardCharacterItemDataBlock);

    /// <summary>The two classes that the first base class awakens to; those of the others follow by number.</summary>
    private const int FirstBranch = 1002101, SecondBranch = 1002201;
    private const int ColumnsPerLine = 3;

    /// <summary>
    /// The position is the line number, from which both the branch classes and the column are
    /// computed, so the order must match that of ItemIndexTypes. The first number breaks the
    /// sequence, so the line has to be looked up.
    /// </summary>
    private static readonly int[] BaseClasses = [1000110, 1000002, 1000003, 1000004, 1000005, 1000006];

    /// <summary>
    /// ColumnOf computes these values, and GetItemIndex takes one off to pick an argument. Moving a
    /// name means moving its column there too.
    /// </summary>
    public enum ItemIndexTypes : byte
    {
        None,
        Warrior, Warlord, Berserker,
        Archer, Oracle, Huntress,
        Mage, Wizard, Witch,
        Guardian, Saviour, Protector,
        Titan, Sentinel, Beast,
        Blader, Tempest, Assassin,
    }

    public int[] Index = [];
    public int[] Warrior = [];
    public int[] Warlord = [];
    public int[] Berserker = [];
    public int[] Archer = [];
    public int[] Oracle = [];
    public int[] Huntress = [];
    public int[] Mage = [];
    public int[] Wizard = [];
    public int[] Witch = [];
    public int[] Guardian = [];
    public int[] Saviour = [];
    public int[] Protector = [];
    public int[] Titan = [];
    public int[] Sentinel = [];
    public int[] Beast = [];
    public int[] Blader = [];
    public int[] Tempest = [];
    public int[] Assassin = [];

    public static RewardCharacterItemDataBlock? Load() => LoadBlock<RewardCharacterItemDataBlock>();

    public static ItemIndexTypes GetItemIndexTypeByCharacterIndex(int characterIndex) => ColumnOf(CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex));

    /// <param name="lineUp">The class and those that it was awakened from, the base class first.</param>
    public static ItemIndexTypes ColumnOf(IReadOnlyList<int> lineUp)
    {
        // The count is tested first because an empty line-up has no base class to read. An unknown
        // base class gives -1 and so None as well.
        if (lineUp.Count == 0 || BaseClasses.IndexOf(lineUp[0]) is not (>= 0 and var line))
            return ItemIndexTypes.None;
        var branch = lineUp.Contains(FirstBranch + line) ? 1 : lineUp.Contains(SecondBranch + line) ? 2 : 0;
        // With 1000003 as base class the line is 2. If 1002103 is in the line-up the branch is 1,
        // and 1 + 2 * 3 + 1 = 8 is Wizard; with neither branch it is 7, Mage.
        return (ItemIndexTypes)(1 + line * ColumnsPerLine + branch);
    }

    public override void Build(List<RewardCharacterItemData> rows) => FillColumns([.. rows.OrderBy(row => row.Index)]);

    public int GetHandleCount() => Index.Length;

    public Handle GetOffsetHandle(int offsetIndex) => offsetIndex >= 0 && offsetIndex < Index.Length ? new(offsetIndex, this) : default;

    /// <summary>
    /// The default handle has offset 0, which is also that of a real row, so only IsNull tells them
    /// apart.
    /// </summary>
    public int GetOffsetIndex(Handle handle) => handle.IsNull ? -1 : handle.Offset;

    /// <summary>
    /// The search needs the order that Build made. For a missing index it returns a negative
    /// number, which GetOffsetHandle turns into the default handle.
    /// </summary>
    public Handle FindByIndex(int index) => GetOffsetHandle(System.Array.BinarySearch(Index, index));

    public Handle FindByCharacterAndItemIndex(int characterIndex, int itemIndex) => GetItemIndexTypeByCharacterIndex(characterIndex) is not ItemIndexTypes.None and var column
        ? Enumerable.Range(0, Index.Length).Select(GetOffsetHandle).FirstOrDefault(row => row.GetItemIndex(column) == itemIndex)
        : default;

    /// <summary>One row. The default value stands for none.</summary>
    public struct Handle(int offset, RewardCharacterItemDataBlock? block)
    {
        public readonly int Offset => offset;
        public readonly bool IsNull => !block.Exists();
        public readonly bool IsNotNull => block.Exists();
        public readonly int Index => block!.Index[offset];
        public readonly int Warrior => block!.Warrior[offset];
        public readonly int Warlord => block!.Warlord[offset];
        public readonly int Berserker => block!.Berserker[offset];
        public readonly int Archer => block!.Archer[offset];
        public readonly int Oracle => block!.Oracle[offset];
        public readonly int Huntress => block!.Huntress[offset];
        public readonly int Mage => block!.Mage[offset];
        public readonly int Wizard => block!.Wizard[offset];
        public readonly int Witch => block!.Witch[offset];
        public readonly int Guardian => block!.Guardian[offset];
        public readonly int Saviour => block!.Saviour[offset];
        public readonly int Protector => block!.Protector[offset];
        public readonly int Titan => block!.Titan[offset];
        public readonly int Sentinel => block!.Sentinel[offset];
        public readonly int Beast => block!.Beast[offset];
        public readonly int Blader => block!.Blader[offset];
        public readonly int Tempest => block!.Tempest[offset];
        public readonly int Assassin => block!.Assassin[offset];

        /// <summary>-1 for a class without a column.</summary>
        public readonly int GetItemIndex(int characterIndex) => GetItemIndex(GetItemIndexTypeByCharacterIndex(characterIndex));

        /// <summary>
        /// The eighteen columns are all read at this offset before one is picked, so each must be
        /// as long as Index.
        /// </summary>
        public readonly int GetItemIndex(ItemIndexTypes type) => type is ItemIndexTypes.None or > ItemIndexTypes.Assassin ? -1 : NumberedColumns.Pick((int)type - 1,
            Warrior, Warlord, Berserker, Archer, Oracle, Huntress, Mage, Wizard, Witch,
            Guardian, Saviour, Protector, Titan, Sentinel, Beast, Blader, Tempest, Assassin);

        public void Clear() => this = default;
    }
}
