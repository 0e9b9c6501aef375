public partial class PetComparer
{
    public ItemComparerBase.OrderType OrderTypeGrade = ItemComparerBase.OrderType.DESC, OrderTypeLevel = ItemComparerBase.OrderType.DESC;
}

public partial class PetEquipItemComparer
{
    public ItemComparerBase.OrderType OrderTypeGrade = ItemComparerBase.OrderType.DESC, OrderTypeLevel = ItemComparerBase.OrderType.DESC;
}
