public static partial class PacketFlow_Cheat
{
    /// <summary>
    /// Ignores the reply; Recv_SC_Cheat is what passes one to the manager.
    /// </summary>
    public static void SC_Cheat(SC_Cheat reply) { }
}
