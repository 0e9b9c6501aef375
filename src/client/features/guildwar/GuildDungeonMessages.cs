public sealed class CS_GuildDungeonInfo() : Packet(CSID.CS_GuildDungeonInfo);

public sealed class CS_GuildDungeonFieldStateRequest() : Packet(CSID.CS_GuildDungeonFieldStateRequest);

public sealed class CS_GuildDungeonResultRequest() : Packet(CSID.CS_GuildDungeonResultRequest);

public sealed class CS_GuildDungeonRewardInfo() : Packet(CSID.CS_GuildDungeonRewardInfo);

public sealed partial class CS_GuildDungeonRewardReceive() : Packet(CSID.CS_GuildDungeonRewardReceive)
{
    public byte floorReward;
}
