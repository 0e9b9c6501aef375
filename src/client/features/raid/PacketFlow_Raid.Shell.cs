public static partial class PacketFlow_DimensionRaid
{
    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect) { }

    public static void CS_DimensionRaidInviteCancel(uint hostIndex, int gameServerIndex) { }
}

public static partial class PacketFlow_EternalSanctum
{
    public static void Send_CS_IndunTowerAbort() { }

    public static void CS_IndunTowerOccupationRewardInfo() { }

    public static void Send_CS_GuildTowerPick(E_ATTRIBUTE_OPTION_TYPE attributeType, int floor) { }

    public static void Recv_SC_GuildTowerPick(SC_GuildTowerPick reply) { }
}

public static partial class PacketFlow_EternalSanctum
{
    public static void Recv_SC_IndunTowerStatusNotify(SC_IndunTowerStatusNotify message) { }

    public static void Recv_SC_IndunTowerFieldStateResponse(SC_IndunTowerFieldStateResponse message) { }

    public static void Recv_SC_IndunTowerPosActionCmd(SC_IndunTowerPosActionCmd message) { }

    public static void Recv_SC_IndunTowerResultResponse(SC_IndunTowerResultResponse message) { }

    public static void Recv_SC_IndunTowerBuffBuy(SC_IndunTowerBuffBuy message) { }

    public static void Recv_SC_IndunTowerInfo(SC_IndunTowerInfo message) { }

    public static void Recv_SC_IndunTowerDailyOccupationInfo(SC_IndunTowerDailyOccupationInfo message) { }

    public static void Recv_SC_IndunTowerMemberPointInfo(SC_IndunTowerMemberPointInfo message) { }

    public static void Recv_SC_IndunTowerOccupationRewardInfo(SC_IndunTowerOccupationRewardInfo message) { }
}

public static partial class PacketFlow_DimensionRaid
{
    public static void Recv_SC_DimensionRaidMatchingStart(SC_DimensionRaidMatchingStart message) => PartyPlayManager.instance.SC_DimensionRaidMatchingStart();

    public static void Recv_SC_DimensionRaidMatchingResult(SC_DimensionRaidMatchingResult message) => PartyPlayManager.instance.SC_DimensionRaidMatchingResult(message);

    public static void Recv_SC_DimensionRaidInvite(SC_DimensionRaidInvite message) => PartyPlayManager.instance.SC_DimensionRaidInvite(message);

    public static void Recv_SC_DimensionRaidJoin(SC_DimensionRaidJoin message) => PartyPlayManager.instance.SC_DimensionRaidJoin(message);

    public static void Recv_SC_DimensionRaidPlayResult(SC_DimensionRaidPlayResult message) => PartyPlayManager.instance.SC_DimensionRaidPlayResult(message);

    public static void Recv_SC_DimensionRaidPlayInfo(SC_DimensionRaidPlayInfo message) { }

    public static void Recv_SC_DimensionRaidReward(SC_DimensionRaidReward message) => PartyPlayManager.instance.SC_DimensionRaidPlayReward(message);

    public static void Recv_SC_DimensionRaidRankingRecord(SC_DimensionRaidRankingRecord message) { }

    public static void Recv_SC_DimensionRaidPersonalRecord(SC_DimensionRaidPersonalRecord message) { }

    public static void Recv_SC_DimensionRaidRankingRecordDetail(SC_DimensionRaidRankingRecordDetail message) { }

    public static void Recv_SC_DimensionRaidPersonalRecordDetail(SC_DimensionRaidPersonalRecordDetail message) { }

    public static void Recv_SC_DimensionRaidStatusNotify(SC_DimensionRaidStatusNotify message) => PartyPlayManager.instance.SC_DimensionRaidPlayStatusNotify(message);
}
