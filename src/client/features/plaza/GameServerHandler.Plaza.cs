namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void PlazaRows()
    {
        Row<SC_PlazaFeastBuy>(PacketFlow_Plaza.Recv_SC_PlazaFeastBuy);
        Row<SC_PlazaFeastOffered>(PacketFlow_Plaza.Recv_SC_PlazaFeastOffered);
        Row<SC_PlazaRumorList>(PacketFlow_Plaza.Recv_SC_PlazaRumorList);
        Row<SC_PlazaNewsList>(PacketFlow_Plaza.Recv_SC_PlazaNewsList);
        Row<SC_PlazaNewsReceivedRewardList>(PacketFlow_Plaza.Recv_SC_PlazaNewsReceivedRewardList);
        Row<SC_PlazaNewsAdded>(PacketFlow_Plaza.Recv_SC_PlazaNewsAdded);
        Row<SC_PlazaNewsReceiveReward>(PacketFlow_Plaza.Recv_SC_PlazaNewsReceiveReward);
    }
}
