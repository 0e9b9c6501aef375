public static partial class PacketFlow_Shop
{
    /// <summary>
    /// Its body is empty: no lock is released and nothing is booked.
    /// </summary>
    public static void SC_ItemSell(SC_ItemSell reply) { }

    public static void SC_ItemListSell(SC_ItemListSell reply) { }

    public static void SC_ItemCountSell(SC_ItemCountSell reply) { }
}
