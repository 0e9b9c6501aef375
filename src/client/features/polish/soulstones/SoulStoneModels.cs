/// <summary>An operation on the sockets of an item, with one thing chosen from the bag to go into one of them.</summary>
public abstract class ItemGrowInfo_Sockets : ItemGrowInfo_Base
{
    public const int NoSocket = -1;

    /// <summary>The bag marks it. Choosing it again takes the choice back.</summary>
    protected InvenItemClient? Candidate
    {
        get;
        set
        {
            // The old item loses its mark before the new one gets it. With A chosen, setting A
            // again unmarks it and stores null, so the last line marks nothing; setting B moves
            // the mark from A to B.
            field?.selected = false;
            field = value == field ? null : value;
            field?.selected = true;
        }
    }

    protected int Socket { get; set; } = NoSocket;

    /// <summary>
    /// Setting Candidate to null also takes the mark off the item in the bag, which dropping the
    /// reference alone would not do.
    /// </summary>
    public override void Clear()
    {
        base.Clear();
        (Socket, Candidate) = (NoSocket, null);
    }

    protected static int SerialOf(InvenItemClient? item) => item?.serial ?? InvenItemClient.Invalid_Serial;
}

/// <summary>Sets a stone into a socket for nothing, or takes it out for gold.</summary>
public sealed class ItemGrowInfo_SoulStoneEquip : ItemGrowInfo_Sockets
{
    public int selected_slot { get => Socket; set => Socket = value; }
    /// <summary>
    /// Goes through Candidate's setter, so assigning the stone that is already chosen clears it.
    /// </summary>
    public InvenItemClient? selected_soulstone { get => Candidate; set => Candidate = value; }
    public InvenItemClient? SocketedStone => MainItem?.GetSoulStone(Socket);

    public static bool CanBeSource(InvenItemClient? item) => item is { EquipableSoulStoneCount: > 0, IsEquippedMainEthosWeapon: false };

    /// <summary>The first empty socket, or else the first.</summary>
    public void AutoSelectSlot(InvenItemClient? mainItem) => Socket = mainItem is not { EquipableSoulStoneCount: > 0 } ? NoSocket
        : Enumerable.Range(0, ItemDataBlock.Handle.max_socket_count)
            .FirstOrDefault(socket => mainItem.itemData.SoulStoneSocketType(socket) != E_ITEM_SUB_TYPE.NONE && mainItem.GetSoulStone(socket) is null);

    /// <summary>
    /// Has a side effect: it also picks the socket. With sockets 0 and 1 filled and 2 empty it
    /// picks 2. With none empty, FirstOrDefault falls back to 0, so a filled socket is selected and
    /// its stone can be taken out.
    /// </summary>
    public override Result SetMain_Check(InvenItemClient item)
    {
        AutoSelectSlot(item);
        return Result.Success;
    }

    /// <summary>
    /// Before an item is chosen the bag offers items with sockets; afterwards it offers stones that
    /// sit in no item and whose sub-type fits the selected socket. NoSocket is ruled out before it
    /// could be used as an index.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => MainItem is not { } main ? CanBeSource(item)
        : item is { itemData.Type: E_ITEM_TYPE.SOULSTONE, SoulStoneOwner: null } && Socket != NoSocket && main.itemData.SoulStoneSocketType(Socket) == item.itemData.SubType;

    /// <summary>
    /// An empty socket costs 0, which makes attaching free; a filled one costs the detach price for
    /// its stone's grade.
    /// </summary>
    public override long CalcMaterialsValue_Cost() => SocketedStone is { } stone ? SoulStoneRules.Loaded.DetachPrice(stone) : 0;

    public CS_ItemSoulStoneAttach CreateAttachPacket() => new() { mainItemSe = MainSerial, soulStoneSe = SerialOf(Candidate), mainItemSoulStoneSocketIndex = (byte)Socket };

    /// <summary>
    /// Sends the stone found in the socket, whereas attaching sends the one chosen from the bag.
    /// </summary>
    public CS_ItemSoulStoneDetach CreateDetachPacket() => new() { mainItemSe = MainSerial, soulStoneSe = SerialOf(SocketedStone), mainItemSoulStoneSocketIndex = (byte)Socket };
}

/// <summary>Feeds a stone with other stones and their essences.</summary>
public sealed class ItemGrowInfo_SoulStoneLevelup : ItemGrowInfo_LevelUpBase
{
    private static SoulStoneDataTable Table => SoulStoneDataTable.instance;

    /// <summary>
    /// The range takes in each sub-type numbered between the two ends, so it depends on the order
    /// of the enum.
    /// </summary>
    public static bool IsEssence(GrowthItem item) =>
        item is { Type: E_ITEM_TYPE.ESSENCE, SubType: >= E_ITEM_SUB_TYPE.ESSENCE_SOULSTONE_OFFENCE and <= E_ITEM_SUB_TYPE.ESSENCE_SOULSTONE_WING };

    public override bool CanBeMain(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.SOULSTONE;

    public override bool CanBeEssence(InvenItemClient item) => IsEssence(item);

    public override bool IsEquipped(InvenItemClient item) => item.SoulStoneOwner is not null;

    /// <summary>
    /// Adds to the running totals, so it is called once per material, and MainItem must be set. Two
    /// materials of 100 coins and 50 experience each add 200 and 100; one unknown to the tables
    /// adds nothing.
    /// </summary>
    public override void AddMaterialCost(InvenItemClient material, ref long cost, ref long exp)
    {
        var value = SoulStoneRules.Loaded.ValueOf(MainItem!, material);
        (cost, exp) = (cost + value.Coin, exp + value.Exp);
    }

    public override int GetLevelByAccumExp(long accumExp, int maxLevel, int main_grade) => Table.GetLevelByAccumExp(accumExp, maxLevel, main_grade);

    public override long GetAccumExp(long accumExp, int expectLevel, int main_grade) => Table.GetAccumExp(accumExp, expectLevel, main_grade);

    public override void GetExpCurrentAndMax(long cur_exp, int grade, out long curExp, out long maxExp) => Table.GetExpCurrentAndMax(cur_exp, grade, out curExp, out maxExp);

    public CS_SoulStoneGrowLv CreatePacket() => new() { soulStoneSerialMain = MainSerial, soulStoneSerialMaterialArr = MaterialSerials(Material_MaxCount) };
}

/// <summary>Raises a stone of full level by a grade, for a fixed number of copies.</summary>
public sealed class ItemGrowInfo_SoulStoneUpgrade() : ItemGrowInfo_MultiMaterial(GrowthRules.MostMaterials)
{
    /// <summary>
    /// Looked up on each read, so it follows a change of the main stone and is null without one.
    /// </summary>
    private SoulStoneGrowCostData? m_costData => MainItem is null ? null : SoulStoneRules.Loaded.UpgradeCost(MainItem);

    public int NeedMaterialCount => m_costData?.required_item_cnt ?? 0;
    /// <summary>
    /// The count must match exactly: with 3 copies required, 2 are not enough.
    /// </summary>
    public override bool CanGrow => base.CanGrow && MaterialItems.Count == NeedMaterialCount;

    public override Result SetMain_Check(InvenItemClient item)
    {
        // A missing price has two causes, told apart here: the table lacks a row for a kind that
        // can be upgraded, or the stone is of a kind that has no upgrades.
        if (SoulStoneRules.Loaded.UpgradeCost(item) is not { } cost)
            return SoulStoneRules.HasUpgrades(item) ? Result.SoulStoneGrow_No_Table : Result.SoulStoneUpgrade_ContentType;

        // Sets the limit for this stone. AddFreshCopies offers each match without counting, so it
        // has to run after this.
        Material_MaxCount = cost.required_item_cnt;
        return Result.Success;
    }

    /// <summary>
    /// The stone to be raised may sit in an item, but a copy that will be used up may not.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) =>
        item is not null && (MainItem is { } main ? SoulStoneRules.UpgradesWith(main, item) && item.SoulStoneOwner is null : SoulStoneRules.CanUpgrade(item));

    /// <summary>As many as are needed, of those that have not grown.</summary>
    public void AddFreshCopies()
    {
        // Stones that have gained levels or experience are skipped, so they are used up only if
        // the player picks them himself.
        foreach (var item in Store.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items.Where(item => item is { level: <= 1, exp: 0 } && IsVisible_In_Inventory(item)))
            AddMaterial(item);
    }

    /// <summary>
    /// A fixed price for the grade; the number of copies chosen so far does not change it.
    /// </summary>
    public override long CalcMaterialsValue_Cost() => m_costData?.required_coin ?? 0;

    public CS_SoulStoneUpgrade CreatePacket() => new() { soulStoneMain = MainSerial, materialArr = MaterialSerials(GrowthRules.MostMaterials) };
}

/// <summary>Carving draws a stone's options anew, for dust or for another stone of its grade.</summary>
public sealed class ItemGrowInfo_SoulStoneCraft : ItemGrowInfo_SingleMaterial
{
    public SoulStoneGrowCostData? m_costData => MainItem is null ? null : SoulStoneRules.Loaded.CarvingCost(MainItem);
    public bool UsesDust => IsDust(MaterialItem);

    /// <summary>
    /// Dust counts if the required amount can be obtained, a stone if its grade equals the main
    /// one's. base.CanGrow is tested first because both branches read the material without a null
    /// check.
    /// </summary>
    public override bool CanGrow => base.CanGrow && (UsesDust ? m_costData is { } cost && IsObtainable(MaterialItem!.itemData.Index, cost.required_item_cnt) : MainItem!.grade == MaterialItem!.grade);

    public override Result SetMain_Check(InvenItemClient item) => SoulStoneRules.Loaded.CarvingCost(item) is null ? Result.SoulStoneGrow_No_Table : Result.Success;

    /// <summary>
    /// With a main stone chosen, dust is shown whatever the grade, while other stones need the same
    /// grade and must not sit in an item.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) =>
        item is not null && (MainItem is { } main ? IsDust(item) || (SoulStoneRules.CarvesWith(main, item) && item.SoulStoneOwner is null) : SoulStoneRules.CanCarve(item));

    public override long CalcMaterialsValue_Cost() => m_costData?.required_coin ?? 0;

    public CS_SoulStoneCarve CreatePacket(bool isRetryCarve) => new() { soulStoneMain = MainSerial, materialSn = MaterialSerial, isRetryCarve = isRetryCarve, isDustMaterial = UsesDust };

    private static bool IsDust(InvenItemClient? item) => item?.itemData.SubType == E_ITEM_SUB_TYPE.SOULSTONE_CARVE_DUST;
}
