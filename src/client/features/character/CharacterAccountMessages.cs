public sealed class CS_CharacterNickChange() : Packet(CSID.CS_CharacterNickChange)
{
    public long charNo;
    public string charNick = "";
    public int itemSerialMaterial;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref itemSerialMaterial);
    }
}

/// <summary>Goes to everybody on the host.</summary>
public sealed class SC_CharacterNickChange() : Packet(CSID.SC_CharacterNickChange)
{
    public E_RESULT eResult;
    public long charNo;
    public string charNick = "";
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref charNick);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref MaterialStackAfterConsume);
    }
}

/// <summary>Until when the character counts as returning or as new, in epoch seconds.</summary>
public sealed class SC_CharacterUsageStatus() : Packet(CSID.SC_CharacterUsageStatus)
{
    public int returnedTill;
    public int newTill;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref returnedTill);
        se.Serialize(ref newTill);
    }
}
