/*
 * Keeps block lists and chat bans. Blocks belong to a character and are read when Send picks the
 * hearers of a line; bans belong to an account and are read through IsBanned before a line goes
 * out. A ban has two separate ends, one set by reports and one by the chatban cheat, and the later
 * one counts. RegisterModeration hooks up the requests, while SendBlocks and SendBans tell the
 * client the state when it enters the game, and SendBans again when a ban changes.
 */
namespace Server;

/// <summary>An account's bans, and the reports that may bring the next. Times are in seconds since 1970.</summary>
internal sealed class ChatStanding
{
    /// <summary>
    /// A time that has passed, or 0, means no ban, so nothing has to clear it when it runs out.
    /// </summary>
    public int BannedUntil { get; set; }
    public int BannedByOperatorUntil { get; set; }

    /// <summary>When each account reported it last.</summary>
    public Dictionary<long, int> Reports { get; } = [];
}

// Blocks, and bans: reports from several accounts within a day silence an account for a while.
internal sealed partial class Chats
{
    private const int ReportLifetime = 24 * 3600;
    private const int LongestBanMinutes = 365 * 24 * 60;

    private void RegisterModeration()
    {
        On<CS_ChatBlockRequest>(Block);
        On<CS_ChatBlockCancel>((player, request) => player.Send(new SC_ChatBlockCancel
        {
            result = StateOf(player).Blocks.RemoveAll(block => block.Character == request.targetCharNo) > 0 ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST,
            targetCharNo = request.targetCharNo,
        }));
        On<CS_ChatReportRequest>(Report);
        Cheat("chatban", Cheats.WithNumber((player, minutes) =>
        {
            // The cap comes before the cast and the product: 525600 minutes make 31536000 seconds,
            // which an int holds, while the parsed number may be as large as a uint. Zero minutes
            // end an operator's ban at once.
            player.Account.State<ChatStanding>().BannedByOperatorUntil = Clock.Epoch + 60 * (int)Math.Min(minutes, LongestBanMinutes);
            SendBans(player);
        }));
    }

    /// <summary>
    /// The "is var" pattern only names the standing and does not filter. At the very second of the
    /// end the ban is over.
    /// </summary>
    private bool IsBanned(Player player) => player.Account.State<ChatStanding>() is var standing && Clock.Epoch < Math.Max(standing.BannedUntil, standing.BannedByOperatorUntil);

    private void SendBans(Player player)
    {
        var standing = player.Account.State<ChatStanding>();
        player.Send(new SC_ChatReportInfo { ban_sec = SecondsUntil(standing.BannedUntil), ban_sec_op = SecondsUntil(standing.BannedByOperatorUntil) });

        // An end in the past gives 0; without the Max the cast would wrap a negative number to a
        // huge ban.
        uint SecondsUntil(int time) => (uint)Math.Max(time - Clock.Epoch, 0);
    }

    private void SendBlocks(Player player)
    {
        var blocks = StateOf(player).Blocks;
        // Drop characters that no longer exist first, as Describe relies on finding each one.
        blocks.RemoveAll(block => World.Accounts.FindCharacter(block.Character) is null);
        player.Send(new SC_ChatBlockList { chatBlockVec = [.. blocks.Select(Describe)] });
    }

    private ChatBlock Describe(BlockedCharacter block)
    {
        var character = World.Accounts.FindCharacter(block.Character)!;
        // Despite its name, banSec carries the seconds since the block was made, not the time
        // left.
        return new() { charNo = character.Number, charNick = character.Name, characterIndex = (uint)character.Class, banSec = Clock.Epoch - block.Since };
    }

    private void Block(Player player, CS_ChatBlockRequest request)
    {
        var state = StateOf(player);
        var other = World.Accounts.FindCharacter(request.targetChatBlock.charNo);
        // The missing character is tested first, because the next arm reads its number. Refusing
        // one's own number also keeps Send from filtering out the sender.
        var result = other is null ? E_RESULT.FAILED_NOT_EXIST
            : other.Number == player.Character.Number || state.IsBlocking(other) ? E_RESULT.FAILED
            : state.Blocks.Count >= Tables.Config(Keys.ChatBlockCountMax).IntValue ? E_RESULT.FAILED_CHAT_BLOCK_REQUEST_U_COUNT_MAX
            : E_RESULT.SUCCESSED;
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_ChatBlockRequest>(result);
            return;
        }

        state.Blocks.Add(new(other!.Number, Clock.Epoch));
        player.Send(new SC_ChatBlockRequest { result = result, targetChatBlock = Describe(state.Blocks[^1]) });
    }

    private void Report(Player player, CS_ChatReportRequest request)
    {
        // Accounts are compared, not characters, so a report on another character of one's own
        // account is dropped. None of the refusals here sends a reply.
        if (request.type >= ChatReportType.MAX || World.Accounts.FindCharacter(request.targetCharNo)?.Account is not { } account || account.Number == player.Account.Number)
            return;

        // The word of accounts that were made for this counts for nothing.
        if (player.Character.Level < Tables.Config(Keys.ChatReportLevel).IntValue)
            return;

        var standing = account.State<ChatStanding>();
        // One entry for each reporting account: a second report renews the time but does not add
        // to the count.
        standing.Reports[player.Account.Number] = Clock.Epoch;
        // Old entries stay but do not count. With 3 needed, reports from 25 hours ago, 2 hours ago
        // and now make 2, so no ban follows.
        if (standing.Reports.Values.Count(time => Clock.Epoch - time < ReportLifetime) < Tables.Config(Keys.ChatReportsForBan).IntValue)
            return;

        // The next ban needs a full new set of reports; otherwise a single further one could start
        // it again.
        standing.Reports.Clear();
        standing.BannedUntil = Clock.Epoch + 60 * Tables.Config(Keys.ChatReportBanMinutes).IntValue;
        // If nobody is online with the account, SendState tells of the ban at the next entry into
        // the game.
        if (Online.FirstOrDefault(other => other.Account.Number == account.Number) is { } banned)
            SendBans(banned);
    }
}
