public sealed partial class CS_JoinField() : Packet(CSID.CS_JoinField)
{
    public uint dwMapIndex;

    /// <summary>The channel asked for.</summary>
    public uint hostDisplayIndex;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;
    public bool isSelectChannel;
}

public sealed partial class SC_JoinField() : Packet(CSID.SC_JoinField)
{
    /// <summary>
    /// If the line breaks before this reply, GoOnAfterReconnect sees On_SC_JoinField_Common still
    /// set and leaves the run when the server names another map than the one being loaded.
    /// </summary>
    public E_RESULT eResult;
    public long fieldSn;
    public int serverIndex;
    public uint hostDisplayIndex;
    public uint returnCampAreaIndex;
    public E_FIELD_JOIN_TYPE fieldJoinType;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>Joins the field where another player is.</summary>
public sealed partial class CS_JoinFieldFollow() : Packet(CSID.CS_JoinFieldFollow)
{
    /// <summary>
    /// The request names no map or channel: the place follows from the player given by destUserNo
    /// and destCharNo.
    /// </summary>
    public long destUserNo;
    public long destCharNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;
}

public sealed partial class SC_LeaveField() : Packet(CSID.SC_LeaveField)
{
    public E_RESULT eResult;
}

public sealed partial class CS_JoinSiegeVisitField() : Packet(CSID.CS_JoinSiegeVisitField)
{
    public uint dwMapIndex;
}

public sealed partial class SC_JoinSiegeVisitField() : Packet(CSID.SC_JoinSiegeVisitField)
{
    public E_RESULT result;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed partial class CS_TownJoin() : Packet(CSID.CS_TownJoin)
{
    /// <summary>
    /// Stands where CS_JoinField has dwMapIndex, and comes back in SC_TownJoin; SC_JoinField has no
    /// map index of its own.
    /// </summary>
    public int ruleIndex;
    public uint hostDisplayIndex;
    public bool isSelectChannel;
}

public sealed partial class SC_TownJoin() : Packet(CSID.SC_TownJoin)
{
    /// <summary>
    /// Called eResult in SC_JoinField and SC_LeaveField, so code for one join reply does not fit
    /// the other unchanged.
    /// </summary>
    public E_RESULT result;
    public int serverIndex;
    public uint hostDisplayIndex;
    public long fieldSn;
    public int ruleIndex;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed partial class CS_TownJoinFollow() : Packet(CSID.CS_TownJoinFollow)
{
    /// <summary>
    /// Again a player instead of a place: ruleIndex and hostDisplayIndex of CS_TownJoin are both
    /// absent.
    /// </summary>
    public long destUserNo;
    public long destCharNo;
    public long charNo;
    public E_FIELD_JOIN_TYPE fieldJoinType;
}

/// <summary>
/// Has no fields; the id is the whole request.
/// </summary>
public sealed class CS_ReturnToRealmScene() : Packet(CSID.CS_ReturnToRealmScene);

public sealed partial class SC_ReturnToRealmScene() : Packet(CSID.SC_ReturnToRealmScene)
{
    public E_RESULT result;
}

/// <summary>The map is loaded; the host places the character with its answer.</summary>
public sealed class CS_HostLoadingComplete() : Packet(CSID.CS_HostLoadingComplete);

public sealed partial class SC_HostLoadingComplete() : Packet(CSID.SC_HostLoadingComplete)
{
    public E_RESULT result;
}

public sealed class CS_DisconnectHost() : Packet(CSID.CS_DisconnectHost);

/// <summary>The host has too few players and closes; everybody moves to another one.</summary>
public sealed partial class SC_NotifyMoveHost() : Packet(CSID.SC_NotifyMoveHost)
{
    public E_RESULT result;
}

public sealed partial class CS_FieldHostChannelInfo() : Packet(CSID.CS_FieldHostChannelInfo)
{
    public long fieldSn;
}

public sealed partial class SC_FieldHostChannelInfo() : Packet(CSID.SC_FieldHostChannelInfo)
{
    public E_RESULT result;
    public HostChannelInfo hostChannelInfo;
}

/// <summary>Pings a place on the map for everybody on the host.</summary>
public sealed partial class CS_HostActionCmd() : Packet(CSID.CS_HostActionCmd)
{
    public HostActionCmd actionCmd;
    public Pos3D actionPos;
}

public sealed partial class SC_HostActionCmd() : Packet(CSID.SC_HostActionCmd)
{
    public E_RESULT result;
    /// <summary>
    /// The request has no such field. The answer needs it, because a ping is meant for everybody on
    /// the host and they have to know whose it is.
    /// </summary>
    public uint actorId;
    public HostActionCmd actionCmd;
    public Pos3D actionPos;
}

/// <summary>Carries an action from one client to the others of its host: see <see cref="CustomPacket"/>.</summary>
public sealed class CS_RelayAll() : Packet(CSID.CS_RelayAll)
{
    /// <summary>
    /// Has to fit into dataLen, a ushort: above 65535 the constant cast in SerializeBody would no
    /// longer compile.
    /// </summary>
    public const int DATALEN_MAX = 16384;

    /// <summary>
    /// Says how many bytes of data are carried. It is not taken from data.Length, so a sender sets
    /// both; left at 0, it announces no bytes.
    /// </summary>
    public ushort dataLen;
    public byte[] data = [];

    public override void SerializeBody(Serializer se)
    {
        // A length of 20000 becomes 16384 here, and the field itself keeps the smaller value after
        // the call.
        dataLen = Math.Min(dataLen, (ushort)DATALEN_MAX);
        // The length goes ahead of the bytes, since the client also receives this class and needs
        // the count before it can read data.
        se.Serialize(ref dataLen);
        se.Serialize(ref data, dataLen);
    }
}

/// <summary>Where a returning player stands, on the maps that keep a score for him.</summary>
public sealed class SC_CharacterContextInfo() : Packet(CSID.SC_CharacterContextInfo)
{
    /// <summary>
    /// Decides which context follows. Look at it before reading either field, as the one that does
    /// not belong to the type is left untouched.
    /// </summary>
    public E_MAP_TYPE type;
    /// <summary>
    /// Null until the first battlefield message. Each further one puts a new object here, so a
    /// reference kept from before does not follow the changes.
    /// </summary>
    public HostPlayerContextBattleField? contextBattleField;
    public HostPlayerContextGuildDungeon contextGuildDungeon;

    public override void SerializeBody(Serializer se)
    {
        // Must come first, because the switch below picks the rest of the body by it when a
        // message is read.
        PackHelper.Serialize(se, ref type);
        // For other map types the body ends with the type, and both contexts stay as they were.
        switch (type)
        {
            case E_MAP_TYPE.BATTLE_FIELD:
                // Whoever kept the last one keeps its numbers too.
                contextBattleField = contextBattleField is { } last ? last with { } : new HostPlayerContextBattleField();
                contextBattleField.Serialize(se);
                break;
            case E_MAP_TYPE.GUILD_DUNGEON:
                // Filled in place, without the copy that the battlefield context gets.
                contextGuildDungeon.Serialize(se);
                break;
        }
    }
}
