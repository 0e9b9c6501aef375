public partial class EternalSanctumInformation
{
    public bool is_party_mode { get; set; }
    public bool give_up { get; set; }
}

/// <summary>Requests and replies of the eternal sanctum.</summary>
public static partial class PacketFlow_EternalSanctum
{
    public static void Send_CS_IndunTowerAbort() { }
}
