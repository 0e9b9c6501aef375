/// <summary>What is said, and who hears it.</summary>
public partial class ChatManager : SingletonBehaviour<ChatManager>
{
    /// <summary>Adds a line of the game itself.</summary>
    public void Recv_SC_ChatMessage_System(string chatMsg) { }

    /// <summary>Fills the small chat window anew, from the channels that the options choose.</summary>
    public void RebuildChatsSimple() { }

    /// <summary>Gives it the size that the options want.</summary>
    public void ResizeChatSimpleRectByOption() { }

    /// <summary>Shows whom the player does not hear.</summary>
    public void OnClick_ChatBlockList() { }
}
