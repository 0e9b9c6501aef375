/// <summary>Requests and replies of the battlefields.</summary>
public static partial class PacketFlow_BattleField
{
    /// <summary>Never called: the frames inside are handled one by one. Without a row they would be dropped.</summary>
    public static void Recv_SC_GatheredPacket(SC_GatheredPacket notice) { }
}
