public static partial class PacketFlow_Party
{
    /// <summary>
    /// The packet writes joinKey before squadType, the reverse of these parameters; naming the
    /// fields keeps them apart.
    /// </summary>
    public static void CS_LocalPartyEnter(E_SQUAD_TYPE squadType, long joinKey) =>
        NetworkManager.instance.SendToGameServer(new CS_LocalPartyEnter { squadType = squadType, joinKey = joinKey });

    /// <summary>
    /// Takes the same pair as CS_LocalPartyEnter.
    /// </summary>
    public static void CS_LocalPartyExit(E_SQUAD_TYPE squadType, long joinKey) =>
        NetworkManager.instance.SendToGameServer(new CS_LocalPartyExit { squadType = squadType, joinKey = joinKey });
}
