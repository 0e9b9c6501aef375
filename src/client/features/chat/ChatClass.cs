/// <summary>A line of the chat.</summary>
public partial class ChatClass
{
    public Chat chat;
    public TextChatString textChat = new("");

    /// <summary>Null when nobody could read it.</summary>
    public static ChatClass? Create(Chat chat, bool isUnique) =>
        new() { chat = chat, textChat = new(chat.message.content) { IsUnique = isUnique } };
}
