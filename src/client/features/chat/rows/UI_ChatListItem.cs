/*
 * Binds a line or a conversation to a row of the chat window, or a line to a row of the small
 * chat. In the window, UpdateChat picks a view by the line's type and sender, lets it measure and
 * perhaps draw, then switches that view on and the others off. With justCalcHeight a row serves
 * only as a measure: its index, its height and its visible view stay as they are.
 */
using Engine;

/// <summary>A row of the chat window. It has a view for each kind of line and shows one at a time.</summary>
public sealed class UI_ChatListItem : BComponent
{
    private ulong m_Index;

    public UI_Chat_TextBalloon m_Chat_TextBalloon;
    public UI_Chat_TextBalloon_Me m_Chat_TextBalloon_Me;
    public UI_Chat_Text m_Chat_Text;
    public UI_Chat_WhisperList m_Chat_WhisperList;
    public UI_Chat_WhisperPartyList m_Chat_WhisperPartyList;
    public UI_Chat_PartyPRList m_Chat_PartyPRList;

    public enum ChatTextType
    {
        /// <summary>
        /// All views are off. The line is still measured, by the plain text view, because ViewOf
        /// falls back to it.
        /// </summary>
        None = 0,
        TextBalloon = 1,
        TextBalloon_Me = 2,
        Text = 3,
        WhisperList = 4,
        WhisperPartyList = 5,
        PartyPRList = 6,
    }

    /// <summary>The running number of the line or conversation that it shows; 0 for none.</summary>
    public ulong GetIndex() => m_Index;

    /// <summary>Gives the height of the line's row.</summary>
    public float UpdateChat(ChatClass chat, bool justCalcHeight)
    {
        if (justCalcHeight && chat.cache.isCached)
            return chat.cache.height;

        var type = FindChatTextType(chat);
        var height = ViewOf(type).UpdateView(chat, justCalcHeight);
        if (!justCalcHeight)
        {
            SelectChatText(type, chat.index, height);
            chat.cache.Updated = true;
        }
        return height;
    }

    /// <summary>
    /// A conversation's view has another base type and keeps its values on the conversation, so it
    /// bypasses FindChatTextType and ViewOf.
    /// </summary>
    public float UpdateWhisper(WhisperClass whisper, bool justCalcHeight)
    {
        var height = m_Chat_WhisperList.UpdateView(whisper, justCalcHeight);
        if (!justCalcHeight)
            SelectChatText(ChatTextType.WhisperList, whisper.index, height);
        return height;
    }

    /// <summary>
    /// The view keeps the choice, so it also applies to lines that it shows later.
    /// </summary>
    public void UpdatePartPRButtons(bool forced) => m_Chat_PartyPRList.ResetButton(forced);

    private static ChatTextType FindChatTextType(ChatClass chat)
    {
        // Settled before the player is looked up, so that system lines appear even while there is
        // none.
        if (chat.chat.message.type == ChatMessageType.SYSTEM)
            return ChatTextType.Text;
        if (PlayerSide.Player is var player && !player.Exists())
            return ChatTextType.None;
        // Tested before the sender, so the player's own party notice gets a party view and not his
        // balloon. A line that is both counts as a request.
        if (chat.IsPartyRequest || chat.IsPartyInvite)
            return chat.IsPartyRequest ? ChatTextType.WhisperPartyList : ChatTextType.PartyPRList;
        if (chat.CheckSenderNick(player.CharacterData))
            return ChatTextType.TextBalloon_Me;
        // Only lines of other senders get here. Ordinary talk and calls for help take a balloon,
        // the remaining types plain text.
        return chat.chat.message.type == ChatMessageType.NORMAL || chat.IsPlayerHelp ? ChatTextType.TextBalloon : ChatTextType.Text;
    }

    private ChatLineView ViewOf(ChatTextType type) => type switch
    {
        ChatTextType.TextBalloon => m_Chat_TextBalloon,
        ChatTextType.TextBalloon_Me => m_Chat_TextBalloon_Me,
        ChatTextType.WhisperPartyList => m_Chat_WhisperPartyList,
        ChatTextType.PartyPRList => m_Chat_PartyPRList,
        _ => m_Chat_Text,
    };

    private void SelectChatText(ChatTextType type, ulong index, float height)
    {
        (m_Index, rectTransform.Height) = (index, height);
        m_Chat_TextBalloon.Owner.Active = type == ChatTextType.TextBalloon;
        m_Chat_TextBalloon_Me.Owner.Active = type == ChatTextType.TextBalloon_Me;
        m_Chat_Text.Owner.Active = type == ChatTextType.Text;
        m_Chat_WhisperList.Owner.Active = type == ChatTextType.WhisperList;
        m_Chat_WhisperPartyList.Owner.Active = type == ChatTextType.WhisperPartyList;
        m_Chat_PartyPRList.Owner.Active = type == ChatTextType.PartyPRList;
    }
}

/// <summary>A row of the small chat.</summary>
public sealed class UI_ChatSimpleListItem : BComponent
{
    public UI_Chat_Text_Small m_Content;

    public ulong m_Index { get; private set; }

    /// <inheritdoc cref="UI_ChatListItem.UpdateChat"/>
    public float UpdateChat(ChatClass chat, bool justCalcHeight)
    {
        // The view reads cacheSimple, so neither the height nor the Updated mark below touches
        // those of the chat window.
        var height = m_Content.UpdateView(chat, justCalcHeight);
        if (!justCalcHeight)
            (m_Index, rectTransform.Height, chat.cacheSimple.Updated) = (chat.index, height, true);
        return height;
    }
}
