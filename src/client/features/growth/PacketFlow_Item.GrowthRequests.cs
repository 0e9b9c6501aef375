// The requests of item growth. Each is dropped while the one before it awaits its reply.
public static partial class PacketFlow_Item
{
    private static bool IsPolishingLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLockPolishing();

    /// <summary>
    /// The caller's factory runs first, even if an earlier request is still pending. When it
    /// returns null, nothing is locked or sent.
    /// </summary>
    public static void CS_ItemLevelup(Func<CS_ItemGrowLv?> createPacket) => SendIfMade(createPacket());

    public static void CS_ItemUpgrade(Func<CS_ItemGrowUpgrade?> createPacket) => SendIfMade(createPacket());

    public static void CS_ItemUpgrade(InvenItemClient targetItem) => PacketFlow.LockAndSend(new CS_ItemGrowUpgrade { targetItem = targetItem.serial });

    public static void CS_ItemCompose(ItemGrowInfo_Compose growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    public static void CS_ItemOverLevel(ItemGrowInfo_OverLevel growth)
    {
        // Set before sending, so that it is in place when the lock begins. If no reply comes in
        // time, the refusal branch of SC_ItemOverLevel does not run, and this gives the bag back
        // instead.
        PacketLock<CS_ItemGrowOverLv>.OnTimeOver = static () => UI_DevelopmentWindow.IgnoresBag = false;
        PacketFlow.LockAndSend(growth.CreatePacket());
    }

    public static void CS_ItemMagicEnchant(ItemGrowInfo_Strong growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    public static void CS_ItemSuccession(ItemGrowInfo_Succession growth) => PacketFlow.LockAndSend(growth.CreateItemSuccessionPacket());

    public static void CS_ItemAttributeSuccession(ItemGrowInfo_Succession growth, int userCash) => PacketFlow.LockAndSend(growth.CreateItemAttributeSuccession(userCash));

    public static void CS_ItemOptionTransfer(int itemSerialMain, int itemSerialMaterial, int useUserCash) =>
        PacketFlow.LockAndSend(new CS_ItemOptionTransfer { itemSerialMain = itemSerialMain, itemSerialMaterial = itemSerialMaterial, reqUseUserCash = useUserCash });

    /// <param name="itemSerials">Null for the model's main item.</param>
    public static void CS_ItemDecomposition(ItemGrowInfo_Decomposition decompositionInfo, int itemCount, List<int>? itemSerials) =>
        SendDecomposition(decompositionInfo.CreatePacket(itemCount, itemSerials), isList: itemSerials is not null);

    /// <summary>
    /// Decomposes one item without a model. As it does not count as a list, the reply may play the
    /// release effect if the item is a pet.
    /// </summary>
    public static void CS_ItemDecomposition(int itemSerial, int cnt = 0) =>
        SendDecomposition(new() { itemSerialVec = [new() { itemSerial = itemSerial, itemCount = cnt }] }, isList: false);

    public static void CS_ItemPolishLevelup(ItemGrowInfo_Polishing growth) => SendPolishing(growth.CreatePacket());

    public static void CS_ItemPolishOptionOpen(int itemSerial, byte optionIndex) => SendPolishing(new CS_ItemPolishOptionOpen { itemSerial = itemSerial, optionIndex = optionIndex });

    /// <summary>
    /// The index travels as a byte, so it has to lie within 0 to 255.
    /// </summary>
    public static void CS_ItemPolishOptionChange(int itemSerial, int workingOptionIndex) =>
        SendPolishing(new CS_ItemPolishOptionChange { itemSerialMain = itemSerial, optionIndex = (byte)workingOptionIndex });

    public static void CS_ItemPolishOptionChangeCommit(int itemSerial, byte workingOptionIndex, bool commit) =>
        SendPolishing(new CS_ItemPolishOptionChangeCommit { itemSerialMain = itemSerial, optionIndex = workingOptionIndex, isCommit = Convert.ToByte(commit) });

    public static void CS_ItemSoulStoneAttach(ItemGrowInfo_SoulStoneEquip growth) => PacketFlow.LockAndSend(growth.CreateAttachPacket());

    public static void CS_ItemSoulStoneDetach(ItemGrowInfo_SoulStoneEquip growth) => PacketFlow.LockAndSend(growth.CreateDetachPacket());

    public static void CS_SoulStoneGrowLv(ItemGrowInfo_SoulStoneLevelup growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    public static void CS_SoulStoneUpgrade(ItemGrowInfo_SoulStoneUpgrade growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    public static void CS_SoulStoneCarve(ItemGrowInfo_SoulStoneCraft growth, bool isRetryCarve) => PacketFlow.LockAndSend(growth.CreatePacket(isRetryCarve));

    /// <summary>
    /// A null item makes a null request, which SendIfMade drops.
    /// </summary>
    public static void CS_SoulStoneCarveRollback(InvenItemClient? item, byte rollback) =>
        SendIfMade(item is null ? null : new CS_SoulStoneCarveRollback { soulStoneMain = item.serial, isRollback = rollback });

    public static void CS_ItemAttributeGrowLv(ItemGrowInfo_Attribute growth) => PacketFlow.LockAndSend(growth.CreatePacket());

    /// <summary>
    /// Without a ticket the material is Invalid_Serial. The cash amount is narrowed from long to
    /// int and has to fit into it; the option indices become unsigned, so they must not be
    /// negative.
    /// </summary>
    public static void CS_ItemChangeRandomOption(int mainItemSerial, InvenItemClient? ticket, List<int> lockOption, long lockUseUserCash) => PacketFlow.LockAndSend(new CS_ChangeRandomOption
    {
        itemSerialMain = mainItemSerial,
        itemSerialMaterial = ticket?.serial ?? InvenItemClient.Invalid_Serial,
        reqLockUseUserCash = (int)lockUseUserCash,
        lockOptionIndexArr = [.. lockOption.Select(option => (uint)option)],
    });

    /// <summary>Its lock goes by the name of the reply.</summary>
    public static void CS_ItemChangeRandomOptionRollback(int mainItemSerial, bool isRollback)
    {
        // LockAndSend goes by the type of the request, so the check, the lock and the sending are
        // done by hand here. A second call before the reply is dropped.
        if (PacketLock<SC_ChangeRandomOptionRollback>.IsLock)
            return;

        // Locked before sending, so that the reply cannot come before there is a lock to release.
        PacketLock<SC_ChangeRandomOptionRollback>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_ChangeRandomOptionRollback { itemSerialMain = mainItemSerial, isRollback = Convert.ToByte(isRollback) });
    }

    /// <summary>
    /// Null stands for a request that could not be made or is not allowed. It must not reach the
    /// lock, because no reply would come to release it.
    /// </summary>
    private static void SendIfMade<T>(T? request) where T : Packet
    {
        if (request is not null)
            PacketFlow.LockAndSend(request);
    }

    /// <summary>
    /// Whether polishing is locked is asked at each sending. While it is, the finished request is
    /// dropped without notice.
    /// </summary>
    private static void SendPolishing<T>(T request) where T : Packet => SendIfMade(IsPolishingLocked ? null : request);

    private static void SendDecomposition(CS_ItemDecomposition request, bool isList)
    {
        // The flag belongs to the request in flight and is read by its reply. It changes only when
        // this one was really sent; otherwise a dropped request would overwrite the mark of the
        // pending one.
        if (PacketFlow.LockAndSend(request))
            ItemDecompositionAll = isList;
    }
}
