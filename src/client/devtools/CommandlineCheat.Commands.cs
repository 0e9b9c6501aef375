/*
 * Runs one line of the cheat console and returns its Outcome. Execute splits the line into words,
 * chooses the command by the first, and evaluates a chain of checks joined by ??, in which the
 * first failure ends the chain and becomes the result. Later steps may therefore rely on earlier
 * ones: Number parses without a check of its own because NeedsNumbers has already run. When all
 * checks pass, the last step usually sends a cheat and names the type whose reply the script must
 * wait for, or returns Done when there is nothing to wait for.
 */
using System.Globalization;
using Engine;
using static E_CHEAT_TYPE;

// The commands: their checks, and the cheat that each sends.
public sealed partial class CommandlineCheat
{
    /// <summary>
    /// The highest type that the ticket command accepts: 25 passes, 26 gives "type error".
    /// </summary>
    private const int LastTicketType = 25;

    private static readonly Outcome Done = new();
    /// <summary>
    /// Its Error is not null, which sets it apart from Done.
    /// </summary>
    private static readonly Outcome UnknownCommand = new(Error: "");

    /// <summary>
    /// The command word counts too, so "ticket 4 30000" has a length of 3.
    /// </summary>
    public bool CheckSyntaxParameterLength(string[] tokens, int minLength, out string message)
    {
        message = tokens.Length < minLength ? "parameter count error" : "";
        return message == "";
    }

    /// <summary>
    /// Numbers beyond the range of int fail as well: 3000000000 gives the format error. It parses
    /// with the same culture as Number, so what passes here can be parsed there.
    /// </summary>
    public bool CheckSyntaxParameterFormatInt32(string token, out string message)
    {
        message = int.TryParse(token, CultureInfo.InvariantCulture, out _) ? "" : "parameter format error";
        return message == "";
    }

    /// <summary>
    /// Needs at least three words, which Execute checks first. Without a CheatManager nothing is
    /// sent.
    /// </summary>
    public void ProcessDimensionRaidCheat(string[] tokens)
    {
        if (CheatManager.instance is var cheats && cheats.Exists())
            cheats.SendPacket(DIMENSION_RAID_PRACTICE, tokens[2]);
    }

    private Outcome Execute(string line)
    {
        // Repeated spaces yield no empty words, and a blank line yields no words at all, which
        // must be caught before words[0] is read.
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is [])
            return new(Error: "not found command");

        // Only the command word ignores case; words such as "dimension" and the class name after
        // "ui open" must match exactly. In each chain NeedsNumbers has to stand before NeedsBot,
        // NeedsItem and Number, which would throw on a word that is missing its digits.
        return words[0].ToLowerInvariant() switch
        {
            "bot" => NeedsGame() ?? NeedsNumbers(words, 1) ?? NeedsBot(words) ?? Send(PARTY_BOT_TEST, words[1]),
            "buff" => NeedsGame() ?? SendAsTyped(BUFF, words),
            "cash" => NeedsGame() ?? SendAsTyped(CHARACTER_CASH, words),
            "ucash" => NeedsGame() ?? SendAsTyped(USER_CASH, words),
            "coin" => SendAsTyped(CHARACTER_COIN, words),
            "honor" => SendAsTyped(CHARACTER_HONOR, words),
            "item" => NeedsGame() ?? NeedsNumbers(words, 1, optional: 2) ?? NeedsItem(words)
                ?? Send(ITEM_CREATE, words.Length == 2 ? $"{words[1]}  1" : string.Join(' ', words.Skip(1).Take(3))),
            "item_mail" => NeedsGame() ?? NeedsNumbers(words, 1, optional: 1) ?? NeedsItem(words)
                ?? Send(MAIL_SEND_REWARD, Decimals((int)E_REWARD_TYPE.ITEM, Number(words, 1), Number(words, 2, absent: 1))),
            "ticket" => NeedsGame() ?? NeedsNumbers(words, 2) ?? Needs(Number(words, 1) is >= 1 and <= LastTicketType, "type error")
                ?? Send(CHARACTER_TICKET, Decimals(Number(words, 1), Number(words, 2))),
            "open" => NeedsGame() ?? NeedsWords(words, 2) ?? Send(HOST_CMD, line),
            "quest_reset" => NeedsGame() ?? Send(QUEST_RESET, "", waits: false),
            "quest_clear" => SendOptionalNumber(QUEST_CLEAR, words),
            "tutorial_reset" => NeedsGame() ?? Send(TUTORIAL_RESET, ""),
            "grow_activate" => SendOptionalNumber(GROWTH_PACKAGE_ACTIVATE, words, waits: false),
            "grow_recvall" => SendOptionalNumber(GROWTH_PACKAGE_RECVALL, words),
            "grow_delete" => SendOptionalNumber(GROWTH_PACKAGE_DELETE, words),
            "ultimate_activate" => SendOptionalNumber(ULTIMATE_ACTIVATE, words, waits: false),
            "ultimate_delete" => SendOptionalNumber(ULTIMATE_DELETE, words),
            "questpackage_activate" => SendOptionalNumber(QUESTPACKAGE_ACTIVATE, words, waits: false),
            "questpackage_delete" => SendOptionalNumber(QUESTPACKAGE_DELETE, words),
            "raid" => NeedsWords(words, 2) ?? (words[1] == "dimension" ? NeedsWords(words, 3) ?? StartRaid(words) : UnknownCommand),
            "show" => NeedsWords(words, 3) ?? (words[1] == "item" ? ScanItems(words[2]) : Done),
            "ui" => NeedsWords(words, 3) ?? (words[1] == "open" ? OpenScreen(words[2]) : Done),
            _ => UnknownCommand,
        };
    }

    // Each check gives the failure, or null to go on.
    private static Outcome? Needs(bool condition, string error) => condition ? null : new Outcome(error);

    private static Outcome? NeedsGame() => Needs(IsInGame, "게임 중에만 가능합니다");

    private static Outcome? NeedsBot(string[] words) => Needs(BotDataTable.instance.Get(Number(words, 1)) is not null, "not found bot index");

    private static Outcome? NeedsItem(string[] words) => Needs(!ItemDataTable.instance.GetItemFromPool(Number(words, 1)).IsNull, "not found item index");

    /// <summary>
    /// Arguments are evaluated from left to right, so message is already set when it is passed as
    /// the second one.
    /// </summary>
    private Outcome? NeedsWords(string[] words, int count) => Needs(CheckSyntaxParameterLength(words, count, out var message), message);

    /// <summary>
    /// The counts leave out the command word. Optional numbers are checked only if present, and
    /// words beyond them are ignored. With one required and two optional, "item" fails on the
    /// count, "item 501 x" on the format, and "item 501 3" passes.
    /// </summary>
    private Outcome? NeedsNumbers(string[] words, int required, int optional = 0)
    {
        var failure = NeedsWords(words, 1 + required);
        // Once there is a failure, ??= skips the remaining checks, so the first error is the one
        // reported.
        foreach (var word in words.Skip(1).Take(required + optional))
            failure ??= Needs(CheckSyntaxParameterFormatInt32(word, out var message), message);
        return failure;
    }

    /// <summary>
    /// Throws on a word that is not a number, so check it with NeedsNumbers first.
    /// </summary>
    private static int Number(string[] words, int place, int absent = 0) => place < words.Length ? int.Parse(words[place], CultureInfo.InvariantCulture) : absent;

    private static string Decimals(params int[] numbers) => string.Join(' ', numbers.Select(static number => number.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Does not wait itself: it returns at once, and Awaited tells the script which reply to wait
    /// for.
    /// </summary>
    private static Outcome Send(E_CHEAT_TYPE type, string arguments, bool waits = true)
    {
        PacketFlow_Cheat.Send_CS_Cheat(type, arguments);
        return waits ? new(Awaited: type) : Done;
    }

    /// <summary>
    /// Sends the first argument as it was typed and drops the rest: "coin 500 7" sends "500". It
    /// does not ask for a running game, so callers that need one put NeedsGame in front.
    /// </summary>
    private Outcome SendAsTyped(E_CHEAT_TYPE type, string[] words) => NeedsNumbers(words, 1) ?? Send(type, words[1]);

    /// <summary>
    /// A number left out is sent as 0, so "quest_clear" alone sends "0".
    /// </summary>
    private Outcome SendOptionalNumber(E_CHEAT_TYPE type, string[] words, bool waits = true) =>
        NeedsGame() ?? NeedsNumbers(words, 0, optional: 1) ?? Send(type, Decimals(Number(words, 1)), waits);

    private Outcome StartRaid(string[] words)
    {
        ProcessDimensionRaidCheat(words);
        return Done;
    }

    /// <summary>Shows nothing, whatever it finds.</summary>
    private static Outcome ScanItems(string text)
    {
        _ = ItemDataTable.instance.Find(item => item.ItemName.Contains(text, StringComparison.OrdinalIgnoreCase));
        return Done;
    }

    private static Outcome OpenScreen(string className)
    {
        // Abstract and generic classes are passed over, because the type found must serve as the
        // type argument of UIManager.Open.
        var screen = typeof(UIBase).Assembly.GetTypes()
            .FirstOrDefault(type => type.Name == className && type.IsSubclassOf(typeof(UIBase)) && type is { IsAbstract: false, IsGenericType: false });
        if (screen is null)
            return new(Error: "not found ui class");

        // The screen's type is known only at run time, so Open is called by reflection. The lookup
        // needs a public overload with one type parameter and no arguments; if that signature
        // changes, this fails at run time, not when compiling. An exception thrown inside Open
        // arrives wrapped in a TargetInvocationException.
        typeof(UIManager).GetMethod(nameof(UIManager.Open), 1, [])!.MakeGenericMethod(screen).Invoke(UIManager.instance, null);
        return Done;
    }

    /// <summary>What became of a line: why it failed, or whose reply the script must wait for.</summary>
    private readonly record struct Outcome(string? Error = null, E_CHEAT_TYPE? Awaited = null);
}
