public static partial class PacketFlow_Party
{
    public static void Recv_SC_InquiryTicketInfo(SC_InquiryTicketInfo reply) { }
}

namespace BNetwork
{
    public sealed partial class GameServerHandler
    {
        /// <summary>
        /// Ties the reply's type to its handler; a new parameter type there must be changed here
        /// too.
        /// </summary>
        [PacketRows]
        private void TicketInquiryRows() => Row<SC_InquiryTicketInfo>(PacketFlow_Party.Recv_SC_InquiryTicketInfo);
    }
}
