/*
 * Sends the town shop's requests and takes in the server's answers. A stock request notes its tab
 * in ShopManager, which then handles the reply and drops it if the shop has been left meanwhile.
 * The notice of a town buff raises IsHaveTownReward, and the answer to the claim lowers it again.
 */
using BNetwork;

// The town shop's stock, and the buff for staying in a town.
public static partial class PacketFlow
{
    private const float TownAlertSeconds = 5;

    public static void CS_TownShopProductList(int categoryindex, bool showlock)
    {
        // Refreshes in the background pass false, so that the screen is not blocked.
        if (showlock)
            PacketLock<CS_TownShopProductList>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_TownShopProductList { tabIndex = categoryindex, charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber });
        // Must not be 0 when the reply comes, or ShopManager ignores it.
        ShopManager.instance.m_TownShopCategoryIndex = categoryindex;
    }

    public static void SC_TownShopProductList(SC_TownShopProductList reply)
    {
        PacketLock<CS_TownShopProductList>.Unlock();
        ShopManager.instance.Rev_SC_TownShopProductList(reply);
    }

    public static void SC_TownTimeInfo(SC_TownTimeInfo notice)
    {
        var scenes = SceneManager.instance;
        // A notice for a town that the player has left is dropped.
        if (!scenes.IsTownScene() || scenes.CurrentScene?.SceneID != notice.mapIndex)
            return;

        var text = StringUtil.StringAppendFormat(((TextEnum)TownTimeRewardDataTable.instance.GetTextByTime(notice.canBuyTimeSec, notice.mapIndex)).Text());
        UI_SystemMessage_Alert.Tell(text, TownAlertSeconds);
        ChatManager.instance.Recv_SC_ChatMessage_System(text, ChatReceiverType.SERVER);
        scenes.IsHaveTownReward = true;
    }

    /// <param name="mapindex">Not sent: the server knows where the player is.</param>
    public static void CS_BuyTownTimeBuff(int mapindex) => LockAndSend(new CS_BuyTownTimeBuff());

    public static void SC_BuyTownTimeBuff(SC_BuyTownTimeBuff reply)
    {
        PacketLock<CS_BuyTownTimeBuff>.Unlock();
        // Lowered before the result is checked, so a refused claim lowers it too.
        SceneManager.instance.IsHaveTownReward = false;
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }

        // Only the first state is shown; an empty list opens no popup.
        if (reply.stateIndexVec is [var state, ..]
            && RewardItem.CreateRewardItem(E_REWARD_TYPE.BUFF_STATE, state, 1, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false) is { } buff)
            UI_RewardItem_Popup.ShowPopup(buff);
    }
}
