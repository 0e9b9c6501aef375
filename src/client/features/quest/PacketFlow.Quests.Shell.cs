public static partial class PacketFlow
{
    /// <summary>
    /// Returns nothing, so the caller learns no outcome from the call.
    /// </summary>
    public static void Send_CS_QuestAccept(int questIndex) { }

    public static void Send_CS_NpcQuestAnswer(uint fieldID, int questIndex, int answer) { }
}
