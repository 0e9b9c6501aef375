/// <summary>Fits weapons into the sockets of an ethos weapon, at no price.</summary>
public sealed class ItemGrowInfo_EthosEquip : ItemGrowInfo_Sockets
{
    public const string SocketCountsKey = "EthosEquipSlot";

    private const int SocketedGrade = 7;

    /// <summary>
    /// Another name for the Socket of the base class, as SelecteInvenWeapon is for Candidate, so
    /// there is no second copy to keep in step.
    /// </summary>
    public int m_SelecteSlot { get => Socket; set => Socket = value; }
    public InvenItemClient? SelecteInvenWeapon { get => Candidate; set => Candidate = value; }
    public InvenItemClient? SelectSlotEquippedItem => MainItem?.GetEthosEquipedWeaponItem(Socket);

    /// <summary>
    /// A weapon must meet every condition at once; one of the right grade with attribute index 0 is
    /// still refused.
    /// </summary>
    public static bool FitsSocket(GrowthItem weapon) =>
        weapon is { Type: E_ITEM_TYPE.EQUIP, SubType: E_ITEM_SUB_TYPE.EQUIP_WEAPON, Grade: SocketedGrade, AttributeIndex: not 0, IsLocked: false, HasSoulStones: false, Expires: false };

    /// <param name="counts">By over-level.</param>
    public static int SocketCount(int[] counts, int overLevel) => counts.ElementAtOrDefault(overLevel <= GrowthRules.MaxOverLevel && overLevel < counts.Length ? overLevel : 0);

    public override long CalcMaterialsValue_Cost() => 0;

    /// <summary>
    /// The bag first offers ethos weapons. Once one is the main item, it offers weapons that fit a
    /// socket and are not worn.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null
        && (MainItem is null ? item.itemData is { Type: E_ITEM_TYPE.EQUIP, SubType: E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON } : FitsSocket(item) && !IsEquipped(item));

    /// <summary>
    /// isSetSkill stays false, so this asks to fit the candidate rather than to choose a skill.
    /// </summary>
    public CS_ItemEthosAttach CreateAttachPacket() => new() { itemSerialMain = MainSerial, itemSerialMaterial = SerialOf(Candidate), socketIndex = (byte)Socket };

    /// <summary>
    /// Names the weapon that sits in the chosen socket, not the candidate.
    /// </summary>
    public CS_ItemEthosDetach CreateDetachPacket() => new() { itemSerialMain = MainSerial, itemSerialMaterial = SerialOf(SelectSlotEquippedItem), socketIndex = (byte)Socket };
}
