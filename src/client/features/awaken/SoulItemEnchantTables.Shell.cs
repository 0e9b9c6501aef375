public partial class SoulItemEnchantDataTable : Singleton<SoulItemEnchantDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Gives the default handle, in which IsNotNull is false and the costs are 0.
    /// </summary>
    public SoulItemEnchantDataBlock.Handle GetData(E_ITEM_SUB_TYPE subType, int itemIndex, int enchantLevel) => default;
}

public partial class SoulItemEnchantDataBlock
{
    /// <summary>
    /// A value type cannot be null, so IsNotNull tells whether a row was found. Test it before
    /// using the numbers, or a missing row reads as an enchant that costs nothing.
    /// </summary>
    public readonly record struct Handle(bool IsNotNull, int MaterialItemIndex, int MaterialItemCount, int GoldCost);
}

public partial class SoulItemEnchantOptionDataTable : Singleton<SoulItemEnchantOptionDataTable>, ITable
{
    public void LoadPool() { }

    public SoulItemEnchantOptionDataBlock.Handle GetData(int itemOptionIndex, int enchantLevel) => default;
}

public partial class SoulItemEnchantOptionDataBlock
{
    /// <summary>
    /// As with the enchant handle, a growth of 0 means something only when IsNotNull is true.
    /// </summary>
    public readonly record struct Handle(bool IsNotNull, float GrowStatusValue);
}
