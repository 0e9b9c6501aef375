public static partial class PacketFlow
{
    /// <param name="zelqoToken">Proves the account; it must not be written into a log.</param>
    public static void Send_CS_UseCoupon(string couponNum, string zelqoToken) { }
}
