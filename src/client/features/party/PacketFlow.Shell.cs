public static partial class PacketFlow
{
    /// <summary>
    /// PartyRows routes the packet here, where it is dropped.
    /// </summary>
    public static void SC_RequestSummonFriend(SC_RequestSummonFriend reply) { }
}
