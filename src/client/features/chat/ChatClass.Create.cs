public partial class ChatClass
{
    public Chat chat;

    /// <summary>Null when nobody could read it.</summary>
    public static ChatClass? Create(Chat chat, bool isUnique) =>
        new() { chat = chat, textChat = new(chat.message.content) { IsUnique = isUnique } };
}
