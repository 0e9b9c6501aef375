/*
 * Does nothing on a received message or a character link request, and gives white for every realm.
 */
using Engine;

public partial class ChatManager
{
    public void Recv_SC_ChatMessage(Chat chat) { }
}

public static partial class PacketFlow_Chat
{
    public static void Send_CS_ChatLinkCharacter(E_REALM realm, long userNo, long charNo, bool isUnique) { }
}

public static partial class UtilCode
{
    public static Color GetRealmColor(E_REALM realm) => Color.White;
}
