public static partial class PacketFlow_GuildDungeon
{
    /// <summary>
    /// The body is empty, so the reply is neither stored nor shown.
    /// </summary>
    public static void SC_GuildDungeonInfo(SC_GuildDungeonInfo reply) { }

    public static void SC_GuildDungeonScoreBoard(SC_GuildDungeonScoreBoard reply) { }

    public static void SC_GuildDungeonFieldStateResponse(SC_GuildDungeonFieldStateResponse reply) { }

    public static void SC_GuildDungeonResultResponse(SC_GuildDungeonResultResponse reply) { }

    public static void SC_GuildDungeonRewardInfo(SC_GuildDungeonRewardInfo reply) { }

    /// <summary>
    /// Adds no rewards and releases no lock, whatever the reply holds.
    /// </summary>
    public static void SC_GuildDungeonRewardReceive(SC_GuildDungeonRewardReceive reply) { }

    /// <summary>
    /// Returns at once, without a message to the player.
    /// </summary>
    public static void SC_GuildDungeonNotify(SC_GuildDungeonNotify reply) { }
}
