/*
 * Supplies the orders that follow one chosen key, plus two fixed ones by index and by part. Create
 * turns a sort kind and a direction into a comparer, and the base class's Compare puts the pinned
 * item first before it calls CompareKeys. Most keys are backed by others that break ties; where a
 * tie remains, StableSort keeps the items in the order they had.
 */
using OrderType = ItemComparerBase.OrderType;
using StatusTypes = StatusData.StatusTypes;

/// <summary>An order by one key, upwards or downwards.</summary>
public abstract class ItemComparer_SortBase(OrderType orderType) : ItemComparerBase
{
    /// <summary>
    /// A new kind also needs an arm in Create, which answers null for MAX and Complex.
    /// </summary>
    public enum SortComparerTypes
    {
        Grade = 0,
        Level = 1,
        Attack = 2,
        Defence = 3,
        HP = 4,
        SubType = 5,
        Attribute = 6,
        Enchant = 7,
        MAX = 8,
        Complex = 99,
    }

    /// <summary>
    /// Fixed at construction, so turning the direction round takes a new comparer, which Equal then
    /// reports as different.
    /// </summary>
    protected OrderType Order => orderType;

    /// <summary>Null for a kind that is no single key.</summary>
    public static ItemComparer_SortBase? Create(SortComparerTypes type, OrderType order) => type switch
    {
        SortComparerTypes.Grade => new ItemComparer_SortByGrade(order),
        SortComparerTypes.Level => new ItemComparer_SortByLevel(order),
        SortComparerTypes.Attack => new ItemComparer_SortByATK(order),
        SortComparerTypes.Defence => new ItemComparer_SortByDEF(order),
        SortComparerTypes.HP => new ItemComparer_SortByHP(order),
        SortComparerTypes.SubType => new ItemComparer_SortBySubType(order),
        SortComparerTypes.Attribute => new ItemComparer_SortByAttribute(order),
        SortComparerTypes.Enchant => new ItemComparer_SortByEnchant(order),
        _ => null,
    };

    /// <summary>
    /// The base test comes first because it proves that both have the same type, which makes the
    /// cast valid; null fails there too.
    /// </summary>
    public override bool Equal(IClonableComparer<InvenItemClient>? other) => base.Equal(other) && ((ItemComparer_SortBase)other!).Order == Order;
}

/// <summary>
/// Compare puts worn items first and breaks ties by CompareDefault. An item without the stat counts
/// as float.MaxValue, so it leads its group downwards and ends it upwards.
/// </summary>
public sealed class ItemComparer_SortByATK(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => Compare(x, y, StatusTypes.Attack, Order);
}

public sealed class ItemComparer_SortByDEF(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => Compare(x, y, StatusTypes.Defence, Order);
}

public sealed class ItemComparer_SortByHP(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => Compare(x, y, StatusTypes.HP, Order);
}

public sealed class ItemComparer_SortByGrade(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    /// <summary>
    /// Grade is the first key after worn items in CompareDefault. Grade and level follow Order,
    /// while kind and part keep their own direction.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => CompareDefault(x, y, Order);
}

public sealed class ItemComparer_SortByLevel(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    /// <summary>
    /// Order turns level and grade together; worn items and the order from head to foot stay as
    /// they are.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) =>
        FirstOf(WornFirst(x, y), By(x.level, y.level, Order), By(x.grade, y.grade, Order), ByPart(x, y));
}

public sealed class ItemComparer_SortByEnchant(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) =>
        FirstOf(WornFirst(x, y), By(x.enchant_level, y.enchant_level, Order), By(x.grade, y.grade, Order), ByPart(x, y));
}

/// <summary>Downwards means the lower sub-type first.</summary>
public sealed class ItemComparer_SortBySubType(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    /// <summary>
    /// Only the sub-type is reversed: under DESC, 3 against 5 gives 1 * -1, so 3 leads. Worn items
    /// come first only within one sub-type, since that test sits in CompareDefault.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => FirstOf(BySubType(x, y, Reversed(Order)), CompareDefault(x, y, Order));
}

/// <summary>For attribute stones, whose sub-type tells attribute and size. It has one direction only.</summary>
public sealed class ItemComparer_SortByAttribute(OrderType orderType = OrderType.DESC) : ItemComparer_SortBase(orderType)
{
    /// <summary>
    /// The direction given to the constructor does not alter the ranking, yet Equal still tells two
    /// directions apart.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => BySubType(x, y, OrderType.DESC);
}

/// <summary>
/// It has no direction, so two of these are equal when they pin the same item.
/// </summary>
public sealed class ItemComparer_SortByIndex : ItemComparerBase
{
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) => By(x.index, y.index, OrderType.ASC);
}

public sealed class ItemComparer_SortByPart : ItemComparerBase
{
    /// <summary>
    /// Worn items get no precedence here, and the directions are fixed: lower sub-type, then higher
    /// grade, then higher level.
    /// </summary>
    protected override int CompareKeys(InvenItemClient x, InvenItemClient y) =>
        FirstOf(BySubType(x, y, OrderType.ASC), By(x.grade, y.grade, OrderType.DESC), By(x.level, y.level, OrderType.DESC));
}
