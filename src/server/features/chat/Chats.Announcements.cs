namespace Server;

// What the server itself says. Only these lines carry links to items.
internal sealed partial class Chats
{
    private const int LongestNotice = 200;

    /// <summary>Shows a text of the tables to everybody, each in his language.</summary>
    /// <param name="type">Whether it is also shown as a strip, in the middle of the screen, or running by.</param>
    public void Announce(ChatMessageType type, TextEnum text, params ChatLinkObject[] arguments) =>
        Announce(new() { type = type, contentType = ChatMessageContentType.TBL_TEXT, textIndex = (int)text, arguments = arguments });

    /// <inheritdoc cref="Announce(ChatMessageType, TextEnum, ChatLinkObject[])"/>
    public void Tell(Player player, ChatMessageType type, TextEnum text, params ChatLinkObject[] arguments) =>
        Announce(new() { type = type, contentType = ChatMessageContentType.TBL_TEXT, textIndex = (int)text, arguments = arguments }, [player]);

    private void RegisterAnnouncements()
    {
        When<UniqueItemGained>(gained =>
        {
            ChatLinkObject winner = new() { name = nameof(CharacterInfoSummary), characterInfoSummary = World.Get<Summaries>().Of(gained.Character) };
            ChatLinkObject reward = new() { name = nameof(Reward), reward = gained.Item }, piece = new() { name = nameof(InvenItem), invenItem = gained.Piece };

            // The text has two places. The reward behind them still marks the line as that of a unique find.
            Announce(ChatMessageType.SYSTEM, TextEnum.UI_ChatSimple_17005353, gained.Piece.wStackCnt == 1 ? [winner, piece, reward] : [winner, reward]);
        });
        Cheat("notice", (_, words) =>
        {
            if (words.Length > 0)
                Announce(Words(ChatMessageType.SCROLL_NOTICE, PlayerText.Sanitize(string.Join(' ', words), LongestNotice)));
            return words.Length > 0;
        });
    }

    private void Announce(ChatMessage message, IEnumerable<Player>? hearers = null) =>
        Deliver(hearers ?? Online, new() { receiver = { type = ChatReceiverType.SERVER, id = ServerNames.Domain }, message = message });
}
