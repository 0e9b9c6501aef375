/*
 * Ranks two bag items by the first key that tells them apart, once the base class has dealt with
 * the pinned item. CompareKeys weighs the keys common to all kinds, from use and grade to enchant
 * level, and only on a tie asks ByKind about soul equipment, costumes, sub-types and runes. The
 * apply_ fields pick the keys that take part and the m_orderType_ fields their direction. Both are
 * mutable, so they must stay put while a sort runs.
 */
using OrderType = ItemComparerBase.OrderType;

/// <summary>The bag's usual order: a chain of keys, each of which the sort buttons can switch off or turn round.</summary>
public sealed class ItemComparer_Complex(
    OrderType grade = OrderType.DESC, OrderType level = OrderType.DESC, OrderType type = OrderType.DESC, OrderType costumePart = OrderType.DESC,
    OrderType costumeSet = OrderType.DESC, OrderType attribute = OrderType.DESC, OrderType enchant = OrderType.DESC) : ItemComparerBase
{
    public OrderType m_orderType_grade = grade, m_orderType_level = level, m_orderType_type = type, m_orderType_attribute = attribute;
    public OrderType m_orderType_enchant = enchant, m_orderType_CostumePart = costumePart, m_orderType_CostumeSet = costumeSet;
    /// <summary>
    /// A key that is switched off yields 0, which FirstOf skips, so the next key decides.
    /// </summary>
    public bool apply_equip = true, apply_grade = true, apply_level = true, apply_type = true, apply_part = true, apply_set = true;
    public bool apply_attribute = true, apply_enchant = true, apply_attribute_stone;

    /// <summary>
    /// Equal compares this tuple, so a new direction field has to be added here or a change of it
    /// goes unnoticed.
    /// </summary>
    private (OrderType, OrderType, OrderType, OrderType, OrderType, OrderType, OrderType) Orders => (
        m_orderType_grade, m_orderType_level, m_orderType_type, m_orderType_attribute, m_orderType_enchant, m_orderType_CostumePart, m_orderType_CostumeSet);

    public static bool IsCompareWithEquip(E_ITEM_TYPE itemType) =>
        itemType is E_ITEM_TYPE.EQUIP or E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.ESSENCE or E_ITEM_TYPE.PET or E_ITEM_TYPE.SOUL_ITEM_EQUIP;

    /// <summary>The switches do not count: whoever turns one forces the next sort.</summary>
    public override bool Equal(IClonableComparer<InvenItemClient>? other) => base.Equal(other) && ((ItemComparer_Complex)other!).Orders == Orders;

    /// <summary>
    /// All common keys are worked out before FirstOf picks one, so their order sets the priority
    /// but saves no work; ByKind runs only on a tie.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y)
    {
        var common = FirstOf(
            apply_attribute_stone ? BySubType(x, y, OrderType.DESC) : 0,
            apply_equip ? InUseFirst(x, y) : 0,
            apply_grade ? ByGrade(x, y) : 0,
            apply_attribute ? ByAttribute(x, y) : 0,
            apply_level ? By(x.level, y.level, m_orderType_level) : 0,
            apply_enchant ? By(x.enchant_level, y.enchant_level, m_orderType_enchant) : 0);
        return common != 0 ? common : ByKind(x, y);
    }

    /// <summary>
    /// A mixed pair, such as a soul stone and a pet, gives 0 and is left to the later keys.
    /// </summary>
    private static int InUseFirst(InvenItemClient x, InvenItemClient y) => (x.itemData.Type, y.itemData.Type) switch
    {
        var (a, b) when IsCompareWithEquip(a) && IsCompareWithEquip(b) => WornFirst(x, y),
        (E_ITEM_TYPE.SOULSTONE, E_ITEM_TYPE.SOULSTONE) => By(x.SoulStoneOwner is not null, y.SoulStoneOwner is not null, OrderType.DESC),
        _ => 0,
    };

    private int ByGrade(InvenItemClient x, InvenItemClient y)
    {
        // Between material and soul stone the lower grade leads, whichever way the grade button
        // points.
        var isDustAndStone = (x.itemData.Type, y.itemData.Type) is (E_ITEM_TYPE.MATERIAL, E_ITEM_TYPE.SOULSTONE) or (E_ITEM_TYPE.SOULSTONE, E_ITEM_TYPE.MATERIAL);
        return FirstOf(CompareEthos(x, y, m_orderType_grade), By(x.grade, y.grade, isDustAndStone ? OrderType.ASC : m_orderType_grade));
    }

    /// <summary>Items without an attribute come last in both directions.</summary>
    private int ByAttribute(InvenItemClient x, InvenItemClient y)
    {
        return FirstOf(By(x.itemData.Type == E_ITEM_TYPE.ESSENCE, y.itemData.Type == E_ITEM_TYPE.ESSENCE, m_orderType_attribute), By(Key(x), Key(y), OrderType.DESC));

        // The keys are compared downwards, so MAX minus the value turns the order round: for
        // attributes 1 and 3, DESC puts 1 first and ASC puts 3 first.
        int Key(InvenItemClient item) => item.AttributeOptionType == E_ATTRIBUTE_OPTION_TYPE.NONE || m_orderType_attribute == OrderType.ASC
            ? (int)item.AttributeOptionType
            : E_ATTRIBUTE_OPTION_TYPE.MAX - item.AttributeOptionType;
    }

    private int ByKind(InvenItemClient x, InvenItemClient y)
    {
        var (a, b) = (x.itemData, y.itemData);
        // Compare brings its own keys: worn items lead here, and grade and level break ties, even
        // when their switches are off.
        if (a.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP && a.SubType == b.SubType)
            return Compare(x, y, a.SubType.IsSoulArmor() ? StatusData.StatusTypes.Defence : StatusData.StatusTypes.Attack, m_orderType_enchant);

        if (a.Type == E_ITEM_TYPE.COSTUME && b.Type == E_ITEM_TYPE.COSTUME)
        {
            // The swapped arguments make DESC put the lower sub-type first. With both switches on,
            // part outranks set; with only the set on, part still orders the pieces within a set.
            var part = BySubType(y, x, m_orderType_CostumePart);
            return FirstOf(apply_part ? part : 0, apply_set ? FirstOf(By(b.refWikiGroupItemIndex, a.refWikiGroupItemIndex, m_orderType_CostumeSet), part) : 0);
        }

        // Runes fall back to index and then serial even with the type switch off, so two different
        // serials do not tie.
        return FirstOf(
            apply_type ? BySubType(x, y, m_orderType_type) : 0,
            a.Type == E_ITEM_TYPE.RUNE ? By((x.index, x.serial), (y.index, y.serial), m_orderType_type) : 0);
    }
}
