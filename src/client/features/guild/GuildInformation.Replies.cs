/// <summary>What the server answers, and what it tells all members.</summary>
public sealed partial class GuildInformation
{
    private static GuildSearchInformation Search => UserDataStorage.GuildSearchInfo.Value;

    /// <summary>
    /// Serves both the reply to the one who made the change and, through
    /// ResponseGuildChangeNoticeDelivery, the notice to all members.
    /// </summary>
    public void ResponseGuildChangeNotice(string notice, bool isNoticeHide)
    {
        (m_guild.notice, m_guild.isNoticeHide) = (notice, isNoticeHide);
        Notify();
    }

    public void ResponseGuildName(string guildName)
    {
        // The same name may come twice, as a reply and as a delivery. When A becomes B, the first
        // call stores A as the name before; without this check the second would store B there and
        // A would be lost.
        if (guildName == m_guild.guildName)
            return;

        (m_guild.beforeGuildName, m_guild.guildName) = (m_guild.guildName, guildName);
        RefreshDisplayName();
        Notify();
    }

    public void ResponseGuildChangeSetting(SC_GuildChangeSetting reply)
    {
        (m_guild.joinType, m_guild.joinReqType) = (reply.joinType, reply.joinReqType);
        (m_guild.guildJoinReqLimitLv, m_guild.guildJoinReqLimitArea) = (reply.limitLv, reply.limitArea);
        (m_guild.isAutoGuildWar, m_guild.autoIndunTowerPickFloor) = (reply.isAutoGuildWar, reply.autoIndunTowerPickFloor);
        Notify();
        GuildManager.instance.AutoIndunPickOn();
    }

    public void ResponseGuildCategoryChange(E_GUILD_CATEGORY[] categoryArr)
    {
        m_guild.categoryArr = categoryArr;
        Notify();
    }

    /// <summary>
    /// Takes the day's donations and the player's currencies as the server gives them, without
    /// subtracting anything here. The donation points in the member list come separately, through
    /// ResponseGuildDonationDelivery.
    /// </summary>
    public void ResponseGuildDonation(SC_GuildDonation reply)
    {
        (m_guild.dayDonationGold, m_guild.dayDonationRelic) = (reply.dayDonationGold, reply.dayDonationRelic);
        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.Gold, reply.retCoin), (CurrencyType.RelicPiece, reply.retRelicCount));
        Notify();
    }

    /// <summary>
    /// True means that the reward has been taken; while it is false, the indicator shows Attention.
    /// </summary>
    public void ResponseGuildDonationReward()
    {
        m_guild.donationRewardFlag = true;
        NotifyReward();
    }

    public void ResponseGuildWeeklyReward()
    {
        m_guild.activityRewardFlag = true;
        NotifyReward();
    }

    /// <summary>
    /// The flag has to be set before the reward event, since CheckIndicatorState reads it there.
    /// Unlike NotifyReward, this sends no notice for the account.
    /// </summary>
    public void ResponseGuildAttend()
    {
        m_guild.attendanceFlag = true;
        Notify();
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    public void ResponseGuildAttendReward()
    {
        m_guild.attendanceRewardFlag = true;
        Notify();
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    /// <summary>The first page replaces what is loaded, the others are put behind it.</summary>
    public void ResponseGuildNews(SC_GuildNews reply)
    {
        m_iTotalNewsListCount = reply.totalNewsCount;
        // Pages are added as they arrive, with no sorting by number, so they have to be asked for
        // in order. Pages 1 and 2 of 20 entries each give 40, and page 1 once more brings it back
        // to 20.
        if (reply.page == 1)
            NewsClear();
        m_guildNewsInfoList.AddRange(reply.newsInfo);
        Notify();
    }

    public void ResponseGuildChangeNameDelivery(SC_GuildChangeNameDelivery notice)
    {
        // A notice for another guild than the player's present one is dropped; the other
        // deliveries with a guild number keep the same rule.
        if (notice.guildNo == m_guild.guildNo)
            ResponseGuildName(notice.guildName);
    }

    public void ResponseGuildChangeNoticeDelivery(SC_GuildChangeNoticeDelivery notice)
    {
        if (notice.guildNo == m_guild.guildNo)
            ResponseGuildChangeNotice(notice.notice, notice.isNoticeHide);
    }

    public void ResponseGuildChangeIntroDelivery(SC_GuildChangeIntroDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;
        (m_guild.introduction, m_guild.advertiseExpireTime) = (notice.intro, notice.advertiseExpireTime);
        Notify();
    }

    public void ResponseGuildGrowUpDelivery(SC_GuildGrowUpDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;
        (m_guild.guildLevel, m_guild.guildExp) = (notice.level, notice.exp);
        // The limits come from the level table, not from the notice. A level that is not in the
        // table changes level and experience but keeps the old limits. The member limit is stored
        // as ushort, so the table value has to stay within 65535.
        if (GuildLevelDataTable.instance.GetData(notice.level) is { } level)
            (m_guild.guildExpMax, m_guild.maxMemberCount) = (level.MaxExp, (ushort)level.MaxMemberCount);
        Notify();
    }

    public void ResponseGuildDonationDelivery(SC_GuildDonationDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;
        // The points have to be in before the sort, which may order by them.
        SetDonationPoint(notice.reqCharNo, notice.totalDonationPoint, notice.thisWeekDonationPoint);
        SortGuildMemberList();
        Notify();
    }

    /// <summary>
    /// Spending also tells those who listen to the war information;
    /// ResponseGuildResourceAddDelivery shares SetResources but leaves that out.
    /// </summary>
    public void ResponseGuildResourceUseDelivery(SC_GuildResourceUseDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;
        SetResources(notice.guildGold, notice.guildRelicPiece, notice.guildTaxCoin, notice.guildTaxCash);
        UserDataStorage.GuildWarInfo.NotifyValueChange(ParameterType.None);
    }

    public void ResponseGuildResourceAddDelivery(SC_GuildResourceAddDelivery notice)
    {
        if (notice.guildNo == m_guild.guildNo)
            SetResources(notice.guildGold, notice.guildRelicPiece, notice.guildTaxCoin, notice.guildTaxCash);
    }

    /// <summary>Open screens show it at the next notice.</summary>
    public void ResponseGuildChangeSettingDelivery(SC_GuildChangeSettingDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;
        (m_guild.joinType, m_guild.joinReqType) = (notice.joinType, notice.joinReqType);
        (m_guild.guildJoinReqLimitLv, m_guild.guildJoinReqLimitArea) = (notice.limitLv, notice.limitArea);
        (m_guild.isAutoGuildWar, m_guild.autoIndunTowerPickFloor) = (notice.isAutoGuildWar, notice.autoIndunTowerPickFloor);
    }

    public void ResponseGuildBuffDelivery(SC_GuildBuffDelivery notice)
    {
        if (notice.guildNo != m_guild.guildNo)
            return;

        // A guild without buffs has null here. The new list is stored in the guild's record at
        // once, so the changes below reach it and not a copy.
        var buffs = m_guild.guildBuffPreset.buffs ??= [];
        // A level-up replaces the entry of its category: level 2 is removed and level 3 goes to
        // the end of the list. Any other delivery type only adds.
        if (notice.deliveryType == E_GUILD_BUFF_DELIVERY.LEVEL_UP && buffs.FindIndex(buff => buff.guildBuffCategory == notice.category) is >= 0 and var old)
            buffs.RemoveAt(old);
        buffs.Add(new() { guildBuffCategory = notice.category, level = notice.buffLevel });
        Notify();
    }

    public void ResponseGuildSubMaster(long charNo)
    {
        // Keeps one entry for each sub-master when the same appointment is reported again.
        if (IsGuildSubMaster(charNo))
            return;

        // He may not be in the member list yet. Then he is entered with user number 0 and an empty
        // name, and his character number still identifies him.
        var member = GetInfo(charNo);
        (m_guild.subMasters.members ??= []).Add(new() { userNo = member?.userNo ?? 0, charNo = charNo, charNick = member?.char_nick ?? "" });
        SetMemberTypeChange(charNo, E_GUILD_MEMBER_TYPE.SUBMASTER);
        NotifyMembers();
    }

    /// <summary>
    /// Both places are cleared independently, so it works for someone who is in only one of them or
    /// in neither.
    /// </summary>
    public void ResponseGuildSubMasterRemove(long charNo)
    {
        SetMemberTypeChange(charNo, E_GUILD_MEMBER_TYPE.NONE);
        if (m_guild.subMasters.members is { } members && members.FindIndex(member => member.charNo == charNo) is >= 0 and var index)
            members.RemoveAt(index);
        NotifyMembers();
    }

    public void ResponseGuildMasterChange(long charNo)
    {
        // The old master has to lose his type before the assignment below, which overwrites the
        // only number used here to find him.
        SetMemberTypeChange(m_guild.masterCharNo, E_GUILD_MEMBER_TYPE.NONE);
        var master = GetInfo(charNo);
        (m_guild.masterCharNo, m_guild.masterUserNo, m_guild.masterCharNick) = (charNo, master?.userNo ?? 0, master?.char_nick ?? "");
        SetMemberTypeChange(charNo, E_GUILD_MEMBER_TYPE.MASTER);
        NotifyMembers();
    }

    /// <summary>The player has left by himself.</summary>
    public void ResponseGuildLeave()
    {
        GuildLeave();
        Notify();
        UserDataStorage.GuildSearchInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>Something has happened to a member or an applicant, who may be the player.</summary>
    public void ResponseGuildDelivery(SC_GuildActionDelivery notice)
    {
        var (charNo, isOwn) = (notice.reqCharNo, notice.reqCharNo == OwnNumber);
        // The first case that fits is taken, so those for the player himself stand above the
        // general ones for the same action. What fits none, such as his own login, does nothing.
        switch (notice.action)
        {
            case E_GUILD_ACTION_DELIVERY.REQ_REG:
                GuildJoinReqUserAdd(notice);
                break;
            case E_GUILD_ACTION_DELIVERY.REQ_ACCEPT when isOwn:
                GuildManager.ForgetOtherGuild();
                Search.ResponseGuildJoinReqCancel(notice.guildNo);
                Notify();
                TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_JOIN_GUILD);
                TellPlayer(isOwn, TextEnum.GUILD_INFIELD_05);
                break;
            case E_GUILD_ACTION_DELIVERY.REQ_REJECT when isOwn:
                Search.ResponseGuildJoinReqCancel(notice.guildNo);
                break;
            // Comes here for another's accept or reject and for any cancel. In all three the
            // request is settled, so the count falls by one and the applicant leaves the list.
            case E_GUILD_ACTION_DELIVERY.REQ_CANCEL or E_GUILD_ACTION_DELIVERY.REQ_ACCEPT or E_GUILD_ACTION_DELIVERY.REQ_REJECT:
                ResponseGuildJOinReject(charNo);
                break;
            case E_GUILD_ACTION_DELIVERY.MEMBER_ADD:
                // Someone already listed is not added again, but the guild chat gets its message
                // each time.
                AddGuildMember(CreateMember(notice));
                TellGuild(TextEnum.GUILD_MEMBER_JOIN, notice.reqCharNick);
                break;
            case E_GUILD_ACTION_DELIVERY.MEMBER_REMOVE:
                ResponseGuildKick(charNo);
                break;
            // For the player himself the whole guild goes; for anyone else the next case only
            // removes that member.
            case E_GUILD_ACTION_DELIVERY.MEMBER_KICK when isOwn:
                UI_BMessageLine.Show(TextEnum.GUILD_MEMBER_17.Text());
                GuildLeave();
                Notify();
                break;
            case E_GUILD_ACTION_DELIVERY.MEMBER_KICK:
                ResponseGuildKick(charNo);
                break;
            case E_GUILD_ACTION_DELIVERY.SUBMASTER_ADD:
                TellPlayer(isOwn, TextEnum.GUILD_MEMBER_18);
                ResponseGuildSubMaster(charNo);
                break;
            case E_GUILD_ACTION_DELIVERY.SUBMASTER_REMOVE:
                TellPlayer(isOwn, TextEnum.GUILD_MEMBER_20);
                ResponseGuildSubMasterRemove(charNo);
                break;
            case E_GUILD_ACTION_DELIVERY.MASTER_CHANGE:
                TellPlayer(isOwn, TextEnum.GUILD_MEMBER_19);
                // Has to come before the change of master, because the removal sets his type to
                // NONE and would undo MASTER if it ran afterwards.
                if (IsGuildSubMaster(charNo))
                    ResponseGuildSubMasterRemove(charNo);
                ResponseGuildMasterChange(charNo);
                break;
            // Only shows the popup; the member type in the list is not changed by this notice.
            case E_GUILD_ACTION_DELIVERY.MEMBER_TYPE_EXCELLENT when isOwn:
                UI_GuildMVPMessage_Popup.Show("", "", useQueue: false, playTime: 5);
                break;
            case E_GUILD_ACTION_DELIVERY.MEMBER_LOGIN when !isOwn:
                ChatManager.instance.EnqueueGuildGreetingMessage(TextEnum.GUILD_MEMBER_LOGIN.Text(notice.reqCharNick), charNo);
                break;
            case E_GUILD_ACTION_DELIVERY.MEMBER_LOGOUT:
                TellGuild(TextEnum.Guild_Message_LogOut, notice.reqCharNick);
                break;
        }
    }

    /// <summary>
    /// Here reqTime is the time of joining, while GuildJoinReqUserAdd stores the same field as the
    /// time of the request.
    /// </summary>
    private static GuildMemberInformation CreateMember(SC_GuildActionDelivery notice) => new()
    {
        userNo = notice.reqUserNo,
        charNo = notice.reqCharNo,
        char_nick = notice.reqCharNick,
        charIndex = notice.reqCharIndex,
        charLevel = notice.reqCharLevel,
        charAtk = notice.reqCharAtk,
        charDef = notice.reqCharDef,
        joinEpochTime = notice.reqTime,
        lastLogoutEpochTime = notice.reqCharLastLogoutEpochTime,
    };

    private static void TellPlayer(bool isOwn, TextEnum text)
    {
        if (isOwn)
            UI_BMessageLine.Show(text.Text());
    }

    private static void TellGuild(string message)
    {
        // An empty text sends nothing, so the chat gets no blank line.
        if (message != "")
            ChatManager.instance.Recv_SC_ChatMessage_System(message, ChatReceiverType.GUILD);
    }

    private static void TellGuild(TextEnum text, string charNick) => TellGuild(text.Text(charNick));

    /// <summary>
    /// For rewards that also concern the account, whose listeners are told before the reward event.
    /// </summary>
    private static void NotifyReward()
    {
        Notify();
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        GuildManager.OnGuildRewardUpdate.DoEach();
    }

    /// <summary>
    /// The values replace the old ones as totals, whether something was spent or added, so a
    /// repeated notice changes nothing. They are stored before the two notices go out, so listeners
    /// read the new amounts.
    /// </summary>
    private void SetResources(long gold, long relic, long taxCoin, long taxCash)
    {
        (m_guild.gold, m_guild.relic, m_guild.siegeTaxCoin, m_guild.siegeTaxCash) = (gold, relic, taxCoin, taxCash);
        Notify();
        GuildManager.OnGuildRewardUpdate.DoEach();
    }
}
