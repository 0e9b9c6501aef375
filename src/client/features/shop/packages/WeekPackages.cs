/*
 * Holds the rows of the weekly products and tracks the one-week and four-week packages that a
 * character owns. LoadPool has to fill the table first; until then lookups return null and nothing
 * counts as running. WeekPackageInformation stores a product index, a purchase time and a claim
 * day, and works out the rest at each read from the table row and ShopManager.DisplayTime. Change
 * picks the holder in UserDataStorage that fits a product's length, lets the caller alter it
 * through UpdateData, and then notifies its listeners.
 */
using Brask.DataTypes;

/// <summary>A product that pays a reward each day after its purchase.</summary>
[Table("TBL_SHOP_WEEKS_PACKAGE")]
public sealed class ShopWeeksPackageData
{
    [CSVFieldInfo("product_index", IsPrimaryKey = true, FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }
    [CSVFieldInfo("expiration_date")] public int ExpirationDay { get; set; }
    [CSVFieldInfo("bonus_reward_icon", IsSprite = true)] public string BonusRewardIcon { get; set; } = "";
    [CSVFieldInfo("daily_reward_type")] public E_REWARD_TYPE DailyRewardType { get; set; }
    [CSVFieldInfo("daily_reward_ref_index")] public int DailyRewardRefIndex { get; set; }
    [CSVFieldInfo("daily_reward_amount")] public int DailyRewardAmount { get; set; }

    /// <summary>For the screen; it is the product that pays it.</summary>
    [CSVFieldInfo("purchase_reward_type")] public E_REWARD_TYPE PurchaseRewardType { get; set; }
    [CSVFieldInfo("purchase_reward_ref_index")] public int PurchaseRewardRefIndex { get; set; }
    [CSVFieldInfo("purchase_reward_amount")] public int PurchaseRewardAmount { get; set; }

    /// <summary>Sprites, with slashes between them.</summary>
    [CSVFieldInfo("bonus_daily_reward_icon")] public string BonusDailyRewardIcon { get; set; } = "";

    /// <summary>
    /// Built at the first read and kept, so a type, index or amount that is set later does not
    /// reach it.
    /// </summary>
    public RewardInformation DailyRewardInfo => field ??= new(DailyRewardType, DailyRewardRefIndex, DailyRewardAmount);
    public RewardInformation PurchaseRewardInfo => field ??= new(PurchaseRewardType, PurchaseRewardRefIndex, PurchaseRewardAmount);

    /// <summary>Days go by the calendar; the day of the purchase is 0.</summary>
    public static int DayOf(DateTime purchase, DateTime now) => (now.Date - purchase.Date).Days;
}

public sealed class ShopWeeksPackageDataTable : Singleton<ShopWeeksPackageDataTable>, ITable
{
    /// <summary>
    /// These lengths are also the cases of the switch in WeekPackageInformation.Change. A row with
    /// another ExpirationDay can be found by its product, but belongs to no holder.
    /// </summary>
    public const int ONE_WEEKS_EXPIRATION_DAY = 7;
    public const int FOUR_WEEKS_EXPIRATION_DAY = 28;

    private List<ShopWeeksPackageData> m_table = [];

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopWeeksPackageData>();

    public ShopWeeksPackageData? GetData(uint productIndex) => m_table.Find(row => row.ProductIndex == productIndex);

    /// <summary>
    /// Takes the first row in table order that has this length, a display row, the right domain and
    /// a show time that includes now; null if none passes.
    /// </summary>
    public ShopWeeksPackageData? GetAvaliableData(int expirationDay) => m_table.Find(row => row.ExpirationDay == expirationDay
        && ShopDisplayDataTable.instance.GetData(row.ProductIndex) is { } display && ShopDisplayDataTable.IsDisplayDomain(display) && display.IsShowTimeNow());

    public ShopWeeksPackageData? GetOneWeeksAvaliableData() => GetAvaliableData(ONE_WEEKS_EXPIRATION_DAY);

    public ShopWeeksPackageData? GetFourWeeksAvaliableData() => GetAvaliableData(FOUR_WEEKS_EXPIRATION_DAY);
}

/// <summary>The weekly package of one length that the character owns.</summary>
public abstract class WeekPackageInformation
{
    /// <summary>The product; 0 for none.</summary>
    public uint CurrentPackageIndex { get; private set; }
    public DateTime PurchaseTime { get; private set; }

    /// <summary>The first day that is not claimed.</summary>
    public int LastRecvDay { get; private set; }

    /// <summary>Null when none is owned, or its days are over.</summary>
    public ShopWeeksPackageData? Running => ShopWeeksPackageDataTable.instance.GetData(CurrentPackageIndex) is { } row && Today < row.ExpirationDay ? row : null;
    /// <summary>
    /// With LastRecvDay at 3, day 3 can be claimed; once it is set to 4, nothing is open until the
    /// date changes. A 7-day row ends with day 6, since Running is null from day 7.
    /// </summary>
    public bool IsRecevable => Running is not null && Today >= LastRecvDay;
    /// <summary>
    /// A package bought at 23:50 is on day 1 twenty minutes later, because dates are compared and
    /// not hours.
    /// </summary>
    public int Today => ShopWeeksPackageData.DayOf(PurchaseTime, ShopManager.DisplayTime);

    /// <summary>Changes the holder of the product's length and tells its listeners. Other products are passed over.</summary>
    public static void Change(uint productIndex, Action<WeekPackageInformation> change)
    {
        // An unknown product gives null here, which matches no case, so change is not called.
        switch (ShopWeeksPackageDataTable.instance.GetData(productIndex)?.ExpirationDay)
        {
            case ShopWeeksPackageDataTable.FOUR_WEEKS_EXPIRATION_DAY:
                Apply(UserDataStorage.FourWeeksPackageInfo);
                break;
            case ShopWeeksPackageDataTable.ONE_WEEKS_EXPIRATION_DAY:
                Apply(UserDataStorage.OneWeekPackageInfo);
                break;
        }

        // Generic because the two holders wrap different types, while change sees their shared
        // base. The change comes before the notice, so that listeners read the new values.
        void Apply<T>(SourceValue<T> holder) where T : WeekPackageInformation
        {
            change(holder.Value);
            holder.NotifyValueChange(ParameterType.None);
        }
    }

    public void UpdateData(uint index, int purchaseEpochTime, int lastRecvDay) => UpdateData(index, UtilCode.EpochToDateTime(purchaseEpochTime), lastRecvDay);

    /// <summary>
    /// Keeps the stored purchase time, so the count of days goes on; a new purchase needs an
    /// overload that takes a time.
    /// </summary>
    public void UpdateData(uint index, int lastRecvDay) => UpdateData(index, PurchaseTime, lastRecvDay);

    public void UpdateData(uint index, DateTime purchaseTime, int lastRecvDay) => (CurrentPackageIndex, PurchaseTime, LastRecvDay) = (index, purchaseTime, lastRecvDay);
}

public sealed class OneWeekPackageInformation : WeekPackageInformation;

public sealed class FourWeeksPackageInformation : WeekPackageInformation;
