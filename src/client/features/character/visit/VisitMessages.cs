public sealed class CS_CharacterPublicInfo() : Packet(CSID.CS_CharacterPublicInfo)
{
    public long targetUserNo;
    public long charNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref targetUserNo);
        se.Serialize(ref charNo);
    }
}

public sealed class SC_CharacterPublicInfo() : Packet(CSID.SC_CharacterPublicInfo)
{
    public E_RESULT result;
    public long targetUserNo;
    public PublicCharacter publicCharacter;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref targetUserNo);
        publicCharacter.Serialize(se);
    }
}
