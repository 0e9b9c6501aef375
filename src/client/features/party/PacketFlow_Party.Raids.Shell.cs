public static partial class PacketFlow_Party
{
    /// <summary>
    /// Accepts the message and drops it, as do the four methods below, so these raid messages
    /// change nothing on the client through them.
    /// </summary>
    public static void Recv_SC_PartyRaidStatusNotify(SC_PartyRaidStatusNotify message) { }

    public static void Recv_SC_PartyRaidJoinMatchNotify(SC_PartyRaidJoinMatchNotify message) { }

    public static void Recv_SC_PartyRaidFieldStateResponse(SC_PartyRaidFieldStateResponse message) { }

    public static void Recv_SC_PartyRaidPosActionCmd(SC_PartyRaidPosActionCmd message) { }

    public static void Recv_SC_PartyRaidResultResponse(SC_PartyRaidResultResponse message) { }
}

namespace BNetwork
{
    public sealed partial class GameServerHandler
    {
        /// <summary>
        /// Registers the five empty raid handlers above by the same pattern as the other row
        /// methods.
        /// </summary>
        [PacketRows]
        private void PartyRaidShellRows()
        {
            // The Recv_ prefix sets these methods apart from handlers that bear the bare packet
            // name.
            Row<SC_PartyRaidStatusNotify>(PacketFlow_Party.Recv_SC_PartyRaidStatusNotify);
            Row<SC_PartyRaidJoinMatchNotify>(PacketFlow_Party.Recv_SC_PartyRaidJoinMatchNotify);
            Row<SC_PartyRaidFieldStateResponse>(PacketFlow_Party.Recv_SC_PartyRaidFieldStateResponse);
            Row<SC_PartyRaidPosActionCmd>(PacketFlow_Party.Recv_SC_PartyRaidPosActionCmd);
            Row<SC_PartyRaidResultResponse>(PacketFlow_Party.Recv_SC_PartyRaidResultResponse);
        }
    }
}
