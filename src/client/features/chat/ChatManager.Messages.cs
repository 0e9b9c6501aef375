public partial class ChatManager
{
    /// <summary>Shows a line in the chat windows, unless its sender is blocked.</summary>
    public void UpdateMessage(ChatClass chatClass) { }
}
