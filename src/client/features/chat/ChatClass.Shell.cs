public partial class ChatClass
{
    public Chat chat;
    /// <summary>
    /// Starts as an empty text, so readers find no null before Create.
    /// </summary>
    public TextChatString textChat = new("");

    public static ChatClass? Create(Chat chat, bool isUnique) =>
        new() { chat = chat, textChat = new(chat.message.content) { IsUnique = isUnique } };
}
