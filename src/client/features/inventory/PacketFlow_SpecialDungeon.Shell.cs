public static partial class PacketFlow_SpecialDungeon
{
    /// <summary>
    /// Its body is empty, so the reply changes no ticket.
    /// </summary>
    public static void SC_TicketSync(SC_TicketSync reply) { }
}
