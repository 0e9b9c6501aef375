/*
 * Answers questions about one item through a small struct that pairs a row offset with its block,
 * so a copy costs little and shares the block's data. The tests of kind combine the row's type and
 * subtype; the static ones take both as arguments, and their instance counterparts pass their own.
 * Several tests compare or subtract E_ITEM_SUB_TYPE values, so they rest on the order of that
 * enum. The same struct is a cursor: start with BeginIteration, then read a row only after
 * MoveNextIteration has returned true.
 */
using Engine;
using static E_ITEM_SUB_TYPE;

public sealed partial class ItemDataBlock
{
    /// <summary>One item's definition. The default value stands for none.</summary>
    public partial struct Handle(int offset, ItemDataBlock? dataBlock)
    {
        public const int OptionCount = 6;
        public const int ref_option_random_index_count = 6;
        public const int max_socket_count = 5;

        /// <summary>
        /// Divides a stone's distance from the first of its family into attributes. A stone 4
        /// places after ATTRIBUTE_STONE_WEAPON_BEAST_S gives 1 + 4 / 3 = 2, and the distances 0 to
        /// 2 give 1. The enum and this number have to change together.
        /// </summary>
        private const int AttributeStoneSizes = 3;

        private int m_Offset = offset;
        private ItemDataBlock? m_DataBlock = dataBlock;

        /// <summary>
        /// Only the block is tested, not the offset, so a handle from BeginIteration on a loaded
        /// block is not null although it has no row yet.
        /// </summary>
        public readonly bool IsNull => !m_DataBlock.Exists();
        public readonly bool IsNotNull => m_DataBlock.Exists();

        public readonly bool IsColorDyeItem => Type == E_ITEM_TYPE.USE && SubType == USE_COLOR_DYE;
        public readonly bool IsQuestScroll => Type == E_ITEM_TYPE.USE && SubType == QUEST_CREATE;
        public readonly bool IsChangeNameItem => Type == E_ITEM_TYPE.USE && SubType is USE_ITEM_CHAR_NICK_CHANGE or USE_ITEM_GUILD_NAME_CHANGE;
        public readonly bool CanOverLevelExpand => ItemDataTable.IsOverLevelExtend(SubType);

        /// <summary>
        /// One range covers both families, so the weapon and accessory stones must stay together in
        /// the enum, with no other subtype between them.
        /// </summary>
        public readonly bool IsAttribuateStone =>
            Type == E_ITEM_TYPE.MATERIAL && SubType is >= ATTRIBUTE_STONE_WEAPON_BEAST_S and <= ATTRIBUTE_STONE_ACCESSORY_DRAGON_L;

        /// <summary>
        /// The guard is needed because AttributeOf only does arithmetic and would turn an unrelated
        /// subtype into a meaningless attribute.
        /// </summary>
        public readonly E_ATTRIBUTE_OPTION_TYPE StoneAttribute => IsAttribuateStone ? AttributeOf(SubType) : E_ATTRIBUTE_OPTION_TYPE.NONE;

        public readonly E_CHARACTER_SOUL_SPHERE_SLOT GetSoulShpereTypeBySubType =>
            SubType == SOUL_EQUIP_TOP ? E_CHARACTER_SOUL_SPHERE_SLOT.TOP : E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON;

        /// <summary>
        /// The six indices are joined by a bitwise or, which is 0 only if all six are 0, so one
        /// filled column is enough.
        /// </summary>
        public readonly bool IsRandomOptionChangeable => Type == E_ITEM_TYPE.EQUIP && eExpireItemType == E_ITEM_EXPIRE_TIME_TYPE.NONE
            && (ref_option_random_index_1 | ref_option_random_index_2 | ref_option_random_index_3
                | ref_option_random_index_4 | ref_option_random_index_5 | ref_option_random_index_6) != 0;

        /// <summary>Empty sockets may lie between those that count.</summary>
        public readonly int SoulStoneSocketCount
        {
            get
            {
                var count = 0;
                for (var i = 0; i < max_socket_count; i++)
                    count += SoulStoneSocketType(i) != NONE ? 1 : 0;
                return count;
            }
        }

        /// <summary>Stands before the first row; <see cref="MoveNextIteration"/> visits them all.</summary>
        public static Handle BeginIteration(ItemDataBlock? block) => new(-1, block);

        /// <summary>It is used from the bag. So is the immunity potion, which has no button on the play screen.</summary>
        public static bool IsOpenable(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) =>
            type is E_ITEM_TYPE.USE or E_ITEM_TYPE.PET_USE or E_ITEM_TYPE.SOUL_ITEM_USE
            && subType is USE_POTION_IMMUNE or (>= USE_RANDOMBOX and <= USE_COLOR_DYE) or QUEST_CREATE or SEALED_ITEM or USE_GUILD_HALL_SUMMON_BOSS
                or USE_SERVER_IMMIGRATION or USE_JOB_CHANGE or USE_PET_RANDOMBOX;

        public static bool IsBox(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType) => type == E_ITEM_TYPE.USE && subType is SEALED_ITEM or USE_RANDOMBOX;

        /// <summary>Such an item is a stone that feeds the attribute of such a weapon or accessory.</summary>
        public static bool IsStoneFor(E_ITEM_TYPE type, E_ITEM_SUB_TYPE subType, E_ATTRIBUTE_OPTION_TYPE attribute, E_ITEM_SUB_TYPE mainSubType) => type == E_ITEM_TYPE.MATERIAL
            && (mainSubType.IsWeapon() ? subType.IsAttributeStoneWeapon() : mainSubType.IsAccessory() && subType.IsAttributeStoneAccessory()) && AttributeOf(subType) == attribute;

        public static string GetRuneStoneSpriteName(E_ITEM_SUB_TYPE subType) => subType switch
        {
            RUNE_OF_ATTACK => "METERIAL_RUNETYPE_ATK",
            RUNE_OF_BUFF => "METERIAL_RUNETYPE_SPECIAL",
            RUNE_OF_DEFENCE => "METERIAL_RUNETYPE_DEF",
            _ => throw new InvalidDataException("not found rune subtype"),
        };

        public static Color GetRuneSymbolColor(int grade) => Color.FromRgb(grade switch
        {
            1 => 0xFFFFFF,
            2 => 0x78F050,
            3 => 0x508CFF,
            4 => 0xE646E6,
            5 => 0xFADC0A,
            6 => 0xFF3214,
            _ => 0x0A0A0A,
        });

        /// <summary>
        /// Changes only the copy it is called on, and drops the block too, so that the handle
        /// becomes null; ResetIteration keeps the block for another pass.
        /// </summary>
        public void Clear() => this = default;

        public void ResetIteration() => m_Offset = -1;

        /// <summary>
        /// The offset moves before the test, so -1 becomes row 0. With 3 rows the fourth call
        /// returns false and leaves the offset at 3, past the last row. Without a block the offset
        /// stays where it is.
        /// </summary>
        public bool MoveNextIteration() => m_DataBlock.Exists() && ++m_Offset < m_DataBlock.Index.Length;

        /// <inheritdoc cref="ItemRawData.OptionIndex"/>
        public readonly int OptionIndex(int i) => NumberedColumns.Pick(i, OptionIndex1, OptionIndex2, OptionIndex3, OptionIndex4, OptionIndex5, OptionIndex6);

        public readonly int ref_option_random_index(int i) => NumberedColumns.Pick(i,
            ref_option_random_index_1, ref_option_random_index_2, ref_option_random_index_3,
            ref_option_random_index_4, ref_option_random_index_5, ref_option_random_index_6);

        public readonly E_ITEM_SUB_TYPE SoulStoneSocketType(int i) => (E_ITEM_SUB_TYPE)NumberedColumns.Pick(i,
            soulstone_socket_type_1, soulstone_socket_type_2, soulstone_socket_type_3, soulstone_socket_type_4, soulstone_socket_type_5);

        public readonly bool IsOpenable() => IsOpenable(Type, SubType);

        public readonly bool IsBox() => IsBox(Type, SubType);

        public readonly bool IsEqualAttributeItem(E_ATTRIBUTE_OPTION_TYPE mainAttributeOptionType, E_ITEM_SUB_TYPE mainSubType) => IsStoneFor(Type, SubType, mainAttributeOptionType, mainSubType);

        public readonly string GetRuneStoneSpriteName()
        {
            // Logged here because the static overload, which throws for such a subtype, does not
            // know the item's index.
            if (SubType is not (RUNE_OF_ATTACK or RUNE_OF_BUFF or RUNE_OF_DEFENCE))
                CrashReporter.instance.Log($"not found rune subtype {Index},{SubType}");
            return GetRuneStoneSpriteName(SubType);
        }

        /// <summary>The stones are numbered by attribute, three sizes each: first those for weapons, then those for accessories.</summary>
        private static E_ATTRIBUTE_OPTION_TYPE AttributeOf(E_ITEM_SUB_TYPE stone) =>
            (E_ATTRIBUTE_OPTION_TYPE)(1 + (stone - (stone.IsAttributeStoneWeapon() ? ATTRIBUTE_STONE_WEAPON_BEAST_S : ATTRIBUTE_STONE_ACCESSORY_BEAST_S)) / AttributeStoneSizes);
    }
}
