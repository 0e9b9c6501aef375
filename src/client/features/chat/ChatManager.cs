/// <summary>What is said, and who hears it.</summary>
public partial class ChatManager : SingletonBehaviour<ChatManager>
{
    /// <summary>Adds a line of the game itself.</summary>
    public void Recv_SC_ChatMessage_System(string chatMsg) { }
}
