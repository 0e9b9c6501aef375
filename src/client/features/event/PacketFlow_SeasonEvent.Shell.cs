public static partial class PacketFlow_SeasonEvent
{
    /// <summary>
    /// The body is empty, so the notice changes no season and shows no message.
    /// </summary>
    public static void Recv_SC_SeasonEvent(SC_SeasonEvent notice) { }

    public static void Recv_SC_AllSeasonEvent(SC_AllSeasonEvent notice) { }

    public static void Recv_SC_CharacterBingo(SC_CharacterBingo notice) { }

    public static void Recv_SC_BingoBoardReSet(SC_BingoBoardReSet reply) { }
}
