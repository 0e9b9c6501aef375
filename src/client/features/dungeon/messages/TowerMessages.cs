/// <summary>
/// Defines the tower messages for status, actions, buffs, results, floors, occupation and member
/// points, and writes out how each body is serialized. The order of calls in a SerializeBody is the
/// order of the data, so adding, removing or moving a call changes the format for both ends. Fields
/// are passed by ref, which lets the serializer fill them as well as read them. Enums go through
/// PackHelper, numbers and strings straight through the serializer, and nested structures serialize
/// themselves. Packets without fields have no SerializeBody and consist of their CSID alone.
/// </summary>
public sealed class SC_IndunTowerStatusNotify() : Packet(CSID.SC_IndunTowerStatusNotify)
{
    public FIELD_STATE fieldState;
    public int reaminTime;
    public TowerPlayerData[] towerPlayerData = [];
    public long currentTotalScore;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref reaminTime);
        se.SerializeVector(ref towerPlayerData);
        se.Serialize(ref currentTotalScore);
    }
}

public sealed class CS_IndunTowerFieldStateRequest() : Packet(CSID.CS_IndunTowerFieldStateRequest);

/// <summary>
/// Answers with the data of SC_IndunTowerStatusNotify, but puts a result in front and leaves out
/// the total score.
/// </summary>
public sealed class SC_IndunTowerFieldStateResponse() : Packet(CSID.SC_IndunTowerFieldStateResponse)
{
    public E_RESULT eResult;
    public FIELD_STATE fieldState;
    public int reaminTime;
    public TowerPlayerData[] towerPlayerData = [];

    /// <summary>
    /// The result comes first, and the other fields follow whatever it says, so the layout is the
    /// same on failure.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        PackHelper.Serialize(se, ref fieldState);
        se.Serialize(ref reaminTime);
        se.SerializeVector(ref towerPlayerData);
    }
}

public sealed class CS_IndunTowerPosActionCmd() : Packet(CSID.CS_IndunTowerPosActionCmd)
{
    public TowerPosActionCmdType actionCmd;
    public Pos3D actionPos;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref actionCmd);
        // Called on the field itself rather than on a local copy, so whatever it fills in stays in
        // the packet.
        actionPos.Serialize(se);
    }
}

public sealed class SC_IndunTowerPosActionCmd() : Packet(CSID.SC_IndunTowerPosActionCmd)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    public TowerPosActionCmdType actionCmd;
    public Pos3D actionPos;

    /// <summary>
    /// Puts the result, the actor and the realm in front of the two fields the command itself
    /// carries.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref actorId);
        PackHelper.Serialize(se, ref realm);
        PackHelper.Serialize(se, ref actionCmd);
        actionPos.Serialize(se);
    }
}

public sealed class CS_IndunTowerResultRequest() : Packet(CSID.CS_IndunTowerResultRequest);

public sealed class SC_IndunTowerResultResponse() : Packet(CSID.SC_IndunTowerResultResponse)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

public sealed class CS_IndunTowerBuffBuy() : Packet(CSID.CS_IndunTowerBuffBuy)
{
    public int stateIndex;
    public int useUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref stateIndex);
        se.Serialize(ref useUserCash);
    }
}

public sealed class SC_IndunTowerBuffBuy() : Packet(CSID.SC_IndunTowerBuffBuy)
{
    public E_RESULT result;
    public int stateIndex;
    public long coin;
    public long charCash;
    public long userCash;
    public long userCashBonus;

    /// <summary>
    /// The four balances follow in a fixed order. They share one type, so swapping two of them
    /// would compile and still mix up the amounts.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref stateIndex);
        se.Serialize(ref coin);
        se.Serialize(ref charCash);
        se.Serialize(ref userCash);
        se.Serialize(ref userCashBonus);
    }
}

public sealed class CS_IndunTowerInfo() : Packet(CSID.CS_IndunTowerInfo);

public sealed class SC_IndunTowerInfo() : Packet(CSID.SC_IndunTowerInfo)
{
    public E_RESULT result;
    public FloorCleared floorCleared;
    public TicketSyncInfo todayTicket;
    public TowerFloor currentPickFloor;
    public FloorCleared ourGuildLimitFloor;
    public long currentPickFloorPoint;
    public int currnetMemberCount;
    public GuildTowerInfo[] floorOwnerInfoList = [];
    /// <summary>
    /// A second result beside the first: this one concerns entering the guild tower, not the
    /// success of the request.
    /// </summary>
    public E_RESULT guildTowerEnterableState;

    /// <summary>
    /// Worked out from the list at each read and not part of SerializeBody, so it never needs to be
    /// set. A byte counts up to 255.
    /// </summary>
    public byte count => (byte)floorOwnerInfoList.Length;

    /// <summary>
    /// The two FloorCleared values are not adjacent: currentPickFloor lies between
    /// ourGuildLimitFloor and the ticket data, as in the field order.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        floorCleared.Serialize(se);
        todayTicket.Serialize(se);
        currentPickFloor.Serialize(se);
        ourGuildLimitFloor.Serialize(se);
        se.Serialize(ref currentPickFloorPoint);
        se.Serialize(ref currnetMemberCount);
        se.SerializeVector(ref floorOwnerInfoList);
        PackHelper.Serialize(se, ref guildTowerEnterableState);
    }
}

public sealed class CS_IndunTowerAbort() : Packet(CSID.CS_IndunTowerAbort);

public sealed class CS_IndunTowerDailyOccupationInfo() : Packet(CSID.CS_IndunTowerDailyOccupationInfo);

public sealed class SC_IndunTowerDailyOccupationInfo() : Packet(CSID.SC_IndunTowerDailyOccupationInfo)
{
    public E_RESULT result;
    public TowerFloor lastOccupationTowerFloor;
    public TowerFloor todayOccupationTowerFloor;
    public TowerFloor lastChallengeTowerFloor;
    /// <summary>
    /// Empty rather than null from the start, so the packet can be serialized or shown before a
    /// name is set.
    /// </summary>
    public string guildName = "";

    /// <summary>
    /// The three floors share one type, so only their order tells them apart: last occupied,
    /// occupied today, last challenged.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        lastOccupationTowerFloor.Serialize(se);
        todayOccupationTowerFloor.Serialize(se);
        lastChallengeTowerFloor.Serialize(se);
        se.Serialize(ref guildName);
    }
}

public sealed class CS_IndunTowerMemberPointInfo() : Packet(CSID.CS_IndunTowerMemberPointInfo);

public sealed class SC_IndunTowerMemberPointInfo() : Packet(CSID.SC_IndunTowerMemberPointInfo)
{
    public E_RESULT result;
    public TowerPlayerData[] towerPlayerData = [];

    /// <summary>
    /// The points arrive as the same TowerPlayerData elements that the status packets use.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeVector(ref towerPlayerData);
    }
}

public sealed class CS_IndunTowerOccupationRewardInfo() : Packet(CSID.CS_IndunTowerOccupationRewardInfo);

public sealed class SC_IndunTowerOccupationRewardInfo() : Packet(CSID.SC_IndunTowerOccupationRewardInfo)
{
    public E_RESULT result;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref result);
}

/// <summary>The guild that holds a floor.</summary>
public struct GuildTowerInfo : ISerializer<GuildTowerInfo>
{
    public long ownGuildNo;
    /// <summary>
    /// Null in a default value, since the struct gives it no initialiser.
    /// </summary>
    public string guildName;
    public int guildLevel;
    public E_REALM realm;
    public TowerFloor towerFloor;
    public long occupationPoint;

    /// <summary>
    /// Defines the layout of one element of floorOwnerInfoList; a change here alters
    /// SC_IndunTowerInfo.
    /// </summary>
    public void Serialize(Serializer se)
    {
        se.Serialize(ref ownGuildNo);
        se.Serialize(ref guildName);
        se.Serialize(ref guildLevel);
        PackHelper.Serialize(se, ref realm);
        towerFloor.Serialize(se);
        se.Serialize(ref occupationPoint);
    }
}

/// <summary>The highest floor cleared in the tower of each attribute.</summary>
public struct FloorCleared : ISerializer<FloorCleared>
{
    /// <summary>
    /// MAX serves as the array length, so real attributes index from 0 to MAX - 1. Adding an
    /// attribute before MAX also lengthens the serialized data.
    /// </summary>
    private const int Count = (int)E_ATTRIBUTE_OPTION_TYPE.MAX;

    /// <summary>
    /// Null in a default value. GetFloorCleared then answers 0 for a real attribute, and
    /// SetFloorCleared creates the array at the first write.
    /// </summary>
    public int[] floorCleared;

    /// <summary>
    /// Passes the fixed length instead of using a vector, so both ends must agree on Count.
    /// </summary>
    public void Serialize(Serializer se) => se.Serialize(ref floorCleared, Count);

    /// <summary>-1 for what is no attribute.</summary>
    public readonly int GetFloorCleared(E_ATTRIBUTE_OPTION_TYPE type) => (int)type < Count ? floorCleared?[(int)type] ?? 0 : -1;

    /// <summary>
    /// Changes the struct, so call it on the stored field: an array created on a copy would be lost
    /// with that copy.
    /// </summary>
    public void SetFloorCleared(E_ATTRIBUTE_OPTION_TYPE type, int floor)
    {
        // MAX and anything above it is ignored without an error, the same bound for which the
        // getter returns -1.
        if ((int)type < Count)
            (floorCleared ??= new int[Count])[(int)type] = floor;
    }
}
