/*
 * Translates the guild tower's field states into the party raid's, which lets the raid's receivers
 * handle a guild run, and sends two requests that carry no data. The receivers for the field state
 * and the status translate before they hand a message on.
 */
using static FIELD_STATE;

// A guild's tower is played like a party raid.
public static partial class PacketFlow_EternalSanctum
{
    /// <summary>Leaves other states as they are.</summary>
    public static FIELD_STATE TowerState_To_RaidState(FIELD_STATE state) => state switch
    {
        TOWER_GUILD_ENTER_SCENE => PARTY_RAID_ENTER_SCENE,
        TOWER_GUILD_READY => PARTY_RAID_READY,
        TOWER_GUILD_PLAY => PARTY_RAID_PLAY,
        TOWER_GUILD_REWARD => PARTY_RAID_REWARD,
        TOWER_GUILD_FINISH => PARTY_RAID_FINISH,
        _ => state,
    };

    public static void CS_IndunTowerFieldStateRequest() => NetworkManager.instance.SendToGameServer(new CS_IndunTowerFieldStateRequest());

    public static void CS_IndunTowerResultRequest() => NetworkManager.instance.SendToGameServer(new CS_IndunTowerResultRequest());
}
