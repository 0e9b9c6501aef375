public static partial class PacketFlow_Login
{
    /// <summary>Back to the choice of characters.</summary>
    public static void Send_CS_ReturnToRealmScene() { }
}
