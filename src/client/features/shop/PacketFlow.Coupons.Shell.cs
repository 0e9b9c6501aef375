public static partial class PacketFlow
{
    /// <summary>
    /// The body is empty: calling it sends nothing and takes no lock.
    /// </summary>
    public static void Send_CS_UseCoupon(string couponNum, string zelqoToken) { }
}
