/// <summary>What the player asks of his guild: checked as far as the client can, confirmed where it costs something, and sent.</summary>
public sealed partial class GuildInformation
{
    /// <summary>
    /// Accepting needs room in the guild. When it is full the player gets a message and nothing is
    /// sent.
    /// </summary>
    public void RequestGuildJoinAccept(long charNo)
    {
        // The comparison is strict: with a maximum of 30, a count of 29 lets the request go and 30
        // does not.
        if (MemberListCount < m_guild.maxMemberCount)
            PacketFlow_Guild.Send_CS_GuildJoinAccept(charNo);
        else
            UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_14);
    }

    /// <summary>
    /// Sent only for the master or a sub-master; for anyone else the call ends without a message.
    /// </summary>
    public void RequestGuildJoinReject(long charNo)
    {
        if (ChecktGuildAuth())
            PacketFlow_Guild.Send_CS_GuildJoinReject(charNo);
    }

    /// <summary>
    /// Guarded like the rejection of an applicant. The member list is not touched here.
    /// </summary>
    public void RequestGuildKick(long charNo)
    {
        if (ChecktGuildAuth())
            PacketFlow_Guild.Send_CS_GuildKick(charNo);
    }

    /// <summary>
    /// Passes straight through: neither the role nor the number of sub-masters is checked here, so
    /// a caller that depends on either looks first.
    /// </summary>
    public void RequestGuildSubMaster(long userNo, long charNo, string charNick) => PacketFlow_Guild.Send_CS_GuildSubMaster(userNo, charNo, charNick);

    public void RequestGuildSubMasterRemove(long userNo, long charNo, string charNick) => PacketFlow_Guild.Send_CS_GuildSubMasterRemove(userNo, charNo, charNick);

    public void RequestGuildMasterChange(long userNo, long charNo, string charNick) => PacketFlow_Guild.Send_CS_GuildMasterChange(userNo, charNo, charNick);

    /// <summary>
    /// Only sends. The local guild data stay as they are until GuildLeave or ClearGuildInfo runs.
    /// </summary>
    public void RequestGuildLeave() => PacketFlow_Guild.Send_CS_GuildLeave();

    public void RequestGuildChangeNotice(string notice, bool isNoticeHide)
    {
        if (ChecktGuildAuth())
            PacketFlow_Guild.Send_CS_GuildChangeNotice(notice, isNoticeHide);
    }

    /// <param name="onAgreed">The player pays for it from the guild's gold.</param>
    public void RequestGuildAdvertiseRegist(string intro, Action onAgreed)
    {
        // A missing price counts as 0. Having exactly the price is enough: at a price of 1000, 999
        // gold brings the message and 1000 brings the question. The gold held locally is not
        // reduced here.
        if (m_guild.gold < CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildAdvertiseRegistGold, 0))
            UI_BMessageBox.Show(TextEnum.GUILD_MAIN_01);
        else
            GuildWindows.Ask(TextEnum.GUILD_MAIN_03, () =>
            {
                PacketFlow_Guild.Send_CS_GuildAdvertiseRegist(intro);
                // Runs directly after sending, without waiting for an answer, so the callback must
                // not take the advertisement as registered.
                onAgreed();
            });
    }

    public void RequestGuildAdvertiseRemove() => PacketFlow_Guild.Send_CS_GuildAdvertiseRemove();

    /// <param name="joinReqType">Applications are welcome.</param>
    public void RequestGuildChangeSetting(int limitLv, int limitArea, bool autoJoin, bool joinReqType, bool isAutoGuildWar, int autoPickFloor) =>
        PacketFlow_Guild.Send_CS_GuildChangeSetting(
            limitLv, limitArea, autoJoin ? E_GUILD_JOIN_TYPE.AUTO : E_GUILD_JOIN_TYPE.MANUAL,
            joinReqType ? E_GUILD_JOIN_REQ_TYPE.ALLOW : E_GUILD_JOIN_REQ_TYPE.REJECT, isAutoGuildWar, autoPickFloor);

    /// <summary>
    /// The spread enumerates the sequence once, at the call, into a new collection; a null sequence
    /// would throw.
    /// </summary>
    public void RequestGuildCategoryChange(IEnumerable<E_GUILD_CATEGORY> categories) => PacketFlow_Guild.Send_CS_GuildChangeCategory([.. categories]);

    public void RequestGuildDonation(int gold, int relicCount) => PacketFlow_Guild.Send_CS_GuildDonation(gold, relicCount);

    public void RequestGuildDonationReward() => PacketFlow_Guild.Send_CS_GuildDonationReward();

    public void RequestGuildWeeklyReward() => PacketFlow_Guild.Send_CS_GuildMemberWeeklyRewardReceive();

    /// <summary>
    /// The experience sent is the one the caller passes, not the one in m_guild.
    /// </summary>
    public void RequestGuildGrowUp(int relic, long nowExp) => PacketFlow_Guild.Send_CS_GuildGrowUp(relic, nowExp);

    public void RequestGuildAttend() => PacketFlow_Guild.Send_CS_GuildAttend();

    public void RequestGuildAttendReward() => PacketFlow_Guild.Send_CS_GuildAttendanceReward();

    public void ReqGuildNews(int page) => PacketFlow_Guild.Send_CS_GuildNews(page);

    /// <summary>
    /// iNeedGuildPrice is compared with the guild's relics, and openBuffLevel with the guild's
    /// level. Gold and relics are read from m_guild when the callback runs, so what is sent is the
    /// stock at that moment and not at the time of the question. The category is narrowed to ushort
    /// and must fit 0 to 65535.
    /// </summary>
    public void RequestGuildBuffActive(int iNeedGuildGold, int iNeedGuildPrice, string buffName, int category, int openBuffLevel) => AskForBuff(
        iNeedGuildGold, iNeedGuildPrice, openBuffLevel, TextEnum.GUILD_BUFF_07, buffName,
        () => PacketFlow_Guild.Send_CS_GuildBuffActive((ushort)category, m_guild.gold, m_guild.relic));

    /// <summary>
    /// Checked like the activation, with another question. nowBuffLevel is only passed on, while
    /// openBuffLevel is the guild level required.
    /// </summary>
    public void RequestGuildBuffLevelUp(int iNeedGuildGold, int iNeedGuildPrice, string buffName, int category, int nowBuffLevel, int openBuffLevel) => AskForBuff(
        iNeedGuildGold, iNeedGuildPrice, openBuffLevel, TextEnum.GUILD_BUFF_03, buffName,
        () => PacketFlow_Guild.Send_CS_GuildBuffLevelUp((ushort)category, (ushort)nowBuffLevel, m_guild.gold, m_guild.relic));

    /// <summary>The player buys it for himself.</summary>
    public void RequestGuildBuffBuy(int nowCategory, int needRelicPiece, string buffName, int nowBuffLevel)
    {
        // Paid with the selected character's own guild marks, so neither the guild's stock nor a
        // role is looked at. Without a selected character the marks count as 0.
        if ((UserDataStorage.AccountInfo.Value.SelectedCharacter?.GuildMark ?? 0) < needRelicPiece)
        {
            UI_BMessageBox.Show(TextEnum.GUILD_BUFF_02);
            return;
        }
        GuildWindows.Ask(TextEnum.GUILD_BUFF_01.Text(buffName), () => PacketFlow_Guild.Send_CS_GuildMemberBuyBuff((ushort)nowCategory, (ushort)nowBuffLevel));
    }

    /// <summary>A purchase from the guild's own means.</summary>
    private void AskForBuff(int gold, int relic, int level, TextEnum question, string buffName, Action send)
    {
        // Without the role nothing happens, not even a message.
        if (!ChecktGuildAuth())
            return;

        // Both are worked out first so that the message can name what is short. For a price of 500
        // gold and 20 relics, a guild with 400 and 30 gets GUILD_BUFF_04, one with 600 and 10 gets
        // GUILD_BUFF_05, and one with 400 and 10 gets GUILD_BUFF_06.
        var (hasGold, hasRelic) = (m_guild.gold >= gold, m_guild.relic >= relic);
        // The level goes first: a guild both too low and too poor is told only of its level.
        if (m_guild.guildLevel < level)
            UI_BMessageBox.Show(TextEnum.GUILD_BUFF_08);
        else if (!hasGold || !hasRelic)
            UI_BMessageBox.Show(hasRelic ? TextEnum.GUILD_BUFF_04 : hasGold ? TextEnum.GUILD_BUFF_05 : TextEnum.GUILD_BUFF_06);
        else
            GuildWindows.Ask(question.Text(buffName), send);
    }
}
