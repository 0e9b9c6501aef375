/*
 * Ties the guild hall packets, from hall info, members and reservations to PvP and raid results,
 * to handlers in PacketFlow_GuildHall; each Row pairs a packet type with the method of the same
 * name.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void GuildHallRows()
    {
        Row<SC_GuildHallInfo>(PacketFlow_GuildHall.SC_GuildHallInfo);
        Row<SC_GuildHallMemberList>(PacketFlow_GuildHall.SC_GuildHallMemberList);
        Row<SC_GuildHallReservation>(PacketFlow_GuildHall.SC_GuildHallReservation);
        Row<SC_GuildHallJoin>(PacketFlow_GuildHall.SC_GuildHallJoin);
        Row<SC_GuildHallPvpRegion>(PacketFlow_GuildHall.SC_GuildHallPvpRegion);
        Row<SC_GuildHallPvpScoreBoard>(PacketFlow_GuildHall.SC_GuildHallPvpScoreBoard);
        Row<SC_GuildHallRaidResult>(PacketFlow_GuildHall.SC_GuildHallRaidResult);
    }
}
