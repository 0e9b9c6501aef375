/*
 * Turns a growth guide row into Case1, Case2 or Fail. Check asks the main question, then the sub
 * question, each through GetGuideChecker, and accepts the chosen case only if GetValidContents
 * leaves something to propose. Holds judges one content row and uses the same checkers for type 8.
 * Check catches exceptions, but the other public methods let them through to their caller.
 */
using static GrowAssignmentGuideResultTypes;

/// <summary>Decides which hint for a growth goal applies to the player now, and which of its contents may be proposed.</summary>
public static partial class GrowAssignmentGuideCheckHelper
{
    /// <summary>A row with an error in it is logged and does not apply.</summary>
    public static GrowAssignmentGuideResultTypes Check(GrowAssignmentGuideData row)
    {
        try
        {
            if (!GetGuideChecker(row.MainCheckType)(row.MainCheckValues1, row.MainCheckValues2))
                return Fail;
            // The sub question picks the case and does not reject the row by itself: true leads to
            // Case1Contents, false to Case2Contents. If the chosen contents are not valid, the
            // other case is not tried.
            if (GetGuideChecker(row.SubCheckType)(row.SubCheckValues1, row.SubCheckValues2))
                return HasValidContents(row.Case1Contents) ? Case1 : Fail;
            return HasValidContents(row.Case2Contents) ? Case2 : Fail;
        }
        catch (Exception error)
        {
            Debug.LogError($"Growth guide {row.unique_index}: {error.Message}");
            return Fail;
        }
    }

    public static GuideChecker GetGuideChecker(int checkType) =>
        m_GuideCheckerDictionary.GetValueOrDefault(checkType) ?? throw new NotImplementedException("정의되지 않은 GrowAssignmentGuideCheckTypes 입니다.");

    public static bool HasValidContents(int[] contents) => GetValidContents(contents).Count > 0;

    /// <summary>
    /// A content stays if all its rows hold, which is also so when it has no rows. For [7, 8],
    /// where one of the two rows of 7 fails and 8 has none, the result is [8].
    /// </summary>
    public static List<int> GetValidContents(int[] contents) =>
        [.. contents.Where(static content => GrowAssignmentDataTable.instance.GuideContentDataList.Where(row => row.Index == content).All(Holds))];

    private static bool Holds(GrowAssignmentGuideContentData row) => row.Type switch
    {
        1 => (E_TICKET_TYPE)row.Value == E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY ? IsWeekdayDungeonFree() : Tickets((E_TICKET_TYPE)row.Value) > 0,
        2 => Quests.AcceptableDailyQuestList.Count > 0,
        3 => Character.ArenaCoin > 0,
        4 => false,
        5 => IndicatorManager.PlazaIndicatorInformation.HasReward(),
        6 => HasDailyReward(row.Value),
        7 => HasMail(row.Value),
        8 => GetGuideChecker(row.Value)(row.Values1, row.Values2),
        9 => !UserDataStorage.ContentLimitInfo.Value.IsContentLock((E_CONTENT_TYPE)row.Value, 0, 0),
        _ => throw new NotImplementedException("정의되지 않은 GrowAssignmentGuideContentCheckTypes 입니다."),
    };

    private static bool IsWeekdayDungeonFree()
    {
        const E_TICKET_TYPE today = E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY;
        // Capacity minus the tickets left is the number of entries used: with 3 and 2 that is 1,
        // and the rule for EntryCount 1 must then have a price below 1.
        var entries = TicketDataTable.instance.Get((int)today)?.TicketCapacity - Tickets(today);
        return WeekDayDungeonRuleDataTable.instance.EntryRuleDataList.Find(rule => rule.EntryType == 0 && rule.EntryCount == entries) is { Price: < 1 };
    }

    /// <summary>
    /// Another kind, or missing reward information, matches none of the patterns and gives false.
    /// </summary>
    private static bool HasDailyReward(int kind) => (kind, UserDataStorage.DailyRewardInfo.Value) is
        (1, { hasNewAttendance: true }) or (2, { hasNewAccess: true }) or (3, { hasNewDispatch: true }) or (4, { hasNewAttendanceSpecial: true });

    private static bool HasMail(int kind) => kind switch
    {
        1 => IndicatorManager.MailIndicatorInformation.HasRewardMail(E_MAIL_TYPE.POINT),
        2 => IndicatorManager.MailIndicatorInformation.HasRewardMail(E_MAIL_TYPE.ITEM),
        3 => IndicatorManager.MailIndicatorInformation.HasNewMessage() || StoredMailInfoDataTable.instance.HasUnreadUnexpiredMail(),
        4 => IndicatorManager.MailIndicatorInformation.HasRewardMail(E_MAIL_TYPE.SHARE),
        _ => false,
    };
}
