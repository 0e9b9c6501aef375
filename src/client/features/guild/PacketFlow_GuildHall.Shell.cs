public static partial class PacketFlow_GuildHall
{
    /// <summary>
    /// Handlers in this class are named exactly like their packets. That compiles because a
    /// parameter type is looked up among types only. This one leaves the reply unused.
    /// </summary>
    public static void SC_GuildHallInfo(SC_GuildHallInfo reply) { }

    public static void SC_GuildHallMemberList(SC_GuildHallMemberList reply) { }

    public static void SC_GuildHallReservation(SC_GuildHallReservation reply) { }

    public static void SC_GuildHallJoin(SC_GuildHallJoin reply) { }

    public static void SC_GuildHallPvpRegion(SC_GuildHallPvpRegion reply) { }

    public static void SC_GuildHallPvpScoreBoard(SC_GuildHallPvpScoreBoard reply) { }

    public static void SC_GuildHallRaidResult(SC_GuildHallRaidResult reply) { }
}
