/*
 * Turns what the server sent into the text of a chat line, starting at BuildText. A voice message
 * gets its voice data and no text, a call for help gets its own wording, and any other line takes
 * the sent content or a text from the table. GetContents_TBL_TEXT fills the placeholders of such a
 * text, after m_ChatTextRemapper has had the chance to swap it for certain receivers. Each text
 * then passes the forbidden-word filter and the noun substitution, in that order.
 */
using System.Text.RegularExpressions;
using Engine;

// What a line says, from what the server sent.
public sealed partial class ChatManager
{
    private static readonly Dictionary<ChatTextRemapKey, ChatTextRemapper> m_ChatTextRemapper = new()
    {
        [new(TextEnum.UI_ChatSimple_17005353, ChatReceiverType.FIELD)] = new(TextEnum.UI_ChatSimple_17005352, [0]),
    };

    [GeneratedRegex(@"\{([0-9]{1,2})\}")]
    private static partial Regex Placeholder { get; }

    private void BuildText(ChatClass line)
    {
        var message = line.chat.message;
        // Matches only a message with exactly one argument of that name; with a second argument it
        // would be handled as text.
        if (message.arguments is [{ name: nameof(VoiceInfo) } voice])
        {
            (line.IsVoice, line.voiceInfo) = (true, voice.voiceInfo);
            return;
        }

        string text;
        if (message.type is ChatMessageType.FOLLOW_USER or ChatMessageType.GENOCIDE_DUNGEON_SUPPORT)
        {
            text = GetHelpText(line.chat);
            OnPlayerHelp(line);
        }
        else
        {
            line.IsDomainGroupMatchChat = DomainManager.instance.IsPlayDomainGroupMatching;
            text = message.contentType == ChatMessageContentType.TBL_TEXT ? GetContents_TBL_TEXT(line.chat) : message.content ?? "";
        }

        ForbiddenKeywordHelper.ReplaceForbiddenWordInChat(ref text);
        line.textChat = NounSubstitutionUtil.instance.Do(text);
        line.textChat.IsUnique = line.IsUnique;
    }

    private static string GetHelpText(in Chat chat)
    {
        var (text, map) = chat.message.type == ChatMessageType.FOLLOW_USER
            ? (TextEnum.UI_ChatSimple_100767, (int)chat.sender.mapIndex)
            : (TextEnum.UI_ChatSimple_11100312, chat.message.content.ToInt32());
        // A map that the table does not know still gives a text, only without a scene name.
        return SceneDataTable.instance.Get(map) is { } scene ? text.Text(scene.SceneName) : text.Text();
    }

    /// <summary>All placeholders are filled in one pass, so braces in an argument are never taken for one.</summary>
    private static string GetContents_TBL_TEXT(in Chat chat)
    {
        var text = (TextEnum)chat.message.textIndex;
        var remap = m_ChatTextRemapper.GetValueOrDefault(new(text, chat.receiver.type));
        // Skipped positions count in the arguments as sent, and the rest move up. With argument 0
        // skipped, the former argument 1 fills {0}.
        var kept = (chat.message.arguments ?? []).Where((_, position) => remap?.SkipArguments.Contains(position) != true).ToList();
        // A placeholder without an argument stays as written: with two arguments kept, {2} remains
        // in the text.
        return Placeholder.Replace((remap?.OutputTextKey ?? text).Text(), found =>
            found.Groups[1].Value.ToInt32() is var n && n < kept.Count ? UtilCode.GetContents_TBL_TEXT(kept[n].name, kept[n]) : found.Value);
    }

    private readonly record struct ChatTextRemapKey(TextEnum Text, ChatReceiverType ReciverType);

    /// <summary>The text to show in place of another, and the arguments that it does without.</summary>
    private sealed record ChatTextRemapper(TextEnum OutputTextKey, HashSet<int> SkipArguments);
}
