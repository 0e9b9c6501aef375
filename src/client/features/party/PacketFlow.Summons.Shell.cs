public static partial class PacketFlow
{
    /// <summary>
    /// Returns at once; no packet is sent.
    /// </summary>
    public static void CS_SummonFriend(long userNo, long charNo, E_FIELD_JOIN_TYPE type) { }

    /// <summary>
    /// The response is ignored and no packet is sent.
    /// </summary>
    public static void Send_CS_ResponseSummonFriend(
        long reqUserNo, long reqCharNo, E_FIELD_JOIN_TYPE summonType, SummonFriendResponseType response)
    { }
}
