/*
 * Handles what a player does with guilds from the outside: rankings, searches, looking at another
 * guild, applying, and founding one. Replies are mostly stored in Search, and screens learn of
 * them through RxGuildRankBoard or the notification of GuildSearchInfo. Founding takes two round
 * trips: the name check opens a purchase popup, and only its confirmation sends the real request.
 * A visit to another guild is remembered in a static flag between request and reply, which decides
 * whether the guild page opens.
 */
using Engine;

/// <summary>Other guilds: searches, rankings, applications, and founding one.</summary>
public static partial class PacketFlow_Guild
{
    private const string CreateIcon = "Icon_Guild_Normal";

    /// <summary>The player waits for the screen of another guild, however late the reply.</summary>
    private static bool s_isVisiting;

    /// <summary>A page of a ranking has arrived.</summary>
    public static XAction RxGuildRankBoard { get; } = new();

    public static void Send_CS_GuildRankListMine(E_RANK_INDEX rankIndex) => Send(new CS_GuildRankListMine { rank_index = rankIndex });

    public static void Send_CS_GuildRankBoard(int page, E_RANK_INDEX rankIndex) => Send(new CS_GuildRankBoard { rank_index = rankIndex, page = page });

    public static void Send_CS_GuildRankListSearch(int page, string guildName, E_RANK_INDEX rankIndex) =>
        Send(new CS_GuildRankListSearch { rank_index = rankIndex, guildName = guildName, page = page });

    public static void Send_CS_GuildAdvertiseSearch(string guildName, int page, bool isCheckQualify) =>
        Send(new CS_GuildAdvertiseSearch { page = page, guildName = guildName, isCheckQualify = isCheckQualify });

    /// <param name="showGuildUI">The reply opens the guild screen for it.</param>
    public static void Send_CS_GuildSearchDetailInfo(long guildNo, bool showGuildUI)
    {
        // Set before sending, so that the handler finds it when the reply comes. The reply itself
        // does not say why it was requested, and the latest call decides.
        s_isVisiting = showGuildUI;
        var request = new CS_GuildSearchDetailInfo { guildNo = guildNo };
        // Only a visit, for which the player waits, takes the lock; a lookup in the background
        // does not.
        if (showGuildUI)
            PacketFlow.LockAndSend(request);
        else
            Send(request);
    }

    public static void Send_CS_GuildSearchMemberList(long guildNo) => Send(new CS_GuildSearchMemberList { guildNo = guildNo });

    public static void Send_CS_GuildCreateCheck(string guildName) => PacketFlow.LockAndSend(new CS_GuildCreateCheck { guildName = guildName });

    public static void Send_CS_GuildCreate(string guildName, E_GUILD_CATEGORY[] categories) => PacketFlow.LockAndSend(new CS_GuildCreate { guildName = guildName, categoryArr = categories });

    public static void Send_CS_GuildJoinReq(long guildNo) => PacketFlow.LockAndSend(new CS_GuildJoinReqReg { guildNo = guildNo });

    public static void Send_CS_GuildJoinReqList() => Send(new CS_GuildJoinReqList());

    public static void Send_CS_GuildJoinReqCancel(long guildNo) => PacketFlow.LockAndSend(new CS_GuildJoinReqCancel { guildNo = guildNo });

    public static void Recv_SC_GuildRankBoard(SC_GuildRankBoard reply)
    {
        Search.ResponseGuildRankBoard(reply.page, reply.guildScoreArr, reply.topBoardTotalCount, reply.rank_index);
        // Raised once the page is stored, so that listeners can read it from Search.
        RxGuildRankBoard.DoEach();
    }

    public static void Recv_SC_GuildRankListSearch(SC_GuildRankListSearch reply)
    {
        // A bad name is explained to the player; other failures end here without a message.
        if (ShowBadName(reply.result) || reply.result != E_RESULT.SUCCESSED)
            return;
        // An empty result shows a message and leaves the earlier search result in place.
        if (reply.guildInfoArr.Length == 0)
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_01);
        else
            Search.ResponseGuildRankSearch(reply.page, reply.guildInfoArr, reply.totalSearchResultCount, reply.rank_index);
    }

    public static void Recv_SC_GuildAdvertiseSearch(SC_GuildAdvertiseSearch reply)
    {
        if (ShowBadName(reply.result) || reply.result != E_RESULT.SUCCESSED)
            return;
        Search.OnRecvAdvertiseSearch(reply.page, reply.searchInfo, reply.totalAdvertiseCount);
        UserDataStorage.GuildSearchInfo.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_GuildSearchDetailInfo(SC_GuildSearchDetailInfo reply)
    {
        PacketLock<CS_GuildSearchDetailInfo>.Unlock();
        // The page is opened only if the guild screen is not up already. This happens before the
        // result is examined, so it does not depend on the guild being found.
        if (s_isVisiting && !PacketFlow.TryGetScreen<UI_GuildSystem>(out _))
        {
            UIManager.instance.PageController.Open<UIPage_Guild>();
            if (GuildManager.instance is var manager && manager.Exists())
                manager.IsOnlyShowOtherGuild = true;
        }
        // One reply uses up the flag, so that a further reply does not open the page again.
        s_isVisiting = false;

        if (reply.result == E_RESULT.FAILED_NOT_EXIST)
            UI_BMessageBox.Show(TextEnum.GUILD_RANK_07);
        else if (reply.result == E_RESULT.SUCCESSED)
            Search.ResponseGuildGuildSearchDetailInfo(reply.guildInfo);
    }

    public static void Recv_SC_GuildSearchMemberList(SC_GuildSearchMemberList reply) => Guild.ResponseGuildSearchMemberList(reply);

    /// <summary>The name is free: the player is asked to pay.</summary>
    public static void Recv_SC_GuildCreateCheck(SC_GuildCreateCheck reply)
    {
        PacketLock<CS_GuildCreateCheck>.Unlock();
        if (ShowWhyNotCreated(reply.result))
            return;

        var cost = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildCreateRuby, 0);
        // The selected character's own cash pays first, up to the price, and the popup gets the
        // rest separately. At a cost of 500, cash of 200 gives 200 and 300; cash of 800 gives 500
        // and 0.
        var fromCharacter = Math.Min(UserDataStorage.AccountInfo.Value.SelectedCharacterCash, cost);
        var popup = UIManager.instance.GetOrNew<UI_Purchase_Popup>();
        popup.UpdateViewSubImage(TextEnum.GUILD_JOIN_16.Text(), TextEnum.GUILD_JOIN_14.Text(reply.guildName), CreateIcon, cost - fromCharacter, fromCharacter);
        popup.OnClosed = result =>
        {
            // GetOrNew can return the same popup again, so the handler removes itself first. Left
            // in place, it could send this guild's founding when the popup is closed for another
            // purchase.
            popup.OnClosed = null;
            // Any other way of closing sends nothing. The categories are read at this moment, not
            // when the name was checked.
            if (result == DialogResults.Ok)
                Send_CS_GuildCreate(reply.guildName, Search.GuildCategoriesForCreate);
        };
    }

    public static void Recv_SC_GuildCreate(SC_GuildCreate reply)
    {
        PacketLock<CS_GuildCreate>.Unlock();
        // The balances left after paying come from the reply, and are passed on only on success.
        if (!ShowWhyNotCreated(reply.result))
            Search.ResponseGuildCreate(reply.remainDiamond, reply.remainDiamondBonus, reply.remainRuby);
    }

    public static void Recv_SC_GuildJoinReqList(SC_GuildJoinReqList reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Search.ResponseJoinGuildReqList(reply.guildJoinReqInfoArr);
    }

    public static void Recv_SC_GuildJoinReq(SC_GuildJoinReqReg reply)
    {
        PacketLock<CS_GuildJoinReqReg>.Unlock();
        // Null covers success as well as refusals without a text here; both go to ShowFailure
        // below. A full list of applicants and a full guild share one text.
        TextEnum? refusal = reply.result switch
        {
            E_RESULT.FAILED_GUILD_JOIN_REQ_REJECT => TextEnum.GUILD_JOIN_15,
            E_RESULT.FAILED_GUILD_ADVERTISE_EXPIRE => TextEnum.GUILD_JOIN_03,
            E_RESULT.FAILED_GUILD_RECRUIT_LIMIT_CONDITION => TextEnum.GUILD_JOIN_06,
            E_RESULT.FAILED_GUILD_REQ_RECV_MAX or E_RESULT.FAILED_GUILD_MEMBERS_MAX => TextEnum.GUILD_JOIN_04,
            E_RESULT.FAILED_GUILD_REQ_MAX => TextEnum.GUILD_JOIN_08,
            E_RESULT.FAILED_NOT_ENOUGH_COIN => TextEnum.GUILD_JOIN_07,
            _ => null,
        };
        if (refusal is { } text)
            UI_BMessageBox.Show(text);
        else
            ShowFailure(reply.result);
        // Runs after refusals too and gets the whole reply, so ResponseJoinGuildReq has the result
        // at hand.
        Search.ResponseJoinGuildReq(reply);
    }

    public static void Recv_SC_GuildJoinReqCancel(SC_GuildJoinReqCancel reply)
    {
        PacketLock<CS_GuildJoinReqCancel>.Unlock();
        if (!ShowFailure(reply.result))
            Search.ResponseGuildJoinReqCancel(reply.guildNo);
    }

    /// <summary>
    /// True only for the three results about the name itself. Success gives false, like any
    /// unrelated failure, so callers test the result once more.
    /// </summary>
    private static bool ShowBadName(E_RESULT result)
    {
        var isBad = result is E_RESULT.FAILED_GUILD_NAME or E_RESULT.FAILED_INVALID_STRING or E_RESULT.FAILED_FORBIDDEN_KEYWORD;
        if (isBad)
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_13);
        return isBad;
    }

    /// <inheritdoc cref="ShowFailure"/>
    private static bool ShowWhyNotCreated(E_RESULT result)
    {
        // Too little cash leads to the shop instead of a message. ShowBadName comes before
        // ShowFailure, so that a bad name is explained only once.
        if (result == E_RESULT.FAILED_GUILD_NAME_ALREADY_EXIST)
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_12);
        else if (result == E_RESULT.FAILED_NOT_ENOUGH_CASH)
            ShopManager.instance.ShowBuyDiamond();
        else if (!ShowBadName(result))
            ShowFailure(result);
        // Taken from the result and not from what was shown, so each failure stops the caller,
        // including the one that opened the shop.
        return result != E_RESULT.SUCCESSED;
    }
}
