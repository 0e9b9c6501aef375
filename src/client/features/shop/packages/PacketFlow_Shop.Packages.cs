/*
 * Sends the player's claims for growth, weekly, ultimate and quest packages, and applies the
 * server's replies. A claim goes out through PacketFlow.LockAndSend, and the handler of its reply
 * releases the lock of that request type. The handler then stores the new progress, in
 * SpecialPackageManager or WeekPackageInformation, before it hands over the reward. For packages
 * with steps that order matters, because the closing message depends on the progress just stored.
 */
using BNetwork;

// The claims of packages that pay in steps or by the day.
public static partial class PacketFlow_Shop
{
    private static SpecialPackageManager Packages => SpecialPackageManager.instance;

    public static void CS_ShopGrowthPackageRecvReward(uint productIndex, int recvLevel) =>
        PacketFlow.LockAndSend(new CS_ShopGrowthPackageRecvReward { productIndex = productIndex, recvLevel = recvLevel });

    public static void CS_ShopWeeksPackageRecvReward(uint productIndex) => PacketFlow.LockAndSend(new CS_ShopWeeksPackageRecvReward { productIndex = productIndex });

    public static void CS_ShopUltimatePackageRecvReward() => PacketFlow.LockAndSend(new CS_ShopUltimatePackageRecvReward());

    /// <summary>
    /// Goes out without a lock, so the handler of the reply has none to release and also copes with
    /// a notice that nobody asked for.
    /// </summary>
    public static void CS_ShopUltimateSlotInfo() => NetworkManager.instance.SendToGameServer(new CS_ShopUltimateSlotInfo());

    public static void CS_ShopQuestPackageRecvReward() => PacketFlow.LockAndSend(new CS_ShopQuestPackageRecvReward());

    public static void SC_ShopGrowthPackageRecvReward(SC_ShopGrowthPackageRecvReward reply)
    {
        // Released before the result is looked at, so that a refused claim does not keep the next
        // one locked out.
        PacketLock<CS_ShopGrowthPackageRecvReward>.Unlock();
        if (reply.recvLevel > 0)
            Packages.UpdateGrowPackageInformation(reply.productIndex, reply.recvLevel);

        // A press that came twice is refused, and the player has what he wants.
        if (reply.result == E_RESULT.SUCCESSED)
            TakeStep(reply.resultReward, Packages.Growth, reply.productIndex);
    }

    public static void SC_ShopUltimatePackageRecvReward(SC_ShopUltimatePackageRecvReward reply)
    {
        if (!IsClaimed<CS_ShopUltimatePackageRecvReward>(reply, reply.result))
            return;
        // Must come before TakeStep, which reads the stored count to see whether a step is left.
        // The collected parts stay as they are.
        Packages.UpdateUltimatePackageInformation(reply.recvCount);
        TakeStep(reply.resultReward, Packages.Ultimate, Packages.Ultimate.ProductIndex);
    }

    public static void SC_ShopQuestPackageRecvReward(SC_ShopQuestPackageRecvReward reply)
    {
        if (!IsClaimed<CS_ShopQuestPackageRecvReward>(reply, reply.result))
            return;
        Packages.UpdateQuestPackageInformation(reply.lastRecvQuestIndex);
        TakeStep(reply.resultReward, Packages.Quest, Packages.Quest.ProductIndex);
    }

    public static void SC_ShopWeeksPackageRecvReward(SC_ShopWeeksPackageRecvReward reply)
    {
        if (!IsClaimed<CS_ShopWeeksPackageRecvReward>(reply, reply.result))
            return;
        WeekPackageInformation.Change(reply.productIndex, info => info.UpdateData(reply.productIndex, reply.lastRecvDay));
        PacketFlow.UpdateRewardInvenResult(reply.resultReward);
    }

    public static void SC_ShopUltimateSlotInfo(SC_ShopUltimateSlotInfo notice)
    {
        if (notice.result == E_RESULT.SUCCESSED)
            Packages.UpdateUltimatePackageInformation(notice.ultimateSlotInfo, notice.ultimateRecvCount);
        else
            GameServerHandler.LogOnFail(notice, notice.result);
    }

    /// <summary>
    /// Releases the lock of the request whatever the result, logs a failure, and returns true just
    /// for success, so callers can leave at once on false.
    /// </summary>
    private static bool IsClaimed<TRequest>(Packet reply, E_RESULT result) where TRequest : Packet
    {
        PacketLock<TRequest>.Unlock();
        if (result != E_RESULT.SUCCESSED)
            GameServerHandler.LogOnFail(reply, result);
        return result == E_RESULT.SUCCESSED;
    }

    private static void TakeStep(RewardToInvenResult reward, PackageProgress kind, uint productIndex)
    {
        PacketFlow.UpdateRewardInvenResult(reward);
        // With steps at 10, 20 and 30, a stored value of 20 leaves one open and shows the posted
        // message; 30 leaves none and shows the closing notice.
        if (kind.IsRecvAll(kind.GetDataSource(productIndex)))
            ShopManager.ShowNotice(TextEnum.MESSAGE_Shop_GrowthPackage_02);
        else
            UI_BMessageLine.Show(TextEnum.MESSAGE_Shop_Package_Posted.Text());
    }
}
