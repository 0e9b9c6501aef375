/*
 * Declares the cheats of five tabs as lists of actions. The base panel reads Actions once on
 * waking and makes a line for each; pressing a line's button runs its action with the typed text.
 * The reader given to an action decides what is sent: it returns the argument, or null to refuse
 * the input. The product panel also updates its first line each frame.
 */
using System.Globalization;
using static E_CHEAT_TYPE;

// The panels that are no more than their lines.

public sealed class UI_Cheat_Guild : CheatPanel
{
    /// <summary>
    /// Whole refuses numbers beyond the int range, where Long still takes them. Numbers(1) checks
    /// only the first word and sends the text unchanged, so "5 abc" passes.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Guild level", GUILD_LEVEL, "level", Whole),
        Cheat("Attendance reward", GUILD_ATTEND_REWARD),
        Cheat("Donation reward", GUILD_DONATION_REWARD),
        Cheat("Weekly reward", GUILD_MEMBER_WEEKLY_REWARD),
        Cheat("Reset member type", GUILD_MEMBER_TYPE_INIT),
        Cheat("Reset guild dungeon", GUILD_DUNGEON_RESET),
        Cheat("Clear dungeon floor", GUILD_DUNGEON_FLOOR_CLEAR, "floor", Long),
        Cheat("Practise guild war", GUILD_WAR_PRACTICE, "number", Long),
        Cheat("Guild war rating", GUILD_WAR_RATING, "rating", Long),
        Cheat("Guild war reward", GUILD_WAR_REWARD, "number", Numbers(1)),
        Cheat("Command to the war", HOST_CMD, "command", AsTyped),
        Cheat("Adjust hall of fame", GUILD_WAR_HALL_OF_FAME_ADJUST, "command", AsTyped),
        Cheat("Rank in hall of fame", GUILD_WAR_SEASON_RESULT_RANK, "command", AsTyped),
    ];
}

public sealed class UI_Cheat_Rank : CheatPanel
{
    /// <summary>
    /// AsTyped never returns null, so nothing is refused here, and an empty field is sent as an
    /// empty argument.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Refresh board", RANK_BOARD_REFRESH, TextEnum.UI_CHEAT_RANK_INPUT_RANKINDEX.Text(), AsTyped),
        Cheat("Adjust board", RANK_BOARD_ADJUST, TextEnum.UI_CHEAT_RANK_INPUT_RANKINDEX.Text(), AsTyped),
        Cheat("Delete board", RANK_BOARD_DELETE, TextEnum.UI_CHEAT_RANK_INPUT_RANKINDEX.Text(), AsTyped),
        Cheat("Change score", RANK_SCORE_CHANGE, TextEnum.UI_CHEAT_RANK_INPUT_SCORE.Text(), AsTyped),
    ];
}

public sealed class UI_Cheat_Plaza : CheatPanel
{
    protected override IEnumerable<CheatAction> Actions => [Cheat("Yesterday's rumors", PLAZA_YESTERDAY_RUMOR)];
}

public sealed class UI_Cheat_Event : CheatPanel
{
    /// <summary>The next message of a season event reports the reset, and clears this.</summary>
    public static bool RESET_SEASON_EVENT { get; set; }

    /// <summary>
    /// With CountsAndDay(2), "03 3 20160720" goes out as "3 3 20160720", while "3 123 20160720" is
    /// refused because the last count has three digits.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Days of the month", EVENT_ATTENDANCE_MONTH_COUNT, "days yyyymmdd", CountsAndDay(1), example: "3 20160720"),
        Cheat("Kind of month", EVENT_ATTENDANCE_MONTH_TYPE, "type yyyymmdd", CountsAndDay(1), example: "0 20160720"),
        Cheat("Special attendance", EVENT_ATTENDANCE_SPECIAL, "event days date", CountsAndDay(2), example: "3 3 20160720"),
        new("Reset season event", static _ =>
        {
            // Set before the packet leaves, so that the answer cannot arrive while it is still
            // false.
            RESET_SEASON_EVENT = true;
            // Needs the enum's name in front: the property of the same name hides the imported
            // member.
            Send(E_CHEAT_TYPE.RESET_SEASON_EVENT);
        }),
    ];

    /// <summary>So many numbers, the last of at most two digits, and a day of eight. Leading zeros go.</summary>
    private static Func<string, string?> CountsAndDay(int counts) => text =>
        Numbers(counts + 1)(text) is not null && text.Split(' ') is var words && words[counts - 1].Length <= 2 && words[counts].Length == 8
            ? string.Join(' ', words.Take(counts + 1).Select(static word => int.Parse(word, CultureInfo.InvariantCulture)))
            : null;
}

/// <summary>Shop times and purchase limits. The field shows the server's time until it is edited.</summary>
public sealed class UI_Cheat_Product : CheatPanel
{
    /// <summary>
    /// Empty means that the field has not been edited, and EachFrame then keeps writing the clock
    /// into it.
    /// </summary>
    private string TimeToCheat = "";

    /// <summary>
    /// The time must stay first, since EachFrame finds its field through Lines[0]. An untouched
    /// field shows the clock but sends an empty argument, because TimeToCheat is still empty.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        new("Time in the shop", text => Send(SHOPDISPLAY_DIFF_TIME, text is "0" or "" ? text : TimeToCheat), "year/month/day/hour/minute"),
        Cheat("Forget purchases", SHOP_PURCHASE_LIMIT_RESET),
    ];

    /// <summary>
    /// Drops an earlier edit, so that the field follows the clock again whenever the panel is
    /// shown.
    /// </summary>
    protected override void WhenEnabled() => TimeToCheat = "";

    protected override void EachFrame()
    {
        var field = Lines[0].m_Input;
        // While editing, or once something was typed, the field is the source and must not be
        // overwritten. Clearing it and leaving it gives it back to the clock.
        if (field.IsEditing || TimeToCheat != "")
            TimeToCheat = field.Text;
        else
            field.Text = NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true).ToString("yyyy'/'MM'/'dd'/'HH'/'mm", CultureInfo.InvariantCulture);
    }
}
