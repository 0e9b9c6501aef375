public static partial class PacketFlow_Friend
{
    /// <summary>
    /// Sends nothing and ignores both numbers; the player gets a notice.
    /// </summary>
    public static void Send_CS_CharacterPublicInfo(long userNumber, long charNo) => ContentLimitManager.ShowNotReady();
}
