using System.Runtime.InteropServices;

/// <summary>An order that a filter can keep a copy of, to tell later whether it has changed.</summary>
public interface IClonableComparer<T> : IComparer<T>
{
    IClonableComparer<T> Clone();

    bool Equal(IClonableComparer<T>? other);
}

/// <summary>What all orders of items share: the pinned item, and the keys that they are put together from.</summary>
public abstract class ItemComparerBase : IClonableComparer<InvenItemClient>
{
    public enum OrderType
    {
        DESC = -1,
        ASC = 1,
        Complex = 99,
    }

    /// <summary>The amounts that the running sort has worked out; null outside a sort. Each item is compared some ten times.</summary>
    private static Dictionary<(InvenItemClient Item, StatusData.StatusTypes Stat), float>? amounts;

    /// <summary>This item comes before all others; 0 for none.</summary>
    public long FirstItemSerial { get; set; }

    /// <summary>A merge sort. Some of the orders are not transitive, which the library's sort may answer with an exception.</summary>
    public static void StableSort(List<InvenItemClient> items, Comparison<InvenItemClient> compare)
    {
        using var scope = new ListPoolScope<InvenItemClient>(out var buffer);
        buffer.AddRange(items);
        amounts = [];
        try
        {
            MergeSort(CollectionsMarshal.AsSpan(buffer), CollectionsMarshal.AsSpan(items), compare);
        }
        finally
        {
            amounts = null;
        }
    }

    /// <summary>Worn items first, then by grade, kind, part and level.</summary>
    public static int CompareDefault(InvenItemClient left, InvenItemClient right, OrderType order)
    {
        var (a, b) = (left.itemData, right.itemData);
        return FirstOf(
            WornFirst(left, right), By(a.grade, b.grade, order), By((int)a.Type, (int)b.Type, OrderType.ASC), ByPart(left, right), By(left.level, right.level, order));
    }

    /// <summary>Worn items first, then by one stat.</summary>
    public static int Compare(InvenItemClient left, InvenItemClient right, StatusData.StatusTypes statusType, OrderType order)
    {
        if (WornFirst(left, right) is not 0 and var worn)
            return worn;
        return FirstOf(By(Amount(left), Amount(right), order), CompareDefault(left, right, order));

        float Amount(InvenItemClient item)
        {
            if (amounts is null)
                return AmountOf(item, statusType);
            if (!amounts.TryGetValue((item, statusType), out var amount))
                amounts[(item, statusType)] = amount = AmountOf(item, statusType);
            return amount;
        }
    }

    /// <summary>Ethos weapons rank above every grade; 0 when neither is one.</summary>
    public static int CompareEthos(InvenItemClient x, InvenItemClient y, OrderType gradeOrderType)
    {
        return By(Rank(x), Rank(y), gradeOrderType);

        static int Rank(InvenItemClient item) => item.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON ? item.grade : -1;
    }

    public int Compare(InvenItemClient? x, InvenItemClient? y)
    {
        if (FirstItemSerial != InvenItemClient.Invalid_Serial && (x!.serial == FirstItemSerial || y!.serial == FirstItemSerial))
            return x.serial == FirstItemSerial ? -1 : 1;
        return CompareKeys(x!, y!);
    }

    public IClonableComparer<InvenItemClient> Clone() => (ItemComparerBase)MemberwiseClone();

    public virtual bool Equal(IClonableComparer<InvenItemClient>? other) =>
        other is ItemComparerBase comparer && comparer.GetType() == GetType() && comparer.FirstItemSerial == FirstItemSerial;

    protected abstract int CompareKeys(InvenItemClient x, InvenItemClient y);

    /// <summary>The first key that tells the two apart.</summary>
    protected static int FirstOf(params ReadOnlySpan<int> keys) => keys.IndexOfAnyExcept(0) is >= 0 and var first ? keys[first] : 0;

    /// <summary>An item without the stat ranks above all that have it.</summary>
    private static float AmountOf(InvenItemClient item, StatusData.StatusTypes statusType) =>
        StatusDataTable.instance.GetStatusObjectData(item, statusType, withEnchant: true).Value_Total is not 0 and var amount ? amount : float.MaxValue;

    protected static int By<T>(T left, T right, OrderType order) where T : IComparable<T> => (int)order * left.CompareTo(right);

    protected static int BySubType(InvenItemClient left, InvenItemClient right, OrderType order) => By((int)left.itemData.SubType, (int)right.itemData.SubType, order);

    protected static OrderType Reversed(OrderType order) => order == OrderType.DESC ? OrderType.ASC : OrderType.DESC;

    protected static int WornFirst(InvenItemClient left, InvenItemClient right) =>
        CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments is { } worn ? By(worn.IsEquipped(left), worn.IsEquipped(right), OrderType.DESC) : 0;

    /// <summary>Armour from head to foot, then the rest.</summary>
    protected static int ByPart(InvenItemClient left, InvenItemClient right)
    {
        return By(Rank(left), Rank(right), OrderType.DESC);

        static int Rank(InvenItemClient item) => item.itemData.SubType switch
        {
            E_ITEM_SUB_TYPE.EQUIP_HEAD => 5,
            E_ITEM_SUB_TYPE.EQUIP_TOP => 4,
            E_ITEM_SUB_TYPE.EQUIP_BOTTOMS => 3,
            E_ITEM_SUB_TYPE.EQUIP_GLOVES => 2,
            E_ITEM_SUB_TYPE.EQUIP_SHOES => 1,
            _ => 0,
        };
    }

    /// <summary>Both spans hold the same items at first; the target ends up sorted.</summary>
    private static void MergeSort(Span<InvenItemClient> source, Span<InvenItemClient> target, Comparison<InvenItemClient> compare)
    {
        if (target.Length < 2)
            return;

        var middle = target.Length / 2;
        MergeSort(target[..middle], source[..middle], compare);
        MergeSort(target[middle..], source[middle..], compare);
        for (int next = 0, left = 0, right = middle; next < target.Length; next++)
            target[next] = right == source.Length || left < middle && compare(source[left], source[right]) <= 0 ? source[left++] : source[right++];
    }
}
