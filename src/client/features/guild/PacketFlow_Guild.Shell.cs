public static partial class PacketFlow_Guild
{
    public static void SC_ItemShopGuildReward(SC_ItemShopGuildReward reply) { }
}
