public static partial class UtilCode
{
    /// <summary>
    /// WHISPER has no case here and falls to NONE; whispers go out as CS_ChatWhisperRequest, which
    /// has no channel type.
    /// </summary>
    public static ChatRequestType ConvertChatType_TabToRequest(ChatTabType tabType) => tabType switch
    {
        ChatTabType.OPEN => ChatRequestType.OPEN,
        ChatTabType.NORMAL => ChatRequestType.FIELD,
        ChatTabType.GUILD => ChatRequestType.GUILD,
        ChatTabType.PARTY => ChatRequestType.PARTY,
        ChatTabType.SQUAD => ChatRequestType.SQUAD,
        _ => ChatRequestType.NONE,
    };

    /// <summary>
    /// Not the inverse of the method above: four receivers share NORMAL, so SERVER leads to NORMAL
    /// and from there to FIELD.
    /// </summary>
    public static ChatTabType GetTabType(ChatReceiverType type) => type switch
    {
        ChatReceiverType.FIELD or ChatReceiverType.REALM or ChatReceiverType.SERVER or ChatReceiverType.INDIVIDUAL => ChatTabType.NORMAL,
        ChatReceiverType.SQUAD => ChatTabType.SQUAD,
        ChatReceiverType.PARTY => ChatTabType.PARTY,
        ChatReceiverType.GUILD => ChatTabType.GUILD,
        ChatReceiverType.OPEN => ChatTabType.OPEN,
        ChatReceiverType.WHISPER => ChatTabType.WHISPER,
        _ => ChatTabType.MAX,
    };

    /// <summary>
    /// The cast needs both enums to give equal numbers to equal names from SQUAD to SERVER; values
    /// outside that range become FIELD.
    /// </summary>
    public static ChatReceiverType GetReceiverType(ChatRequestType type) =>
        type is >= ChatRequestType.SQUAD and <= ChatRequestType.SERVER ? (ChatReceiverType)type : ChatReceiverType.FIELD;
}
