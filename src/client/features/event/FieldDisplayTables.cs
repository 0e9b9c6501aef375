/*
 * Decides which icons the event menu shows at this moment. LoadPool fills the list that all
 * queries read, so it has to run first. GetActiveList puts each row through IsVisible, keeps the
 * first visible row of each type and value in table order, and sorts what is left by OrderID. Day
 * and time limits are judged by IsOpenAt on the server's clock; the other conditions come from
 * UserDataStorage, the package manager, the current scene and the player's character. No result is
 * kept, so each call judges anew.
 */
using System.Globalization;
using Engine;

/// <summary>An icon of the event menu.</summary>
[Table("TBL_FIELD_DISPLAY")]
public sealed class FieldDisplayData
{
    /// <summary>
    /// Compared as exact text. Any other spelling, such as "00", is taken for a day or time and
    /// fails to parse.
    /// </summary>
    public const string NoLimit = "0";

    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ContentType")] public FieldDisplayDataTable.E_CONTENT_VALUE ContentType { get; set; }

    /// <summary>The product, the offer wall's placement or the hot-time item.</summary>
    [CSVFieldInfo("ContentValue")] public string ContentValue { get; set; } = "";
    [CSVFieldInfo("IconImage", IsSprite = true)] public string IconImage { get; set; } = "";
    [CSVFieldInfo("ContentName", Localize = true)] public string ContentName { get; set; } = "";
    [CSVFieldInfo("OrderID")] public int OrderID { get; set; }

    /// <summary>yyyy-MM-dd. Without days the times are those of every day.</summary>
    [CSVFieldInfo("BeginDay")] public string BeginDay { get; set; } = NoLimit;
    [CSVFieldInfo("EndDay")] public string EndDay { get; set; } = NoLimit;

    /// <summary>HH:mm:ss.</summary>
    [CSVFieldInfo("BeginTime")] public string BeginTime { get; set; } = NoLimit;
    [CSVFieldInfo("EndTime")] public string EndTime { get; set; } = NoLimit;

    /// <summary>A window that cannot be read is logged, and never open.</summary>
    public bool IsOpenAt(DateTime now)
    {
        // One missing day is enough. With a BeginDay but an EndDay of "0", BeginDay is ignored and
        // the times apply on every day.
        var isDaily = BeginDay == NoLimit || EndDay == NoLimit;
        // For a daily row one missing time lifts the limit altogether. With both days set it does
        // not: a time of "0" reaches TryRead, fails there and hides the icon.
        if (isDaily && (BeginTime == NoLimit || EndTime == NoLimit))
            return true;

        var today = now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        // The end is not part of the window: from 10:00:00 to 12:00:00 it is open at 10:00:00 and
        // closed at 12:00:00. Both ends of a daily row lie on today's date, so its BeginTime must
        // be the earlier one.
        if (TryRead(isDaily ? today : BeginDay, BeginTime, out var begin) && TryRead(isDaily ? today : EndDay, EndTime, out var end))
            return begin <= now && now < end;

        Debug.LogError($"Event menu icon {Index}: its days or times cannot be read.");
        return false;
    }

    /// <summary>
    /// The pattern is exact, so "9:00:00" without its leading zero fails. The invariant culture
    /// keeps the device's language from changing how the table is read.
    /// </summary>
    private static bool TryRead(string day, string time, out DateTime moment) =>
        DateTime.TryParseExact($"{day} {time}", "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out moment);
}

/// <summary>The icons of the event menu, and which of them are to be seen now.</summary>
public sealed class FieldDisplayDataTable : Singleton<FieldDisplayDataTable>, ITable
{
    public enum E_CONTENT_VALUE
    {
        WEB_SHOP = 1,
        WEB_EVENT = 2,
        SHOP_PRODUCT = 3,
        COMMUNITY_CAFE = 4,
        DAYS_PACKAGE = 5,
        GROWTH_PACKAGE = 6,
        REWARD_MENU = 7,
        HOTTIME_EVENT = 8,
        HOTTIME_ITEM = 9,
        OFFER_WALL = 10,
        QUEST_PACKAGE = 11,
        ULTIMATE_PACKAGE = 12,
        CONDITIONAL_PACKAGE = 13,
    }

    private List<FieldDisplayData> m_List = [];

    private static SpecialPackageManager Packages => SpecialPackageManager.instance;

    public void LoadPool() => m_List = TableHelper.ReadBinary<FieldDisplayData>();

    public FieldDisplayData? GetData(int index) => m_List.Find(row => row.Index == index);

    /// <summary>
    /// Hands out the table's own list, not a copy; what a caller changes in it changes the menu.
    /// </summary>
    public List<FieldDisplayData> GetList() => m_List;

    /// <summary>In their order. A row that comes round is one icon, also when a reward shows it out of its turn.</summary>
    public List<FieldDisplayData> GetActiveList() => [.. m_List.Where(IsVisible).DistinctBy(static row => (row.ContentType, row.ContentValue)).OrderBy(static row => row.OrderID)];

    /// <summary>Also the index of its first state. 0 when there is no such item.</summary>
    public int GetHotTimeItemIndex() => m_List.Find(static row => row.ContentType == E_CONTENT_VALUE.HOTTIME_ITEM)?.ContentValue.ToInt32() ?? 0;

    public bool CheckEventTime(FieldDisplayData data) => data.IsOpenAt(InGameEventInformation.Now);

    /// <summary>
    /// Info that is still null matches neither pattern and gives false.
    /// </summary>
    public bool CheckEventReward() => UserDataStorage.DailyRewardInfo.Value is { hasNewAttendance: true } or { hasNewAttendanceSpecial: true };

    /// <summary>
    /// False while there is no current scene, because a hot time is judged for the scene the player
    /// is in.
    /// </summary>
    public bool CheckEventHotTime() => SceneManager.instance.CurrentScene is { } scene && UserDataStorage.EventHotTimeInfo.Value.HasActiveHotTimeEventNow(scene.SceneID);

    /// <summary>
    /// An index of 0 means no such item and ends the check before the player is touched. A missing
    /// controller makes the whole chain null, which "== true" turns into false. The state must be
    /// on the player and still have time left.
    /// </summary>
    public bool CheckEventHotTimeItem() => GetHotTimeItemIndex() is > 0 and var item && CharacterManager.instance.Player is var player && player.Exists()
        && player.Controllers?.StateController?.StateInfoList.Any(state => state.StateData.Index == item && state.RemainTime_s > 0) == true;

    public bool CheckGrowthPackage() => Packages.HasRecevableGrowthReward() || Packages.Growth.IsPurchasable(Packages.Growth.Current);

    /// <summary>
    /// Shown while no package runs, so that one can be offered, or while there is something to
    /// take. A running package with nothing to take today hides the icon.
    /// </summary>
    public bool CheckDaysPackage() => UserDataStorage.FourWeeksPackageInfo.Value is { Running: null } or { IsRecevable: true };

    /// <summary>
    /// Either a reward waits or the current package can still be bought; with neither there is
    /// nothing to do behind the icon.
    /// </summary>
    public bool CheckUltimatePackage() => Packages.HasRecevableUltimateReward() || Packages.Ultimate.IsPurchasable(Packages.Ultimate.Current);

    public bool CheckQuestPackage() => Packages.HasRecevableQuestReward() || Packages.Quest.IsPurchasable(Packages.Quest.Current);

    public bool CheckConditionalPackage() => IsOpen(E_CONTENT_TYPE.SHOP) && UserDataStorage.ConditionalPackageInfo.Value.HasVisiblePackage;

    private static bool IsOpen(E_CONTENT_TYPE content) => !UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    /// <summary>A bought package has something to give, which is no matter of its sale's days.</summary>
    private static bool HasPackageReward(E_CONTENT_VALUE package) => package switch
    {
        E_CONTENT_VALUE.DAYS_PACKAGE => UserDataStorage.FourWeeksPackageInfo.Value.IsRecevable,
        E_CONTENT_VALUE.GROWTH_PACKAGE => Packages.HasRecevableGrowthReward(),
        E_CONTENT_VALUE.QUEST_PACKAGE => Packages.HasRecevableQuestReward(),
        E_CONTENT_VALUE.ULTIMATE_PACKAGE => Packages.HasRecevableUltimateReward(),
        _ => false,
    };

    /// <summary>
    /// The waiting reward is asked first and skips the window: a growth package past its EndDay
    /// stays while it has a reward, and goes once that is taken. WEB_EVENT, REWARD_MENU and both
    /// hot-time types ignore the row's days and times. A type without a case of its own, such as
    /// WEB_SHOP or OFFER_WALL, is shown by its window alone.
    /// </summary>
    private bool IsVisible(FieldDisplayData row) => HasPackageReward(row.ContentType) || row.ContentType switch
    {
        E_CONTENT_VALUE.WEB_EVENT => UtilCode.IsOpenWebEvent(),
        E_CONTENT_VALUE.DAYS_PACKAGE => CheckEventTime(row) && CheckDaysPackage(),
        E_CONTENT_VALUE.GROWTH_PACKAGE => CheckEventTime(row) && CheckGrowthPackage(),
        E_CONTENT_VALUE.REWARD_MENU => IsOpen(E_CONTENT_TYPE.ATTENDANCE_REWARD) && CheckEventReward(),
        E_CONTENT_VALUE.HOTTIME_EVENT => CheckEventHotTime(),
        E_CONTENT_VALUE.HOTTIME_ITEM => CheckEventHotTimeItem(),
        E_CONTENT_VALUE.QUEST_PACKAGE => CheckEventTime(row) && CheckQuestPackage(),
        E_CONTENT_VALUE.ULTIMATE_PACKAGE => CheckEventTime(row) && CheckUltimatePackage(),
        E_CONTENT_VALUE.CONDITIONAL_PACKAGE => CheckEventTime(row) && CheckConditionalPackage(),
        _ => CheckEventTime(row),
    };
}
