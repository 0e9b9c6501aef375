public sealed class SC_CharacterVigor() : Packet(CSID.SC_CharacterVigor)
{
    public uint vigor;
    public uint resetCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref vigor);
        se.Serialize(ref resetCount);
    }
}

public sealed class CS_ResetCharacterVigor() : Packet(CSID.CS_ResetCharacterVigor)
{
    public long charNo;
    public int reqUseUserCash;
    public int reqUseCharCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref reqUseUserCash);
        se.Serialize(ref reqUseCharCash);
    }
}

/// <summary>The new vigor follows in a <see cref="SC_CharacterVigor"/>.</summary>
public sealed class SC_ResetCharacterVigor() : Packet(CSID.SC_ResetCharacterVigor)
{
    public E_RESULT eResult;
    public long charNo;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}
