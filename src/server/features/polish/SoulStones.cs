/*
 * Answers the requests about soul stones: setting them into gear, taking them out, levelling,
 * upgrading and carving. The handlers that charge coins check the stone and its materials first
 * and pay last, so a refusal leaves the bag untouched; items change only after that, partly while
 * the reply is built. Sockets hold just serials, and the options of stones in worn gear join the
 * status when a loadout is filled. Carving stores the options it replaces in the character's
 * state, and RollBack settles them through OptionChanges.
 */
using static E_RESULT;

namespace Server;

/// <summary>Soul stones stay in the bag, and sockets name them by serial. So a stone keeps its serial whatever becomes of it.</summary>
internal sealed class SoulStones : GrowthFeature
{
    private SoulStoneDataTable Table => field ??= new()
    {
        m_table_level = [.. Tables.Rows<SoulStoneLevelData>()],
        m_table_levelup_cost = [.. Tables.Rows<SoulStoneLevelUpCostData>()],
        m_table_levelup_cost_extra = [.. Tables.Rows<SoulStoneLevelUpCostExtraData>()],
        m_table_grow = [.. Tables.Rows<SoulStoneGrowCostData>()],
    };

    private SoulStoneRules Stones => new(Table);

    protected override void Register()
    {
        On<CS_ItemSoulStoneAttach, SC_ItemSoulStoneAttach>(Attach);
        On<CS_ItemSoulStoneDetach, SC_ItemSoulStoneDetach>(Detach);
        On<CS_SoulStoneGrowLv, SC_SoulStoneGrowLv>(LevelUp);
        On<CS_SoulStoneUpgrade, SC_SoulStoneUpgrade>(Upgrade);
        On<CS_SoulStoneCarve, SC_SoulStoneCarve>(Carve);
        On<CS_SoulStoneCarveRollback, SC_SoulStoneCarveRollback>(RollBack);
        // The serials in the sockets of worn items are gathered for AddOptions. Items without a
        // socket array add nothing, while an empty socket passes on a 0.
        Fills((Character character, ref Loadout loadout) =>
            World.Get<Equipment>().AddOptions(loadout.Status, character, WornGear(character, loadout).SelectMany(item => item.soulStoneSocketArr ?? [])));
    }

    /// <summary>
    /// 0 means an empty socket, and also comes back for an item without a socket array or for an
    /// index outside it.
    /// </summary>
    private static int StoneIn(Player player, int serial, int socket) => (BagOf(player)[serial].soulStoneSocketArr ?? []).ElementAtOrDefault(socket);

    /// <summary>Returns all of the item's sockets.</summary>
    private static int[] SetSocket(Player player, int serial, int socket, int stone)
    {
        // A copy, so that the array of the item still in the bag is not written to before Update.
        // An item without an array starts with all sockets empty.
        int[] sockets = [.. BagOf(player)[serial].soulStoneSocketArr ?? new int[ItemDataBlock.Handle.max_socket_count]];
        sockets[socket] = stone;
        return BagOf(player).Update(BagOf(player)[serial] with { soulStoneSocketArr = sockets }).soulStoneSocketArr;
    }

    /// <summary>
    /// Fills the reply's array up with zeros to a fixed length. There must be no more serials than
    /// MostMaterials.
    /// </summary>
    private static int[] Padded(int[] serials) => [.. serials, .. new int[GrowthRules.MostMaterials - serials.Length]];

    private E_RESULT Attach(Player player, CS_ItemSoulStoneAttach request)
    {
        var (serial, socket) = (request.mainItemSe, request.mainItemSoulStoneSocketIndex);
        if (Inventory.RowOf(player.Character, serial) is not { } row || Find(player, request.soulStoneSe) is not { } stone)
            return FAILED_NOT_EXIST_ITEM;

        int[] types = [row.soulstone_socket_type_1, row.soulstone_socket_type_2, row.soulstone_socket_type_3, row.soulstone_socket_type_4, row.soulstone_socket_type_5];
        // The stone must match the type of the socket, and the socket must be empty, so a swap
        // takes a Detach first. HolderOf refuses a stone that is already set, and an item that is
        // itself held.
        if (!SoulStoneRules.IsStone(stone) || types.ElementAtOrDefault(socket) != (int)stone.SubType || StoneIn(player, serial, socket) != 0
            || BagOf(player).HolderOf(stone.Serial) != 0 || BagOf(player).HolderOf(serial) != 0)
            return FAILED_WRONG_ITEM_TYPE;

        return Reply(player, new SC_ItemSoulStoneAttach
        {
            result = SUCCESSED,
            mainItemSe = serial,
            soulStoneSe = stone.Serial,
            soulStoneSocketArr = SetSocket(player, serial, socket, stone.Serial)
        }, serial);
    }

    private E_RESULT Detach(Player player, CS_ItemSoulStoneDetach request)
    {
        var (serial, socket) = (request.mainItemSe, request.mainItemSoulStoneSocketIndex);
        if (Find(player, request.soulStoneSe) is not { } stone || StoneIn(player, serial, socket) != stone.Serial)
            return FAILED_NOT_EXIST_ITEM;
        if (!World.TryPay(player.Character, out var refusal, Coins(Stones.DetachPrice(stone))))
            return refusal;

        return Reply(player, new SC_ItemSoulStoneDetach { result = SUCCESSED, mainItemSe = serial, soulStoneSe = stone.Serial, soulStoneSocketArr = SetSocket(player, serial, socket, 0) }, serial);
    }

    private E_RESULT LevelUp(Player player, CS_SoulStoneGrowLv request)
    {
        if (Find(player, request.soulStoneSerialMain) is not { } stone)
            return FAILED_NOT_EXIST_ITEM;
        if (!SoulStoneRules.IsStone(stone) || stone.Level >= stone.MaxLevel)
            return FAILED_WRONG_ITEM_TYPE;
        // Each material has its own coin value for this stone, and the sum is charged. TryPay
        // comes after the material check because it takes the coins; the materials go later, in
        // Consume.
        if (!TryFindMaterials(player, stone, request.soulStoneSerialMaterialArr, Feeds, out var materials, out var refusal)
            || !World.TryPay(player.Character, out refusal, Coins(materials.Sum(material => Stones.ValueOf(stone, material).Coin))))
            return refusal;

        // Exp runs on across levels and does not restart at each: 300 on the stone and two
        // materials of 50 give 400, from which the level is looked up.
        var total = stone.Exp + materials.Sum(material => Stones.ValueOf(stone, material).Exp);
        var level = Table.GetLevelByAccumExp(total, stone.MaxLevel, stone.Grade);
        // The exp to store is derived from the total and the level reached, so the reply reads it
        // from the updated item.
        var grown = BagOf(player).Update(BagOf(player)[stone.Serial] with { nLv = level, i64Exp = Table.GetAccumExp(total, level, stone.Grade) });
        return Reply(
            player,
            new SC_SoulStoneGrowLv { eResult = SUCCESSED, soulStoneSerialMain = stone.Serial, lv = level, exp = grown.i64Exp, soulStoneSerialMaterialArr = Padded(Consume(player, materials)) },
            stone.Serial);
    }

    /// <summary>
    /// A material worth no exp to this stone is refused, as it would be used up for nothing.
    /// </summary>
    private bool Feeds(GrowthItem stone, GrowthItem material) => GrowthRules.FeedsLevel(stone, material)
        && (SoulStoneRules.IsStone(material) || ItemGrowInfo_SoulStoneLevelup.IsEssence(material)) && Stones.ValueOf(stone, material).Exp > 0;

    /// <summary>The stone keeps its options, and draws those that the new grade adds.</summary>
    private E_RESULT Upgrade(Player player, CS_SoulStoneUpgrade request)
    {
        if (Find(player, request.soulStoneMain) is not { } stone)
            return FAILED_NOT_EXIST_ITEM;
        if (!SoulStoneRules.CanUpgrade(stone) || Stones.UpgradeCost(stone) is not { } cost || Tables.Find<ItemRawData>(stone.NextGradeIndex) is not { } next)
            return FAILED_WRONG_ITEM_TYPE;
        if (!TryFindMaterials(player, stone, request.materialArr, SoulStoneRules.UpgradesWith, out var copies, out var refusal))
            return refusal;
        // The number must be exact: at a cost of 2, three copies are refused just as one is.
        if (copies.Length != cost.required_item_cnt)
            return FAILED_NOT_ENOUGH_MATERIAL;
        if (!World.TryPay(player.Character, out refusal, Coins(cost.required_coin)))
            return refusal;

        var old = BagOf(player)[stone.Serial];
        // The stone turns into the next grade's item under its old serial, so a socket that names
        // it needs no change. Level and exp start over.
        var better = BagOf(player).Update(old with { dwItemIndex = (uint)next.Index, nLv = 1, i64Exp = 0, pOptionIndex = Inventory.RollOptions(next, old.pOptionIndex) });
        // Lets GET_ITEM quest steps count the new grade, although the bag gained no item.
        World.Raise(new Deed(player.Character, DeedKind.GotItem, next.Index));
        return Reply(player, new SC_SoulStoneUpgrade { eResult = SUCCESSED, soulStoneMain = stone.Serial, newSoulStone = better, materialArr = Padded(Consume(player, copies)) }, stone.Serial);
    }

    private E_RESULT Carve(Player player, CS_SoulStoneCarve request)
    {
        if (Find(player, request.soulStoneMain) is not { } stone)
            return FAILED_NOT_EXIST_ITEM;
        if (!SoulStoneRules.CanCarve(stone) || Stones.CarvingCost(stone) is not { } cost)
            return FAILED_WRONG_ITEM_TYPE;

        // The refusal is preset for dust of the wrong kind, where the check below stops before
        // CheckSpendable can give a reason.
        var (bag, used, refusal) = (BagOf(player), request.isDustMaterial ? cost.required_item_cnt : 1, FAILED_WRONG_ITEM_TYPE);
        // Dust is spent from a stack of the cost row's item; otherwise a single item that
        // CarvesWith accepts is used up.
        var isUsable = request.isDustMaterial
            ? bag[request.materialSn].dwItemIndex == cost.required_item_index && (refusal = Inventory.CheckSpendable(player.Character, request.materialSn, used)) == SUCCESSED
            : TryFindMaterials(player, stone, [request.materialSn], SoulStoneRules.CarvesWith, out _, out refusal);
        if (!isUsable || !World.TryPay(player.Character, out refusal, Coins(cost.required_coin)))
            return refusal;

        // Initializers run in order: the stone is redrawn, then Take removes the material and
        // yields the stack that remains.
        return Reply(player, new SC_SoulStoneCarve
        {
            eResult = SUCCESSED,
            soulStoneMain = stone.Serial,
            newSoulStone = Redraw(player, bag[stone.Serial], request.isRetryCarve),
            isDustMaterial = request.isDustMaterial,
            materialSn = request.materialSn,
            materialUseStackCount = (ushort)used,
            materialRemainStackCount = bag.Take(request.materialSn, used).wStackCnt,
        }, stone.Serial);
    }

    /// <summary>Through a run of retries the options before the first carving are the ones to go back to: the player is still shown those.</summary>
    private InvenItem Redraw(Player player, InvenItem stone, bool isRetry)
    {
        var (former, options) = (player.Character.State<FormerOptions>(), Inventory.RollOptions(Tables.Find<ItemRawData>(stone.dwItemIndex)!, former: stone.pOptionIndex));
        // Say options A were carved to B and are now retried to C: Before stays A, as long as
        // last.Made accepts the stone. Without the retry flag B is stored, and a rollback could no
        // longer reach A.
        former.Last = new(stone.itemSerial, stone.dwItemIndex, isRetry && former.Last is { } last && last.Made(stone) ? last.Before : stone.pOptionIndex, options);
        return BagOf(player).Update(stone with { pOptionIndex = options });
    }

    /// <summary>
    /// Serves both to undo a carving and to keep it, as isRollback tells. Without a stone from
    /// Settle the request fails.
    /// </summary>
    private E_RESULT RollBack(Player player, CS_SoulStoneCarveRollback request) => OptionChanges.Settle(player, request.soulStoneMain, request.isRollback) is { } stone
        ? Reply(player, new SC_SoulStoneCarveRollback { eResult = SUCCESSED, soulStoneMain = stone.itemSerial, newSoulStone = stone, isRollback = request.isRollback }, stone.itemSerial)
        : FAILED_NOT_EXIST;
}
