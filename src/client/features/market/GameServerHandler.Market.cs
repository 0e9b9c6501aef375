/*
 * Ties each market packet the server sends to the PacketFlow_Item method that handles it.
 * MarketRows only declares these pairs, one row for each packet type; the replies themselves are
 * processed elsewhere.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void MarketRows()
    {
        Row<SC_MarketSell>(PacketFlow_Item.SC_MarketSell);
        Row<SC_MarketSellCancel>(PacketFlow_Item.SC_MarketSellCancel);
        Row<SC_MarketBuy>(PacketFlow_Item.SC_MarketBuy);
        Row<SC_MarketSearch>(PacketFlow_Item.SC_MarketSearch);
        Row<SC_MarketMySellList>(PacketFlow_Item.SC_MarketMySellList);
        Row<SC_MarketIncomeGet>(PacketFlow_Item.SC_MarketIncomeGet);
        Row<SC_MarketHistoryList>(PacketFlow_Item.SC_MarketHistoryList);
        Row<SC_MarketSoldNotice>(PacketFlow_Item.SC_MarketSoldNotice);
        Row<SC_MarketStatistics>(PacketFlow_Item.SC_MarketStatistics);
    }
}
