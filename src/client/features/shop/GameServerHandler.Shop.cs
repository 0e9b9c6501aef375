/*
 * Ties the shop's server packets to the code that takes them. Each row pairs a packet type with a
 * static handler: purchases, limits, prices, package rewards and mileage go to PacketFlow_Shop,
 * while bag slots, coupons and the town shop go to PacketFlow. The rows hold no logic of their
 * own, so what a packet does is decided in its handler.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ShopRows()
    {
        // The type argument and the handler's parameter must be the same packet type. Handler
        // names follow no single pattern, some with Recv_ and some without, so copy the name from
        // the handler itself.
        Row<SC_ShopBuyProduct>(PacketFlow_Shop.Recv_SC_ShopBuyProduct);
        Row<SC_ShopPurchaseLimitCheck>(PacketFlow_Shop.SC_ShopPurchaseLimitCheck);
        Row<SC_ShopPurchaseLimitList>(PacketFlow_Shop.Recv_SC_ShopPurchaseLimitList);
        Row<SC_ShopPriceIncrementInfo>(PacketFlow_Shop.SC_ShopPriceIncrementInfo);
        Row<SC_RuneShopRenew>(PacketFlow_Shop.Recv_SC_RuneShopRenew);
        Row<SC_RuneShopRenewPriceCheck>(PacketFlow_Shop.Recv_SC_RuneShopRenewPriceCheck);
        Row<SC_RuneShopBuyProduct>(PacketFlow_Shop.Recv_SC_RuneShopBuyProduct);
        Row<SC_ShopGrowthPackageRecvReward>(PacketFlow_Shop.SC_ShopGrowthPackageRecvReward);
        Row<SC_ShopWeeksPackageRecvReward>(PacketFlow_Shop.SC_ShopWeeksPackageRecvReward);
        Row<SC_ShopUltimateSlotInfo>(PacketFlow_Shop.SC_ShopUltimateSlotInfo);
        Row<SC_ShopUltimatePackageRecvReward>(PacketFlow_Shop.SC_ShopUltimatePackageRecvReward);
        Row<SC_ShopQuestPackageRecvReward>(PacketFlow_Shop.SC_ShopQuestPackageRecvReward);
        Row<SC_MileageInit>(PacketFlow_Shop.SC_MileageInit);
        Row<SC_MileageProgress>(PacketFlow_Shop.SC_MileageProgress);
        Row<SC_MileageDone>(PacketFlow_Shop.SC_MileageDone);
        Row<SC_ShopBuyCharInventorySlot>(PacketFlow.Recv_SC_ShopBuyCharInventorySlot);
        Row<SC_UseCoupon>(PacketFlow.Recv_SC_UseCoupon);
        Row<SC_TownShopProductList>(PacketFlow.SC_TownShopProductList);
        Row<SC_TownTimeInfo>(PacketFlow.SC_TownTimeInfo);
        Row<SC_BuyTownTimeBuff>(PacketFlow.SC_BuyTownTimeBuff);
    }
}
