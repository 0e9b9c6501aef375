public static partial class PacketFlow_Guild
{
    /// <summary>
    /// No packet leaves here and the callback is not invoked, so a caller must not make its next
    /// step wait on it.
    /// </summary>
    public static void Send_CS_GuildMemberGreeting(long characterNumber, Action<Packet> callback) { }

    /// <summary>
    /// Sends nothing and takes no packet lock, so a call leaves no wait behind that a reply would
    /// have to end.
    /// </summary>
    public static void Send_CS_GuildChangeName(string guildName, int itemSerial) { }

    /// <summary>
    /// The reply is dropped: neither the stored guild name nor the item count changes through this
    /// method.
    /// </summary>
    public static void Recv_SC_GuildChangeName(SC_GuildChangeName reply) { }

    /// <summary>
    /// It bears the bare name of its packet, without the Recv_ prefix of the other handlers. The
    /// parameter still means the packet, since C# looks only for types in that place and passes
    /// over the method of the same name.
    /// </summary>
    public static void SC_ItemShopGuildReward(SC_ItemShopGuildReward reply) { }

    /// <summary>
    /// Constantly 0, so a caller that compares it with a running time from zero upwards finds the
    /// moment already reached.
    /// </summary>
    public static float NextGuildMemberListRequestableTime => 0;

    /// <summary>
    /// Constantly false, and no request goes out. A caller that branches on the result takes its
    /// "not sent" path each time.
    /// </summary>
    public static bool Send_CS_GuildMemberInfoList() => false;

    public static void Recv_SC_CharacterGreetingInit(SC_CharacterGreetingInit reply) { }

    public static void Recv_SC_GuildRankListSearch(SC_GuildRankListSearch reply) { }

    public static void Recv_SC_GuildSearchDetailInfo(SC_GuildSearchDetailInfo reply) { }

    public static void Recv_SC_GuildSearchMemberList(SC_GuildSearchMemberList reply) { }

    public static void Recv_SC_GuildCreateCheck(SC_GuildCreateCheck reply) { }

    public static void Recv_SC_GuildCreate(SC_GuildCreate reply) { }

    public static void Recv_SC_GuildJoinReqList(SC_GuildJoinReqList reply) { }

    /// <summary>
    /// Method and packet differ in name: the packet is SC_GuildJoinReqReg. Search by the parameter
    /// type, not by the method name, when following this reply.
    /// </summary>
    public static void Recv_SC_GuildJoinReq(SC_GuildJoinReqReg reply) { }

    public static void Recv_SC_GuildJoinReqCancel(SC_GuildJoinReqCancel reply) { }

    /// <summary>
    /// Takes SC_GuildJoinReqRecvList, so the list of requests received, while
    /// Recv_SC_GuildJoinReqList above takes the similarly named SC_GuildJoinReqList. The two are
    /// easily mixed up.
    /// </summary>
    public static void Recv_SC_GuildJoinReqUserList(SC_GuildJoinReqRecvList reply) { }

    public static void Recv_SC_GuildJoinReqRecvListSummary(SC_GuildJoinReqRecvListSummary reply) { }

    public static void Recv_SC_GuildJoinReqRecvListLive(SC_GuildJoinReqRecvListLive reply) { }

    /// <summary>
    /// The packet here is SC_GuildJoinReqAccept; the method name leaves out the "Req".
    /// </summary>
    public static void Recv_SC_GuildJoinAccept(SC_GuildJoinReqAccept reply) { }

    /// <summary>
    /// As with the acceptance, the packet has a "Req" that the method name lacks:
    /// SC_GuildJoinReqReject.
    /// </summary>
    public static void Recv_SC_GuildJoinReject(SC_GuildJoinReqReject reply) { }

    /// <summary>
    /// The packet is SC_GuildMemberList, although the method, like Send_CS_GuildMemberInfoList,
    /// speaks of an info list.
    /// </summary>
    public static void Recv_SC_GuildMemberInfoList(SC_GuildMemberList reply) { }

    public static void Recv_SC_GuildMemberListSummary(SC_GuildMemberListSummary reply) { }

    public static void Recv_SC_GuildMemberListLive(SC_GuildMemberListLive reply) { }

    /// <summary>
    /// Packet and method differ again: SC_GuildMemberKick arrives at Recv_SC_GuildKick, as
    /// SC_GuildMemberLeave does at Recv_SC_GuildLeave.
    /// </summary>
    public static void Recv_SC_GuildKick(SC_GuildMemberKick reply) { }

    public static void Recv_SC_GuildLeave(SC_GuildMemberLeave reply) { }

    public static void Recv_SC_GuildMemberAttendanceList(SC_GuildMemberAttendanceList reply) { }

    /// <summary>
    /// Its packet is SC_GuildSubMasterAdd; the removal has a method and a packet of its own below.
    /// </summary>
    public static void Recv_SC_GuildSubMaster(SC_GuildSubMasterAdd reply) { }

    public static void Recv_SC_GuildSubMasterRemove(SC_GuildSubMasterRemove reply) { }

    public static void Recv_SC_GuildMasterChange(SC_GuildMasterChange reply) { }

    public static void Recv_SC_GuildAttend(SC_GuildAttend reply) { }

    /// <summary>
    /// Takes SC_GuildAttendanceRewardReceive; the donation reward below likewise drops "Receive"
    /// from the method name only.
    /// </summary>
    public static void Recv_SC_GuildAttendanceReward(SC_GuildAttendanceRewardReceive reply) { }

    public static void Recv_SC_GuildDonation(SC_GuildDonation reply) { }

    public static void Recv_SC_GuildDonationReward(SC_GuildDonationRewardReceive reply) { }

    public static void Recv_SC_GuildBuffActive(SC_GuildBuffActive reply) { }

    public static void Recv_SC_GuildBuffLevelUp(SC_GuildBuffLevelUp reply) { }

    public static void Recv_SC_GuildMemberBuyBuff(SC_GuildMemberBuyBuff reply) { }

    public static void Recv_SC_GuildChangeNotice(SC_GuildChangeNotice reply) { }

    public static void Recv_SC_GuildChangeSetting(SC_GuildChangeSetting reply) { }

    public static void Recv_SC_GuildAdvertiseRegist(SC_GuildAdvertiseRegist reply) { }

    public static void Recv_SC_GuildAdvertiseSearch(SC_GuildAdvertiseSearch reply) { }

    public static void Recv_SC_GuildAdvertiseRemove(SC_GuildAdvertiseRemove reply) { }

    public static void Recv_SC_GuildGrowUp(SC_GuildGrowUp reply) { }

    public static void Recv_SC_GuildNews(SC_GuildNews reply) { }

    public static void Recv_SC_GuildActionDelivery(SC_GuildActionDelivery reply) { }

    public static void Recv_SC_GuildChangeNameDelivery(SC_GuildChangeNameDelivery reply) { }

    public static void Recv_SC_GuildChangeNoticeDelivery(SC_GuildChangeNoticeDelivery reply) { }

    public static void Recv_SC_GuildChangeIntroDelivery(SC_GuildChangeIntroDelivery reply) { }

    public static void Recv_SC_GuildBuffDelivery(SC_GuildBuffDelivery reply) { }

    public static void Recv_SC_GuildGrowUpDelivery(SC_GuildGrowUpDelivery reply) { }

    public static void Recv_SC_GuildDonationDelivery(SC_GuildDonationDelivery reply) { }

    public static void Recv_SC_GuildResourceUseDelivery(SC_GuildResourceUseDelivery reply) { }

    public static void Recv_SC_GuildResourceAddDelivery(SC_GuildResourceAddDelivery reply) { }

    public static void Recv_SC_GuildChangeSettingDelivery(SC_GuildChangeSettingDelivery reply) { }

    public static void Recv_SC_GuildDetailInfo(SC_GuildDetailInfo reply) { }

    public static void Recv_SC_GuildSubContentInfo(SC_GuildSubContentInfo reply) { }

    public static void Recv_SC_GuildUserInfo(SC_GuildUserInfo reply) { }

    public static void Recv_SC_GuildChangeInfo(SC_GuildChangeInfo reply) { }

    public static void Recv_SC_GuildMemberChangeGuildName(SC_GuildMemberChangeGuildName reply) { }

    public static void Recv_SC_GuildShareMaterial(SC_GuildShareMaterial reply) { }

    public static void Recv_SC_GuildShareMaterialAddDelivery(SC_GuildShareMaterialAddDelivery reply) { }

    public static void Recv_SC_GuildActivity(SC_GuildActivity reply) { }

    public static void Recv_SC_GuildActivityDelivery(SC_GuildActivityDelivery reply) { }

    public static void Recv_SC_GuildMemberTypeChange(SC_GuildMemberTypeChange reply) { }

    public static void Recv_SC_GuildMemberWeeklyRewardReceive(SC_GuildMemberWeeklyRewardReceive reply) { }

    public static void Recv_SC_GuildTowerInfoDelivery(SC_GuildTowerInfoDelivery reply) { }

    public static void Recv_SC_GuildMemberGreeting(SC_GuildMemberGreeting reply) { }

    public static void Recv_SC_GuildMemberGreetingDelivery(SC_GuildMemberGreetingDelivery reply) { }

    public static void Recv_SC_GuildChangeCategory(SC_GuildChangeCategory reply) { }

    public static void Recv_SC_GuildChangeCategoryDelivery(SC_GuildChangeCategoryDelivery reply) { }

    public static void Recv_SC_GuildCheckMasterLastLogoutTime(SC_GuildCheckMasterLastLogoutTime reply) { }

    public static void Recv_SC_GuildMasterChangeBySystem(SC_GuildMasterChangeBySystem reply) { }

    public static void Recv_SC_GuildRankBoard(SC_GuildRankBoard reply) { }
}
