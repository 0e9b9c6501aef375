public static partial class PacketFlow
{
    public static void Send_CS_QuestAccept(int questIndex) { }

    /// <summary>Books the money and the items of a reward.</summary>
    public static void UpdateRewardInvenResult(RewardToInvenResult invenResult) { }
}
