using OrderType = ItemComparerBase.OrderType;

/// <summary>An order of several keys. The first that tells two items apart decides.</summary>
public abstract class AbstractChainComparer : IClonableComparer<InvenItemClient>
{
    private Comparison<InvenItemClient>[] m_CompareChains = [];

    /// <summary>Goes before each sort; until then, all items are equal.</summary>
    public void PrepareCompare() => m_CompareChains = CreateChain();

    public int Compare(InvenItemClient? left, InvenItemClient? right)
    {
        foreach (var compare in m_CompareChains)
        {
            if (compare(left!, right!) is not 0 and var result)
                return result;
        }
        return 0;
    }

    public IClonableComparer<InvenItemClient> Clone()
    {
        var clone = (AbstractChainComparer)MemberwiseClone();
        clone.m_CompareChains = [];
        return clone;
    }

    public abstract bool Equal(IClonableComparer<InvenItemClient>? other);

    protected abstract Comparison<InvenItemClient>[] CreateChain();
}

/// <summary>What is in use comes first; then by grade, level and index.</summary>
public abstract class AbstractPetComparer : AbstractChainComparer
{
    /// <summary>Any other value than up or down leaves the key out.</summary>
    public OrderType OrderTypeGrade = OrderType.DESC, OrderTypeLevel = OrderType.DESC;

    public long FirstItemSerial { get; set; }
    public bool ForceNotEqual { get; private set; }

    protected static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>The next refresh sorts, whatever it finds.</summary>
    public void SetForceNotEqual() => ForceNotEqual = true;

    public void ClearForceNotEqual() => ForceNotEqual = false;

    public override bool Equal(IClonableComparer<InvenItemClient>? other) =>
        other is AbstractPetComparer comparer && !ForceNotEqual && !comparer.ForceNotEqual && comparer.FirstItemSerial == FirstItemSerial;

    protected override Comparison<InvenItemClient>[] CreateChain()
    {
        var rank = CreateRank();
        return
        [
            (left, right) => rank(left) - rank(right),
            (left, right) => By(OrderTypeGrade, left.grade - right.grade),
            (left, right) => By(OrderTypeLevel, left.level - right.level),
            (left, right) => left.itemData.Index - right.itemData.Index,
        ];
    }

    /// <summary>The lower, the closer to the character.</summary>
    protected abstract Func<InvenItemClient, int> CreateRank();

    private static int By(OrderType order, int difference) => order is OrderType.ASC or OrderType.DESC ? (int)order * difference : 0;
}

/// <summary>The pet that walks with the character, then those of its presets, then the others.</summary>
public sealed class PetComparer : AbstractPetComparer
{
    /// <summary>Presets change without a change here, so no order is taken to be up to date.</summary>
    public override bool Equal(IClonableComparer<InvenItemClient>? other) => false;

    protected override Func<InvenItemClient, int> CreateRank()
    {
        var pets = Selected?.Equipments.Pets;
        return pet => pets is null || pets.IsEquipped(pet) ? 0 : PresetHandler.IsEquipedInPresets(pet) ? 1 : 2;
    }
}

/// <summary>What the walking pet wears, then what others wear, then the rest.</summary>
public sealed class PetEquipItemComparer : AbstractPetComparer
{
    public static InvenItemClient? FindPresetEquipedPet() => Selected?.Equipments.Pets.GetEquippedItems().FirstOrDefault();

    public override bool Equal(IClonableComparer<InvenItemClient>? other) =>
        other is PetEquipItemComparer comparer && base.Equal(other) && comparer.OrderTypeGrade == OrderTypeGrade && comparer.OrderTypeLevel == OrderTypeLevel;

    protected override Func<InvenItemClient, int> CreateRank()
    {
        var (gear, companion) = (PetManager.instance, FindPresetEquipedPet());
        return item => !gear.IsEquippedItem(item) ? 2 : companion is not null && gear.IsEquipped(companion.serial, item) ? 0 : 1;
    }
}
