/// <summary>The player takes off on an air route, or has landed.</summary>
public sealed partial class CS_CharacterWingState() : Packet(CSID.CS_CharacterWingState)
{
    public CharacterWingStateType wingStateType;
    public int flightObjectIndex;
}

public sealed partial class SC_CharacterWingState() : Packet(CSID.SC_CharacterWingState)
{
    public E_RESULT result;
    public uint actorId;
    public CharacterWingStateType wingStateType;
    public int flightObjectIndex;
}

/// <summary>The player's position in flight, and where he is heading.</summary>
public sealed partial class CS_CharacterWingFlyMove() : Packet(CSID.CS_CharacterWingFlyMove)
{
    public long charNo;
    public Pos3D stPos;
    public Pos3D stPosTarget;
    public float actorSpeed;
    public long currentTick;
    public int frames;
}

/// <summary>Feeds up to 20 items to a wing.</summary>
public sealed partial class CS_ItemWingGrowLv() : Packet(CSID.CS_ItemWingGrowLv)
{
    public int itemSerialMain;
    [Count(20)] public int[] itemSerialMaterialArr = [];
}

public sealed partial class SC_ItemWingGrowLv() : Packet(CSID.SC_ItemWingGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public byte itemMaterialCount;
    [Count(nameof(itemMaterialCount))] public int[] itemSerialMaterialArr = [];
    [Count(4)] public uint[] itemLvOptionArr = [];
}
