/// <summary>What the forum's pages know the character by. It is a credential: never shown, logged or stored.</summary>
public sealed partial class SC_ForumCharacterToken() : Packet(CSID.SC_ForumCharacterToken)
{
    public string forumKey = "";
}

public static partial class PacketFlow
{
    public static void Recv_SC_ForumCharacterToken(SC_ForumCharacterToken notice) => GameApp.ForumKey = notice.forumKey;
}
