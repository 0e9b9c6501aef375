/*
 * Drives the server's package products through a thin client and checks when their rewards may be
 * claimed. A test starts a player, buys with Buy, which goes through ShopTests.Order, and then
 * sends the claim packet of that package. The replies are compared in the order they were asked
 * for, because each purchase or claim changes what the next one may do. The product numbers here
 * are also used by PackageWalks.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class PackageTests : ServerTest
{
    public const uint OneWeek = 510201, FourWeeks = 510301, Growth = 510401, Story = 510501, Ultimate = 510601, FirstOffer = 510701, LaterOffer = 510711;
    public const int UltimateAxe = 181600;

    private static GivenCharacter Buyer => new() { Level = 5, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 5000)] };

    [Fact]
    public void Growth_steps_are_paid_in_order_and_once_to_an_owner_of_their_level()
    {
        var player = Play(Buyer);
        // Before the purchase even the first step is refused. A second purchase is refused as
        // well, so the claims below stand on one.
        Assert.NotEqual(SUCCESSED, Claim(1));
        Assert.Equal([SUCCESSED, FAILED_SHOP_PURCHASE_LIMIT], [Buy(player, Growth), Buy(player, Growth)]);
        // Step 5 fails while 1 is unclaimed, 1 pays once, then 5 pays. Step 10 fails for a buyer
        // of level 5.
        Assert.Equal([false, true, false, true, false], ((int[])[5, 1, 1, 5, 10]).Select(level => Claim(level) == SUCCESSED));

        // A client that has missed a reply learns where it stands.
        Assert.Equal(5, Ask(1).recvLevel);
        Assert.Equal(5, AfterKill(world => world.Accounts.FindCharacter("Player1")!.State<ClaimedSteps>().ByProduct[Growth]));

        // Nobody pays for a step that he cannot reach.
        var (steps, highest) = server.Run(static world => (world.Tables.Rows<ShopGrowthPackageData>(), world.Tables.Rows<CharacterLevelData>().Max(static row => row.Level)));
        Assert.All(steps, step => Assert.InRange(step.RewardLevel, 1, highest));

        E_RESULT Claim(int level) => Ask(level).result;
        SC_ShopGrowthPackageRecvReward Ask(int level) => player.Ask<SC_ShopGrowthPackageRecvReward>(new CS_ShopGrowthPackageRecvReward { productIndex = Growth, recvLevel = level });
    }

    [Fact]
    public void A_story_step_waits_for_its_quest()
    {
        var player = Play(Buyer with { Story = 0 });
        Buy(player, Story);
        Assert.NotEqual(SUCCESSED, player.Ask<SC_ShopQuestPackageRecvReward>(new CS_ShopQuestPackageRecvReward()).result);
    }

    [Fact]
    public void A_part_counts_once_however_often_it_is_got()
    {
        var player = Play(Buyer);
        Buy(player, Ultimate);
        server.Run(world => world.Grant(ShopTests.Named(world, "Player1"), E_REWARD_WHY.CHEAT, Enumerable.Repeat(Reward.Of(E_REWARD_TYPE.ITEM, 1, UltimateAxe), 3)));
        // Three axes still fill a single slot, so one step can be claimed and a second claim is
        // refused.
        Assert.Equal([20], player.Wait<SC_ShopUltimateSlotInfo>().ultimateSlotInfo.Where(part => part != 0));
        Assert.Equal(1, player.Ask<SC_ShopUltimatePackageRecvReward>(new CS_ShopUltimatePackageRecvReward()).recvCount);
        Assert.NotEqual(SUCCESSED, player.Ask<SC_ShopUltimatePackageRecvReward>(new CS_ShopUltimatePackageRecvReward()).result);
    }

    [Fact]
    public void A_weekly_package_pays_once_a_day_and_is_sold_again_when_its_days_are_over()
    {
        var player = Play(Buyer);
        Assert.Equal([SUCCESSED, FAILED_SHOP_PURCHASE_LIMIT, SUCCESSED], [Buy(player, OneWeek), Buy(player, OneWeek), Buy(player, FourWeeks)]);
        // The clock stands at day 0, 0, 3, 3, 6 and 7 after the purchase. A claim answers with the
        // day it pays, 1, 4 and 7, and a second claim on the same day gives 0. On day 7 the
        // package is over, which frees it for the next purchase.
        Assert.Equal([1, 0, 4, 0, 7, 0], ((int[])[0, 0, 3, 0, 3, 1]).Select(ClaimAfter));
        Assert.Equal(SUCCESSED, Buy(player, OneWeek));

        int ClaimAfter(int days)
        {
            server.Advance(TimeSpan.FromDays(days));
            return player.Ask<SC_ShopWeeksPackageRecvReward>(new CS_ShopWeeksPackageRecvReward { productIndex = OneWeek }).lastRecvDay;
        }
    }

    [Fact]
    public void Conditional_packages_are_sold_in_rounds_and_within_their_levels()
    {
        var player = Play(Buyer);
        Assert.Equal([FAILED_CHARACTER_LEVEL_LIMIT, FAILED_SHOP_PURCHASE_LIMIT], [Buy(player, LaterOffer), Buy(player, FirstOffer + 1)]);
        // Each step opens the next, and the fourth opens the second round. After two rounds the
        // first step stays refused.
        Assert.All((uint[])[0, 1, 2, 3, 0, 1, 2, 3], step => Assert.Equal([SUCCESSED, FAILED_SHOP_PURCHASE_LIMIT], [Buy(player, FirstOffer + step), Buy(player, FirstOffer + step)]));
        Assert.Equal(FAILED_SHOP_PURCHASE_LIMIT, Buy(player, FirstOffer));
    }

    private E_RESULT Buy(ThinClient player, uint product) => ShopTests.Order(player, server, "Player1", product).eResult;
}
