/// <summary>Asks for another game server, where a map lives that this one does not have.</summary>
public sealed partial class CS_ChangeServer() : Packet(CSID.CS_ChangeServer)
{
    public int serverIndex;
}

public sealed partial class SC_ChangeServer() : Packet(CSID.SC_ChangeServer)
{
    public E_RESULT result;
    public long connectKey;
    public string connectPass = "";
    public ushort serverPort;
    public string serverIp = "";
}

/// <summary>The server asked for expects the player now.</summary>
public sealed partial class SC_ChangedServerIsPrepared() : Packet(CSID.SC_ChangedServerIsPrepared)
{
    public E_RESULT result;
}

/// <summary>The server is about to hang up, and says why.</summary>
public sealed partial class SC_DisconnectedFromServer() : Packet(CSID.SC_DisconnectedFromServer)
{
    public E_RESULT eReason;
}

/// <summary>With what a lost connection can be taken up again.</summary>
public sealed partial class SC_ReconnectInfo() : Packet(CSID.SC_ReconnectInfo)
{
    public long reconnectKey;
    public string reconnectPass = "";
}

public sealed partial class CS_Reconnect() : Packet(CSID.CS_Reconnect)
{
    public long reconnectKey;
    public string reconnectPass = "";
}

public sealed partial class SC_Reconnect() : Packet(CSID.SC_Reconnect)
{
    public E_RESULT eResult;
    public int serverTime;

    /// <summary>0 when the map is gone; the player then starts from the lobby.</summary>
    public int mapIndex;
}

/// <summary>What a character owns, anew after a reconnect. The inventory follows.</summary>
public sealed partial class SC_ReconnectCharacterInfo() : Packet(CSID.SC_ReconnectCharacterInfo)
{
    public long charNo;
    public long coin;
    public long charCash;
    public long relicPiece;
    public long guildMark;
    public long honor;
    public long arenaCoin;
    public long emerald;
    public long sapphire;
    public int rptlv;
    public long rpt;
    public CharSkill charSkill;
    public long siegeWarPoint;
}

/// <summary>Another player on the host lost the connection, or is back.</summary>
public sealed partial class SC_FieldReconnectUser() : Packet(CSID.SC_FieldReconnectUser)
{
    public long charNo;
    public bool isConnect;
}

/// <summary>Seconds since 1970 on the server's wall clock.</summary>
public sealed partial class SC_ServerTime() : Packet(CSID.SC_ServerTime)
{
    public int serverTime;
}

/// <summary>The server closes in so many seconds; below one it stays open after all.</summary>
public sealed partial class SC_ServerShutdownTime() : Packet(CSID.SC_ServerShutdownTime)
{
    public int shutdownTime;
}

public sealed partial class CS_ChangeLoginMemType() : Packet(CSID.CS_ChangeLoginMemType)
{
    public E_LOGIN_MEM_TYPE memType;
}

/// <summary>The texts that others see when this player wins or loses a fight.</summary>
public partial struct ClientLocalSetting : ISerializer<ClientLocalSetting>
{
    public int onKillTextId;
    public int onDeadTextId;
}

public sealed partial class CS_LocalSettingUpdate() : Packet(CSID.CS_LocalSettingUpdate)
{
    public ClientLocalSetting setting;
}

public sealed partial class CS_ChangeCharacterWarModeFlag() : Packet(CSID.CS_ChangeCharacterWarModeFlag)
{
    public bool isWarModeFlagOn;
}

public sealed class CS_BossRaidReady() : Packet(CSID.CS_BossRaidReady);

public sealed class CS_CheckPetSetPage() : Packet(CSID.CS_CheckPetSetPage);
