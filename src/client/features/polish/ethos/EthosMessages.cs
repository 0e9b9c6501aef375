/// <summary>Names one socket of an ethos weapon, and the weapon that goes into it or sits there.</summary>
public abstract class EthosSocketRequest(CSID id) : Packet(id)
{
    public int itemSerialMain;
    public int itemSerialMaterial;
    public byte socketIndex;
    public bool isSetSkill;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref socketIndex);
        se.Serialize(ref isSetSkill);
    }
}

/// <summary>With <see cref="EthosSocketRequest.isSetSkill"/> it only chooses the socket that gives the skill.</summary>
public sealed class CS_ItemEthosAttach() : EthosSocketRequest(CSID.CS_ItemEthosAttach);

public sealed class CS_ItemEthosDetach() : EthosSocketRequest(CSID.CS_ItemEthosDetach);
