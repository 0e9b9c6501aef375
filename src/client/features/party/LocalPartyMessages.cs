/// <summary>Asks for a place in the squad of those who fight at one spot of the map.</summary>
public sealed class CS_LocalPartyEnter() : Packet(CSID.CS_LocalPartyEnter)
{
    public long joinKey;
    public E_SQUAD_TYPE squadType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        PackHelper.Serialize(se, ref squadType);
    }
}

public sealed class CS_LocalPartyExit() : Packet(CSID.CS_LocalPartyExit)
{
    public long joinKey;
    public E_SQUAD_TYPE squadType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref joinKey);
        PackHelper.Serialize(se, ref squadType);
    }
}
