using System.Runtime.InteropServices;
using static E_RESULT;

namespace Server;

internal sealed class OwnedWeekPackages : IDated
{
    public List<WeeksPackageInfo> All { get; } = [];

    public void KeepTo(ServerClock clock)
    {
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
        Fills((Character character, ref SC_CharacterSelect reply) => reply.weeksPackageNum = (reply.weeksPackageRecvInfo = [.. Running(character)]).Length);
    }

    private ShopWeeksPackageData? RowOf(uint product) => Tables.Find<ShopWeeksPackageData>(product);

    private int DayOf(WeeksPackageInfo package) => ShopWeeksPackageData.DayOf(UtilCode.EpochToDateTime(package.purchaseEpochTime), Clock.Now);

    private List<WeeksPackageInfo> Running(Character character)
    {
        var owned = character.State<OwnedWeekPackages>().All;
        owned.RemoveAll(package => DayOf(package) >= (RowOf(package.productIndex)?.ExpirationDay ?? 0));
        return owned;
    }

    /// <summary>One package of each length runs at a time.</summary>
    private void Check(Buying buying)
    {
        if (RowOf(buying.Product.ProductIndex) is { } row && Running(buying.Player.Character).Exists(package => RowOf(package.productIndex)!.ExpirationDay == row.ExpirationDay))
            buying.Result = FAILED_SHOP_PURCHASE_LIMIT;
    }

    private void Begin(Character character, uint product)
    {
        if (RowOf(product) is not null)
            Running(character).Add(new() { productIndex = product, purchaseEpochTime = Clock.Epoch });
    }

    private void Claim(Player player, CS_ShopWeeksPackageRecvReward request)
    {
        var running = Running(player.Character);
        var at = running.FindIndex(package => package.productIndex == request.productIndex && DayOf(package) >= package.lastRecvDay);
        if (at < 0)
        {
            player.Refuse<SC_ShopWeeksPackageRecvReward>(FAILED_NOT_EXIST);
            return;
        }

        var row = RowOf(request.productIndex)!;
        running[at] = running[at] with { lastRecvDay = DayOf(running[at]) + 1 };
        player.Send(new SC_ShopWeeksPackageRecvReward
        {
            result = SUCCESSED,
            productIndex = row.ProductIndex,
            lastRecvDay = running[at].lastRecvDay,
            resultReward = World.Grant(player.Character, E_REWARD_WHY.FOURWEEKS_PACKAGE, Reward.Of(row.DailyRewardType, row.DailyRewardAmount, row.DailyRewardRefIndex)),
        });
    }
}
