/*
 * Handles packages that pay one reward a day until they expire. Check refuses a second running
 * package of the same length, Begin stores a bought one in OwnedWeekPackages, and Claim pays the
 * current day. A package's day is worked out from its purchase time and the clock, so nothing has
 * to run at midnight.
 */
using System.Runtime.InteropServices;
using static E_RESULT;

namespace Server;

internal sealed class OwnedWeekPackages : IDated
{
    public List<WeeksPackageInfo> All { get; } = [];

    /// <summary>
    /// Brings the stored times into line with the clock. The day after today is the highest
    /// lastRecvDay that a claim can leave, so on day 2 a stored 6 becomes 3; otherwise nothing
    /// could be claimed before day 6.
    /// </summary>
    public void KeepTo(ServerClock clock)
    {
        // Goes through the list by reference, so that the changes reach its own elements; the list
        // must not grow or shrink meanwhile.
        foreach (ref var package in CollectionsMarshal.AsSpan(All))
        {
            package.purchaseEpochTime = clock.Past(package.purchaseEpochTime);
            package.lastRecvDay = Math.Min(package.lastRecvDay, ShopWeeksPackageData.DayOf(UtilCode.EpochToDateTime(package.purchaseEpochTime), clock.Now) + 1);
        }
    }
}

/// <summary>The packages that pay once a day. A day that is not claimed is lost.</summary>
internal sealed class WeekPackages : Feature
{
    protected override void Register()
    {
        On<CS_ShopWeeksPackageRecvReward>(Claim);
        When<Buying>(Check);
        When<Bought>(bought => Begin(bought.Player.Character, bought.Product.ProductIndex));
        Fills((Character character, ref SC_CharacterSelect reply) => reply.weeksPackageNum = (reply.weeksPackageRecvInfo = [.. PackagesOf(character).Where(IsRunning)]).Length);
    }

    private ShopWeeksPackageData? RowOf(uint product) => Tables.Find<ShopWeeksPackageData>(product);

    private int DayOf(WeeksPackageInfo package) => ShopWeeksPackageData.DayOf(UtilCode.EpochToDateTime(package.purchaseEpochTime), Clock.Now);

    /// <summary>One that is over stays in the list: the clock may be ahead.</summary>
    private bool IsRunning(WeeksPackageInfo package) => DayOf(package) < RowOf(package.productIndex)?.ExpirationDay;

    private static List<WeeksPackageInfo> PackagesOf(Character character) => character.State<OwnedWeekPackages>().All;

    /// <summary>One package of each length runs at a time.</summary>
    private void Check(Buying buying)
    {
        // A running package surely has a row, because IsRunning is false when the row is missing.
        if (RowOf(buying.Product.ProductIndex) is { } row
            && PackagesOf(buying.Player.Character).Exists(package => IsRunning(package) && RowOf(package.productIndex)!.ExpirationDay == row.ExpirationDay))
        {
            buying.Result = FAILED_SHOP_PURCHASE_LIMIT;
        }
    }

    private void Begin(Character character, uint product)
    {
        if (RowOf(product) is not { } row)
            return;
        // Clears out expired packages of this length too, so that at most one of each remains.
        PackagesOf(character).RemoveAll(former => RowOf(former.productIndex)?.ExpirationDay == row.ExpirationDay);
        // The lastRecvDay is left at 0, so the first day can be claimed at once.
        PackagesOf(character).Add(new() { productIndex = product, purchaseEpochTime = Clock.Epoch });
    }

    private void Claim(Player player, CS_ShopWeeksPackageRecvReward request)
    {
        var packages = PackagesOf(player.Character);
        // Here lastRecvDay is the first day that may still be claimed. A claim on day 3 stores 4,
        // so another on day 3 fails; if the next comes on day 6, it pays once and stores 7, and
        // days 4 and 5 are lost.
        var at = packages.FindIndex(package => package.productIndex == request.productIndex && IsRunning(package) && DayOf(package) >= package.lastRecvDay);
        if (at < 0)
        {
            player.Refuse<SC_ShopWeeksPackageRecvReward>(FAILED_NOT_EXIST);
            return;
        }

        var row = RowOf(request.productIndex)!;
        // Written back before the reply is built, because the reply reads the new day from the
        // list.
        packages[at] = packages[at] with { lastRecvDay = DayOf(packages[at]) + 1 };
        player.Send(new SC_ShopWeeksPackageRecvReward
        {
            result = SUCCESSED,
            productIndex = row.ProductIndex,
            lastRecvDay = packages[at].lastRecvDay,
            resultReward = World.Grant(player.Character, E_REWARD_WHY.FOURWEEKS_PACKAGE, Reward.Of(row.DailyRewardType, row.DailyRewardAmount, row.DailyRewardRefIndex)),
        });
    }
}
