public static partial class PacketFlow_Item
{
    public static void CS_ItemPolishOptionOpen(int itemSerial, int atIndex) { }

    public static void CS_SoulStoneCarve(ItemGrowInfo_SoulStoneCraft model, bool isAgain) { }

    public static void CS_SoulStoneCarveRollback(InvenItemClient item, bool isRollback) { }

    public static void SC_ItemLevelup(SC_ItemGrowLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemGrowLv);

    public static void SC_ItemOverLevel(SC_ItemGrowOverLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemGrowOverLv);

    public static void SC_ItemCompose(SC_ItemGrowCompose reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemGrowCompose);

    public static void SC_ItemUpgrade(SC_ItemGrowUpgrade reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemGrowUpgrade);

    public static void SC_ItemSoulStoneAttach(SC_ItemSoulStoneAttach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemSoulStoneAttach);

    public static void SC_ItemSoulStoneDetach(SC_ItemSoulStoneDetach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemSoulStoneDetach);

    public static void SC_SoulStoneGrowLv(SC_SoulStoneGrowLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_SoulStoneGrowLv);

    public static void SC_ItemMagicEnchant(SC_ItemMagicEnchant reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemMagicEnchant);

    public static void SC_ItemSuccession(SC_ItemSuccession reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemSuccession);

    public static void SC_SoulStoneUpgrade(SC_SoulStoneUpgrade reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_SoulStoneUpgrade);

    public static void SC_SoulStoneCarve(SC_SoulStoneCarve reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_SoulStoneCarve);

    public static void SC_SoulStoneCarveRollback(SC_SoulStoneCarveRollback reply) => ApplyGrowth(reply, reply.eResult, Store.SC_SoulStoneCarveRollback);

    public static void SC_ItemOptionTransfer(SC_ItemOptionTransfer reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemOptionTransfer);

    public static void SC_ItemChangeRandomOption(SC_ChangeRandomOption reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemRandomOptionChange);

    public static void SC_ItemChangeRandomOptionRollback(SC_ChangeRandomOptionRollback reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemRandomOptionChangeRollback);

    public static void SC_ItemPolishLevelup(SC_ItemPolishGrowLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemGrowPolishLevelup);

    public static void SC_ItemPolishOptionChange(SC_ItemPolishOptionChange reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemGrowPolishOptionChange);

    public static void SC_ItemAttributeGrowLv(SC_ItemAttributeGrowLv reply) => ApplyGrowth(reply, reply.eResult, Store.OnSC_ItemAttributeGrowLv);

    public static void SC_ItemAttributeSuccession(SC_ItemAttributeSuccession reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemAttributeSuccession);

    public static void SC_ItemEthosAttach(SC_ItemEthosAttach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemEthosAttach);

    public static void SC_ItemEthosDetach(SC_ItemEthosDetach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemEthosDetach);

    public static void SC_ItemDecomposition(SC_ItemDecomposition reply) => ApplyGrowth(reply, reply.result, done => FinishDecomposition(done, waitForPopup: false));

    private static void ApplyGrowth<T>(T reply, E_RESULT result, Action<T> apply) where T : Packet
    {
        if (Succeeded(reply, result))
            apply(reply);
    }
}
