namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ShopRows() => Row<SC_ShopBuyProduct>(PacketFlow_Shop.Recv_SC_ShopBuyProduct);
}
