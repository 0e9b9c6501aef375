/// <summary>A line of the chat.</summary>
public partial class ChatClass
{
    public TextChatString textChat = new("");
}
