public static partial class PacketFlow
{
    /// <summary>
    /// The body is empty: no argument is used, nothing returned.
    /// </summary>
    public static void Send_CharacterResurrect(ResurrectCostType costType, ResurrectPos pos, int itemSerial, int userCash) { }
}
