public static partial class PacketFlow
{
    /// <summary>Tells the server what the character says when it kills and dies, once the host is ready to hear it.</summary>
    public static void Send_CS_LocalSettingUpdate(int killMessageIndex, int deadMessageIndex) =>
        NetworkManager.instance.SendToGameServerHostLoadComplete(new CS_LocalSettingUpdate
        {
            setting = new() { onKillTextId = killMessageIndex, onDeadTextId = deadMessageIndex },
        });
}
