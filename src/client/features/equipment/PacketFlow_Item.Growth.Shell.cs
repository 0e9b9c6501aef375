public static partial class PacketFlow_Item
{
    public static void SC_ItemEthosAttach(SC_ItemEthosAttach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemEthosAttach);

    public static void SC_ItemEthosDetach(SC_ItemEthosDetach reply) => ApplyGrowth(reply, reply.result, Store.OnSC_ItemEthosDetach);

    /// <summary>
    /// The store's handler runs only when Succeeded accepts the result, so a refused reply does not
    /// reach the store from here.
    /// </summary>
    private static void ApplyGrowth<T>(T reply, E_RESULT result, Action<T> apply) where T : Packet
    {
        if (Succeeded(reply, result))
            apply(reply);
    }
}
