public static partial class PacketFlow
{
    /// <summary>
    /// Returns at once; no packet is sent.
    /// </summary>
    public static void Send_CS_ResponseHelpToComeHere(long requestedCharacterNumber) { }
}

public static partial class PacketFlow
{
    /// <summary>
    /// Returns at once; no packet is sent.
    /// </summary>
    public static void Send_CS_RequestHelpToComeHere() { }
}
