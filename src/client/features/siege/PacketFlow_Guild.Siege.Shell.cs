public static partial class PacketFlow_Guild
{
    public static void Send_CS_SiegeWarJoin(long charNo, uint hostIndex, long joinKeyHostUniq) { }

    public static void Recv_SC_SiegeWarJoin(SC_SiegeWarJoin reply) { }

    /// <summary>
    /// Method and packet type share this name; in the parameter it means the type, in the handler's
    /// row the method.
    /// </summary>
    public static void SC_SiegeWarStatus(SC_SiegeWarStatus notice) { }

    public static void SC_SiegeWarPoint(SC_SiegeWarPoint notice) { }

    /// <summary>
    /// Handles SC_SiegeWarResurrectTicketAmount; the parameter, not the method's name, tells which
    /// packet it belongs to.
    /// </summary>
    public static void SC_SiegeMyGuildResurrectTicketAmount(SC_SiegeWarResurrectTicketAmount notice) { }

    public static void SC_SiegeWarCommanderChange(SC_SiegeWarCommanderChange notice) { }

    public static void SC_SiegeWarPlayResult(SC_SiegeWarPlayResult notice) { }

    public static void SC_SiegeWarPointAcquire(SC_SiegeWarPointAcquire notice) { }

    public static void SC_SiegeWarResurrectTicketAcquire(SC_SiegeWarResurrectTicketAcquire notice) { }
}
