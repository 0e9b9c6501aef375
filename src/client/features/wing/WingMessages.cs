/// <summary>The player takes off on an air route, or has landed.</summary>
public sealed class CS_CharacterWingState() : Packet(CSID.CS_CharacterWingState)
{
    public CharacterWingStateType wingStateType;
    public int flightObjectIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref wingStateType);
        se.Serialize(ref flightObjectIndex);
    }
}

public sealed class SC_CharacterWingState() : Packet(CSID.SC_CharacterWingState)
{
    public E_RESULT result;
    public uint actorId;
    public CharacterWingStateType wingStateType;
    public int flightObjectIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref actorId);
        PackHelper.Serialize(se, ref wingStateType);
        se.Serialize(ref flightObjectIndex);
    }
}

/// <summary>The player's position in flight, and where he is heading.</summary>
public sealed class CS_CharacterWingFlyMove() : Packet(CSID.CS_CharacterWingFlyMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;
    public float actorSpeed;
    public long currentTick;
    public int frames;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        stPos.Serialize(se);
        stPosTarget.Serialize(se);
        se.Serialize(ref actorSpeed);
        se.Serialize(ref currentTick);
        se.Serialize(ref frames);
    }
}

/// <summary>Feeds up to 20 items to a wing.</summary>
public sealed class CS_ItemWingGrowLv() : Packet(CSID.CS_ItemWingGrowLv)
{
    public int itemSerialMain;
    public int[] itemSerialMaterialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref itemSerialMaterialArr, 20);
    }
}

public sealed class SC_ItemWingGrowLv() : Packet(CSID.SC_ItemWingGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public byte itemMaterialCount;
    public int[] itemSerialMaterialArr = [];
    public uint[] itemLvOptionArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialMain);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref itemMaterialCount);
        se.Serialize(ref itemSerialMaterialArr, itemMaterialCount);
        se.Serialize(ref itemLvOptionArr, 4);
    }
}
