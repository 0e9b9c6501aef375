public sealed partial class SC_IndunTowerStatusNotify() : Packet(CSID.SC_IndunTowerStatusNotify)
{
    public FIELD_STATE fieldState;
    public int reaminTime;
    /// <summary>
    /// Starts empty and not null, since the conversion to raid players throws on null.
    /// </summary>
    public TowerPlayerData[] towerPlayerData = [];
    /// <summary>
    /// Goes to the quest panel and not into the raid message.
    /// </summary>
    public long currentTotalScore;
}

public sealed class CS_IndunTowerFieldStateRequest() : Packet(CSID.CS_IndunTowerFieldStateRequest);

public sealed partial class SC_IndunTowerFieldStateResponse() : Packet(CSID.SC_IndunTowerFieldStateResponse)
{
    public E_RESULT eResult;
    public FIELD_STATE fieldState;
    public int reaminTime;
    public TowerPlayerData[] towerPlayerData = [];
}

public sealed partial class CS_IndunTowerPosActionCmd() : Packet(CSID.CS_IndunTowerPosActionCmd)
{
    public TowerPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

public sealed partial class SC_IndunTowerPosActionCmd() : Packet(CSID.SC_IndunTowerPosActionCmd)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    /// <summary>
    /// Handed to the raid by its number, so a value added here needs its equal in the raid's enum.
    /// </summary>
    public TowerPosActionCmdType actionCmd;
    public Pos3D actionPos;
}

public sealed class CS_IndunTowerResultRequest() : Packet(CSID.CS_IndunTowerResultRequest);

public sealed partial class SC_IndunTowerResultResponse() : Packet(CSID.SC_IndunTowerResultResponse)
{
    /// <summary>
    /// The whole content of the answer; it is copied into the raid's result message.
    /// </summary>
    public E_RESULT result;
}

public sealed partial class CS_IndunTowerBuffBuy() : Packet(CSID.CS_IndunTowerBuffBuy)
{
    public int stateIndex;
    public int useUserCash;
}

public sealed partial class SC_IndunTowerBuffBuy() : Packet(CSID.SC_IndunTowerBuffBuy)
{
    public E_RESULT result;
    public int stateIndex;
    public long coin;
    /// <summary>
    /// This and the two amounts below are the balances after the purchase. They replace the
    /// client's CharacterCash, UserCashPaid and UserCashFree.
    /// </summary>
    public long charCash;
    public long userCash;
    public long userCashBonus;
}

public sealed class CS_IndunTowerInfo() : Packet(CSID.CS_IndunTowerInfo);

public sealed partial class SC_IndunTowerInfo() : Packet(CSID.SC_IndunTowerInfo)
{
    public E_RESULT result;
    public FloorCleared floorCleared;
    public TicketSyncInfo todayTicket;
    public TowerFloor currentPickFloor;
    public FloorCleared ourGuildLimitFloor;
    public long currentPickFloorPoint;
    public int currnetMemberCount;
    public GuildTowerInfo[] floorOwnerInfoList = [];
    public E_RESULT guildTowerEnterableState;

    /// <summary>
    /// Worked out from the list, so the two cannot disagree as long as the list has at most 255
    /// entries, the most a byte can hold.
    /// </summary>
    public byte count => (byte)floorOwnerInfoList.Length;
}

public sealed class CS_IndunTowerAbort() : Packet(CSID.CS_IndunTowerAbort);

public sealed class CS_IndunTowerDailyOccupationInfo() : Packet(CSID.CS_IndunTowerDailyOccupationInfo);

public sealed partial class SC_IndunTowerDailyOccupationInfo() : Packet(CSID.SC_IndunTowerDailyOccupationInfo)
{
    public E_RESULT result;
    /// <summary>
    /// In this and the two fields below, floor 0 means none. If all three are 0, the result window
    /// closes without showing anything; otherwise this one and today's decide the state.
    /// </summary>
    public TowerFloor lastOccupationTowerFloor;
    public TowerFloor todayOccupationTowerFloor;
    public TowerFloor lastChallengeTowerFloor;
    /// <summary>
    /// Shown only when the guild held a floor the day before and holds none today.
    /// </summary>
    public string guildName = "";
}

public sealed class CS_IndunTowerMemberPointInfo() : Packet(CSID.CS_IndunTowerMemberPointInfo);

public sealed partial class SC_IndunTowerMemberPointInfo() : Packet(CSID.SC_IndunTowerMemberPointInfo)
{
    public E_RESULT result;
    /// <summary>
    /// May come in any order; the popup sorts by score and numbers the places itself.
    /// </summary>
    public TowerPlayerData[] towerPlayerData = [];
}

public sealed class CS_IndunTowerOccupationRewardInfo() : Packet(CSID.CS_IndunTowerOccupationRewardInfo);

public sealed partial class SC_IndunTowerOccupationRewardInfo() : Packet(CSID.SC_IndunTowerOccupationRewardInfo)
{
    public E_RESULT result;
}

/// <summary>The guild that holds a floor.</summary>
public partial struct GuildTowerInfo : ISerializer<GuildTowerInfo>
{
    public long ownGuildNo;
    public string guildName;
    public int guildLevel;
    public E_REALM realm;
    public TowerFloor towerFloor;
    public long occupationPoint;
}

/// <summary>The highest floor cleared in the tower of each attribute.</summary>
public partial struct FloorCleared : ISerializer<FloorCleared>
{
    /// <summary>
    /// The array is indexed by the attribute's own value, without a shift, so MAX places cover the
    /// values from 0 to MAX - 1.
    /// </summary>
    private const int Count = (int)E_ATTRIBUTE_OPTION_TYPE.MAX;

    /// <summary>
    /// Null in a default struct, which reads as floor 0 for each attribute. Copies of the struct
    /// share the array once it exists, so a write through one copy is then seen in the others.
    /// </summary>
    [Count(Count)] public int[] floorCleared;

    /// <summary>-1 for what is no attribute.</summary>
    public readonly int GetFloorCleared(E_ATTRIBUTE_OPTION_TYPE type) => (int)type < Count ? floorCleared?[(int)type] ?? 0 : -1;

    /// <summary>
    /// Makes the array on the first write. A type of MAX or above is ignored without an error: if
    /// MAX were 6, type 5 would be stored and type 6 dropped.
    /// </summary>
    public void SetFloorCleared(E_ATTRIBUTE_OPTION_TYPE type, int floor)
    {
        if ((int)type < Count)
            (floorCleared ??= new int[Count])[(int)type] = floor;
    }
}
