public sealed class CS_CharacterAwake() : Packet(CSID.CS_CharacterAwake)
{
    public uint awakeCharIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref awakeCharIndex);
}

public sealed class SC_CharacterAwake() : Packet(CSID.SC_CharacterAwake)
{
    public E_RESULT eResult;
    public uint awakeCharIndex;
    public long charNo;
    public RewardToInvenResult rewardResult;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref awakeCharIndex);
        se.Serialize(ref charNo);
        rewardResult.Serialize(se);
    }
}

public sealed class SC_CharacterAwakeNotify() : Packet(CSID.SC_CharacterAwakeNotify)
{
    public uint actorId;
    public uint awakeCharindex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref awakeCharindex);
    }
}

public sealed class CS_CharacterJobChange() : Packet(CSID.CS_CharacterJobChange)
{
    public int itemSerialMaterial;
    public uint changeCharIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref changeCharIndex);
    }
}

public sealed class SC_CharacterJobChange() : Packet(CSID.SC_CharacterJobChange)
{
    public E_RESULT eResult;
    public uint changeCharIndex;
    public int itemSerial;
    public ushort remainCnt;
    public int jobchangeCoolTimeExpire;
    public RewardToInvenResult resultReward;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref changeCharIndex);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCnt);
        se.Serialize(ref jobchangeCoolTimeExpire);
        resultReward.Serialize(se);
    }
}

public sealed class SC_CharacterJobChangeNotify() : Packet(CSID.SC_CharacterJobChangeNotify)
{
    public uint actorId;
    public uint changeCharIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref actorId);
        se.Serialize(ref changeCharIndex);
    }
}
