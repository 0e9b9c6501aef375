public static partial class PacketFlow
{
    public static void CS_ChangeTierIconShowType(E_TIER_ICON_SHOW_TYPE type) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeTierIconShowType { tierIconShowType = type });
}
