/*
 * Decides how a chat line looks and prepares typed text. Tag text and tag colour both come from
 * ChatTagOf, which looks at the kind of message and its receiver. The colours of names, contents
 * and most balloons first ask GetNormalRealmColor, which has an answer only for talk in the field,
 * and fall back to a fixed or given colour. The remaining methods format times and replace
 * characters or words.
 */
using Engine;

// The tags, colours and times of chat lines, and what is done to typed text.
public static partial class UtilCode
{
    private const int AfternoonText = 15000244, MorningText = 15000245;

    public static string GetChatTag(ChatClass chat) => TextOf(ChatTagOf(chat).Text);

    public static Color GetChatTagColor(ChatClass chat) => Color.FromRgb(ChatTagOf(chat).Rgb);

    /// <summary>
    /// Guild, party and squad balloons take the colour of their channel; the others take that of
    /// the sender's name.
    /// </summary>
    public static Color GetChatBalloonColor(ChatClass chat) =>
        chat.tabType is ChatTabType.GUILD or ChatTabType.PARTY or ChatTabType.SQUAD ? GetKeyboardColor(chat.tabType) : GetChatUserNameColor(chat);

    public static Color GetChatUserNameColor(ChatClass chat) => GetChatContentsColor(chat, Color.FromRgb(0xAFAFAF));

    public static Color GetChatContentsColor(ChatClass chat, Color tagColor) => GetNormalRealmColor(chat, out var color) ? color : tagColor;

    /// <summary>Talk in the field has the colour in which the reader's realm sees the sender's.</summary>
    public static bool GetNormalRealmColor(ChatClass chat, out Color outColor)
    {
        // Set first because the early returns leave it untouched; callers use it only when the
        // result is true.
        outColor = default;
        if (chat.chat is not { receiver.type: ChatReceiverType.FIELD, message.type: ChatMessageType.NORMAL or ChatMessageType.FOLLOW_USER }
            || RealmColorDataTable.instance.GetItemFromPool((int)chat.chat.sender.realm) is not { } row
            || PlayerSide.Player is var reader && !reader.Exists())
            return false;

        // A reader of neither realm gets an empty string, which fails the length test below and so
        // ends in the caller's fallback colour.
        var rgb = reader.Realm == E_REALM.TARSK ? row.Tarsk : reader.Realm == E_REALM.HOLLIN ? row.Hollin : "";
        return rgb.Length == 6 && Color.TryParse("#" + rgb, out outColor);
    }

    /// <summary>The main colour of the realm's emblem.</summary>
    public static Color GetRealmColor(E_REALM realm) => realm switch
    {
        E_REALM.TARSK => Looks.Current.Color("tarsk3"),
        E_REALM.HOLLIN => Looks.Current.Color("hollin3"),
        _ => null,
    } ?? Color.White;

    public static Color GetKeyboardColor(ChatTabType tabType) => Color.FromRgb(tabType switch
    {
        ChatTabType.OPEN => 0xCFAE68,
        ChatTabType.GUILD => 0x5FE544,
        ChatTabType.PARTY => 0x44AEFF,
        ChatTabType.SQUAD => 0xE6C850,
        _ => 0xFFFFFF,
    });

    /// <summary>
    /// The hour runs from 00 to 11: 13:05 gives 01:05 behind the afternoon text, and both midnight
    /// and noon give 00.
    /// </summary>
    public static string GetCurrentChatTime(DateTime time) => $"{TextOf(time.Hour < 12 ? MorningText : AfternoonText)} {time.Hour % 12:00}:{time.Minute:00}";

    public static string GetChatDateString(ChatClass chat) => $"{chat.time.Year}-{chat.time.Month:00}-{chat.time.Day:00} ({GetDayOfWeekString(chat.time.DayOfWeek)})";

    /// <summary>
    /// Minutes are not carried into hours: 75 gives 01:15 and 3600 gives 60:00.
    /// </summary>
    public static string GetMinSecString(uint seconds) => $"{seconds / 60:00}:{seconds % 60:00}";

    /// <summary>
    /// Cuts off the fraction and adds one, so 20.3 and 20 both give 21.
    /// </summary>
    public static float GetChatHeight(float height) => (int)height + 1;

    /// <summary>Angle brackets become look-alikes that open no tag.</summary>
    public static string ConvertChatMessage(string msgToSend) => msgToSend.Replace('<', '\u3008').Replace('>', '\u3009');

    /// <summary>Takes forbidden characters out of the field, which then tells of its text anew; false if there are none.</summary>
    public static bool CheckForbiddenKeyword(TextInput inputField)
    {
        // Kept from before the replacement, so the result tells of the text as it was typed.
        var isForbidden = ForbiddenKeywordHelper.HasForbiddebUnicode(inputField.Text);
        if (isForbidden)
            inputField.Text = ForbiddenKeywordHelper.WithoutForbiddenUnicode(inputField.Text);
        return isForbidden;
    }

    /// <summary>
    /// Each word found becomes as many stars as it has characters, so the message keeps its length.
    /// </summary>
    public static string ConvertMsgToNotForbiddenWordMsg(string msg) => ForbiddenKeywordHelper.HasForbiddenWordInChat(msg)
        .Aggregate(msg, static (text, word) => text.Replace(word, new string('*', word.Length), StringComparison.Ordinal));

    /// <summary>
    /// The first arm that fits wins, so a system message sent to a guild gets the system tag, not
    /// the guild's.
    /// </summary>
    private static (int Text, uint Rgb) ChatTagOf(ChatClass chat) => (chat.chat.message.type, chat.chat.receiver.type) switch
    {
        (ChatMessageType.SYSTEM, _) => (15000233, 0xF9843E),
        (ChatMessageType.SCROLL_NOTICE or ChatMessageType.STATIC_NOTICE, _) => (15000234, 0xFFE745),
        (_, ChatReceiverType.FIELD) => (15000235, 0xFFFFFF),
        (_, ChatReceiverType.SQUAD) => (17005246, 0xE6C850),
        (_, ChatReceiverType.PARTY) => (15000236, 0x44AEFF),
        (_, ChatReceiverType.GUILD) => (15000237, 0x5FE544),
        (_, ChatReceiverType.OPEN) => (15000238, 0xCFAE68),
        (_, ChatReceiverType.REALM) => (15000239, 0xF6E9CE),
        (_, ChatReceiverType.SERVER) => (15000240, 0xFFFFFF),
        (_, ChatReceiverType.WHISPER) => (15000241, 0xFF6CD0),
        (_, ChatReceiverType.INDIVIDUAL) => (15000242, 0xFFFFFF),
        _ => (15000243, 0xFFFFFF),
    };
}
