/// <summary>
/// Requests of the guild and what is done with their replies: here its information, its settings and what all members are told; the
/// other parts hold the search, the members and what they do for the guild.
/// </summary>
public static partial class PacketFlow_Guild
{
    /// <summary>
    /// Read from the storage at each use, so the handlers work on the value that is there now.
    /// Keeping it in a field could leave them with an old one.
    /// </summary>
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;

    /// <summary>
    /// Without a guild neither a packet nor a lock comes about. With one, the lock stays until
    /// Recv_SC_GuildChangeInfo lifts it.
    /// </summary>
    public static void Send_CS_GuildChangeInfo()
    {
        if (Guild.IsJoinedGuild())
            PacketFlow.LockAndSend(new CS_GuildChangeInfo());
    }

    /// <summary>
    /// Goes out without a lock, which is why Recv_SC_GuildSubContentInfo has none to lift.
    /// </summary>
    public static void Send_CS_GuildSubContentInfo() => Send(new CS_GuildSubContentInfo());

    /// <summary>
    /// The serial names the item that pays for the change. The reply returns it together with the
    /// count that is left, and Recv_SC_GuildChangeName brings the inventory up to date with both.
    /// </summary>
    public static void Send_CS_GuildChangeName(string guildName, int itemSerial) =>
        PacketFlow.LockAndSend(new CS_GuildChangeName { guildName = guildName, itemSerialMaterial = itemSerial });

    public static void Send_CS_GuildChangeNotice(string notice, bool isNoticeHide) =>
        PacketFlow.LockAndSend(new CS_GuildChangeNotice { notice = notice, isNoticeHide = isNoticeHide });

    /// <summary>
    /// One packet carries all six settings, so the caller passes a value for each, also for those
    /// that the player left alone.
    /// </summary>
    public static void Send_CS_GuildChangeSetting(
        int limitLv, int limitArea, E_GUILD_JOIN_TYPE joinType, E_GUILD_JOIN_REQ_TYPE joinReqType, bool isAutoGuildWar, int autoIndunTowerPickFloor) =>
        PacketFlow.LockAndSend(new CS_GuildChangeSetting
        {
            joinType = joinType,
            joinReqType = joinReqType,
            limitLv = limitLv,
            limitArea = limitArea,
            isAutoGuildWar = isAutoGuildWar,
            autoIndunTowerPickFloor = autoIndunTowerPickFloor,
        });

    public static void Send_CS_GuildAdvertiseRegist(string introduction) => PacketFlow.LockAndSend(new CS_GuildAdvertiseRegist { introduction = introduction });

    public static void Send_CS_GuildAdvertiseRemove() => PacketFlow.LockAndSend(new CS_GuildAdvertiseRemove());

    public static void Send_CS_GuildChangeCategory(E_GUILD_CATEGORY[] categories) => PacketFlow.LockAndSend(new CS_GuildChangeCategory { categoryArr = categories });

    /// <summary>
    /// Pages are asked for without a lock, so a second page can be requested before the first has
    /// come.
    /// </summary>
    public static void Send_CS_GuildNews(int page) => Send(new CS_GuildNews { page = page });

    /// <summary>
    /// Three outcomes follow a successful result. A guild number other than 0 stores the guild; 0
    /// while the client still believes it has a guild makes it leave; 0 without a guild changes
    /// nothing. A failed result is ignored without a message.
    /// </summary>
    public static void Recv_SC_GuildDetailInfo(SC_GuildDetailInfo notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;
        if (notice.info.guildNo != 0)
        {
            // Stored before the notification, because the listeners read the guild from the
            // storage when they redraw.
            Guild.SetGuild(notice.info);
            NotifyBoth();
        }
        else if (Guild.IsJoinedGuild())
        {
            // He was expelled while his connection was lost.
            Guild.ResponseGuildLeave();
        }
    }

    /// <summary>
    /// Fills two storages, the guild and the rank of the previous season in the guild war. Unlike
    /// the handlers beside it, it does not call NotifyBoth.
    /// </summary>
    public static void Recv_SC_GuildSubContentInfo(SC_GuildSubContentInfo notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;
        Guild.SetGuild(notice.info);
        UserDataStorage.GuildWarInfo.Value.SetPreSeasonBundleRank(notice.preSeasonBundleRank);
    }

    public static void Recv_SC_GuildUserInfo(SC_GuildUserInfo notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;
        Guild.SetGuild(notice.info);
        NotifyBoth();
        // Comes after the guild is stored and announced, so whoever refreshes rewards here already
        // reads the new data.
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    public static void Recv_SC_GuildChangeInfo(SC_GuildChangeInfo reply)
    {
        // The lock is lifted before the result is looked at, here and in the other handlers of
        // locked requests. Lifting it only on success would leave the request locked after a
        // refusal.
        PacketLock<CS_GuildChangeInfo>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            NotifyBoth();
    }

    /// <summary>
    /// On success the new name and the remaining item count are stored before the item views are
    /// notified. On failure all of that is skipped, and only the name popup, if open, hears of it.
    /// </summary>
    public static void Recv_SC_GuildChangeName(SC_GuildChangeName reply)
    {
        PacketLock<CS_GuildChangeName>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.ITEM_CHANGETICKET_MSG_03);
            Guild.ResponseGuildName(reply.guildName);
            // The reply brings the count after the use, not the amount used, so it is handed on as
            // it is. Subtracting here would count the item twice.
            UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().UpdateItemStackCount(reply.itemSerialMaterial, reply.MaterialStackAfterConsume);
            UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
            UI_CharacterInfo.NotifyItemInfoPopupValueChanged(reply.itemSerialMaterial, reply.MaterialStackAfterConsume);
        }
        // Outside the success branch on purpose of the flow: the popup gets refusals as well and
        // has to look at the result itself.
        if (PacketFlow.TryGetScreen<UI_NameChangePopup>(out var popup))
            popup.OnRecvChange(reply);
    }

    public static void Recv_SC_GuildChangeNotice(SC_GuildChangeNotice reply)
    {
        PacketLock<CS_GuildChangeNotice>.Unlock();
        // ShowFailure both shows the error and returns true for it, so the notice is stored only
        // after a success.
        if (!ShowFailure(reply.result))
            Guild.ResponseGuildChangeNotice(reply.notice, reply.isNoticeHide);
    }

    public static void Recv_SC_GuildChangeSetting(SC_GuildChangeSetting reply)
    {
        PacketLock<CS_GuildChangeSetting>.Unlock();
        if (!ShowFailure(reply.result))
            Guild.ResponseGuildChangeSetting(reply);
    }

    /// <summary>
    /// A success passes silently: the missing gold gets a message box, and ShowFailure shows a
    /// system message for other failures only. Nothing of the advertisement is stored here.
    /// </summary>
    public static void Recv_SC_GuildAdvertiseRegist(SC_GuildAdvertiseRegist reply)
    {
        PacketLock<CS_GuildAdvertiseRegist>.Unlock();
        if (reply.result == E_RESULT.FAILED_GUILD_NOT_ENOUGH_GOLD)
            UI_BMessageBox.Show(TextEnum.GUILD_MAIN_01);
        else
            ShowFailure(reply.result);
    }

    /// <summary>The notice to all members tells of the change.</summary>
    public static void Recv_SC_GuildAdvertiseRemove(SC_GuildAdvertiseRemove reply)
    {
        PacketLock<CS_GuildAdvertiseRemove>.Unlock();
        ShowFailure(reply.result);
    }

    /// <summary>
    /// The player who made the change stores the categories from this reply;
    /// Recv_SC_GuildChangeCategoryDelivery stores them through the same method when the notice
    /// comes.
    /// </summary>
    public static void Recv_SC_GuildChangeCategory(SC_GuildChangeCategory reply)
    {
        PacketLock<CS_GuildChangeCategory>.Unlock();
        if (!ShowFailure(reply.result))
            Guild.ResponseGuildCategoryChange(reply.categoryArr);
    }

    /// <summary>
    /// A page that could not be fetched is dropped without a message, and there is no lock to lift.
    /// </summary>
    public static void Recv_SC_GuildNews(SC_GuildNews reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildNews(reply);
    }

    public static void Recv_SC_GuildChangeNameDelivery(SC_GuildChangeNameDelivery notice) => Guild.ResponseGuildChangeNameDelivery(notice);

    public static void Recv_SC_GuildChangeNoticeDelivery(SC_GuildChangeNoticeDelivery notice) => Guild.ResponseGuildChangeNoticeDelivery(notice);

    public static void Recv_SC_GuildChangeIntroDelivery(SC_GuildChangeIntroDelivery notice) => Guild.ResponseGuildChangeIntroDelivery(notice);

    public static void Recv_SC_GuildChangeSettingDelivery(SC_GuildChangeSettingDelivery notice) => Guild.ResponseGuildChangeSettingDelivery(notice);

    /// <summary>
    /// The categories are taken over only if the notice is about the player's present guild. The
    /// confirmation goes out in both cases, so do not move it into the condition.
    /// </summary>
    public static void Recv_SC_GuildChangeCategoryDelivery(SC_GuildChangeCategoryDelivery notice)
    {
        if (notice.guildNo == Guild.GetGuildSerial())
            Guild.ResponseGuildCategoryChange(notice.categoryArr);
        Send(new CS_GuildChangeCategoryConfirm());
    }

    /// <summary>
    /// The tower data is stored and announced before AutoIndunPickOn, so that step runs on the new
    /// state.
    /// </summary>
    public static void Recv_SC_GuildTowerInfoDelivery(SC_GuildTowerInfoDelivery notice)
    {
        Guild.SetGuild(notice);
        NotifyBoth();
        GuildManager.instance.AutoIndunPickOn();
    }

    /// <summary>
    /// Bypasses the packet lock. Use it for requests whose handler lifts no lock; one sent through
    /// PacketFlow.LockAndSend needs a matching Unlock in its handler.
    /// </summary>
    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);

    /// <summary>
    /// Screens listen to one storage or the other: the buff board follows GuildInfo, the board of
    /// the player's application GuildSearchInfo. Announcing only one would leave some of them with
    /// old contents.
    /// </summary>
    private static void NotifyBoth()
    {
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
        UserDataStorage.GuildSearchInfo.NotifyValueChange(ParameterType.None);
    }

    private static void ShowError(E_RESULT result) => UI_SystemMessage.Show(ErrorMessageTable.instance.GetDescription(result));

    /// <summary>Tells the player why something did not happen; false when it did.</summary>
    private static bool ShowFailure(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
            ShowError(result);
        return result != E_RESULT.SUCCESSED;
    }

    /// <inheritdoc cref="ShowFailure"/>
    private static bool ShowWhyNoReward(E_RESULT result)
    {
        // FAILED_NOT_EXIST gets a text of its own and returns true. Every other result goes
        // through ShowFailure, so SUCCESSED ends in false and the caller may go on to the reward.
        if (result != E_RESULT.FAILED_NOT_EXIST)
            return ShowFailure(result);
        UI_SystemMessage.Show(TextEnum.GuildWarInformation_7004046.Text());
        return true;
    }
}
