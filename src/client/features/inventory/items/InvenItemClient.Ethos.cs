// An ethos weapon holds up to four other weapons. Which they are is kept by the inventory.
public sealed partial class InvenItemClient
{
    public const string STRING_VALUE_0 = "0";

    public bool IsEthosEmptyEquipWeaponSlot => !EthosWeapons.Any();

    /// <summary>This weapon sits in an ethos weapon.</summary>
    public bool IsEquippedMainEthosWeapon => Inventory?.GetEquipedEthosWeaponSerial(serial) > 0;

    /// <summary>The socketed weapon whose skill this one uses.</summary>
    public InvenItemClient? EthosSkillEquipWeapon => GetEthosEquipedWeaponItem(EthosSkillSlot);

    public bool CanSelectEthosSkill => Enumerable.Range(0, GetEthosEquipSlotCount()).Any(slot => slot != EthosSkillSlot && GetEthosEquipedWeaponItem(slot) is not null);

    /// <summary>Of each attribute, the first socketed weapon gives it.</summary>
    public IEnumerable<InvenItemClient> EthosAttributeWeapons => EthosWeapons.DistinctBy(static weapon => weapon.AttributeOptionType);

    private int EthosSkillSlot => Inventory?.GetEquipedSkillSlot(serial) ?? -1;
    private int[] EthosSlots => Inventory?.GetEthosWeaponSlotInfo(serial) ?? [];
    private IEnumerable<InvenItemClient> EthosWeapons => EthosSlots.Select(weapon => Inventory![weapon]).OfType<InvenItemClient>();

    public int GetEthosEquipSlotCount() => itemData.SubType != E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON ? 0
        : ItemGrowInfo_EthosEquip.SocketCount(CommonConfigDataTable.instance.GetItemFromPool(ItemGrowInfo_EthosEquip.SocketCountsKey)?.IntArrayValue ?? [], over_level);

    public InvenItemClient? GetEthosEquipedWeaponItem(int slotIndex) => Inventory?[EthosSlots.ElementAtOrDefault(slotIndex)];

    public InvenItemClient? GetEthosEquipedWeaponItem(E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        attributeType == E_ATTRIBUTE_OPTION_TYPE.NONE ? null : EthosWeapons.FirstOrDefault(weapon => weapon.AttributeOptionType == attributeType);

    /// <summary>The socket of this ethos weapon in which the weapon sits, or -1.</summary>
    public int GetEthosEquipedWeaponSlotIndex(InvenItemClient? weapon) => weapon?.IsValidSerial() == true ? EthosSlots.IndexOf(weapon.serial) : -1;

    /// <summary>The socket in which this weapon sits, or -1.</summary>
    public int GetEthosEquipedWeaponSlotIndex() => Inventory?[Inventory.GetEquipedEthosWeaponSerial(serial)]?.GetEthosEquipedWeaponSlotIndex(this) ?? -1;

    public string GetEthosEquipedWeaponAttributeDisplayString(E_ATTRIBUTE_OPTION_TYPE attributeType) => GetEthosAttribute(attributeType)?.GetDisplayString() ?? STRING_VALUE_0;

    public float GetEthosEquipedWeaponAttributeValue(E_ATTRIBUTE_OPTION_TYPE attributeType) => GetEthosAttribute(attributeType)?.Value_Total ?? 0;

    private StatusObjectData? GetEthosAttribute(E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        GetEthosEquipedWeaponItem(attributeType)?.AttributeOptionData is { } option ? StatusObjectData.Create(option.StatusIndex, option.StatusValue) : null;
}
