/// <summary>Chooses which of the character's two ranks stands beside its name.</summary>
public sealed class CS_ChangeTierIconShowType() : Packet(CSID.CS_ChangeTierIconShowType)
{
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref tierIconShowType);
}

public static partial class PacketFlow
{
    public static void CS_ChangeTierIconShowType(E_TIER_ICON_SHOW_TYPE type) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeTierIconShowType { tierIconShowType = type });
}
