/*
 * Gives packet handlers and field code one place to report siege events and to ask about the
 * running siege. PacketFlow_Siege calls the two join methods after the common field loading.
 * Questions are answered with neutral values: INVALID for a party, null for the rule, the radar
 * area and the remaining recall time, IDLE for the field's state. Changes are offered through
 * events that others subscribe to.
 */
using Engine;

public partial class SiegeManager : Singleton<SiegeManager>
{
    public void Clear() { }

    public void OnSiegeWarJoinReceived(SC_SiegeWarJoin reply) { }

    public void OnSiegeVisitFieldJoinReceived(SC_JoinSiegeVisitField reply) { }

    public void ExitSiege(bool openPage) { }

    public void SetWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }

    public XAction<SiegeManager> OnSiegeGuildStatusReceivedCallback { get; } = new();

    /// <summary>
    /// INVALID is -1, so a caller has to test for it before using the party as an array index.
    /// </summary>
    public SiegePlayParty GetSiegePlayPartyType(long guildNum) => SiegePlayParty.INVALID;

    public void StopAutoSiegeChase() { }

    public void StopSiegeChase() { }

    public SiegeRuleData? CurrentSiegeRuleData => null;
    public SiegeGuildStatus MyGuildStatus => default;

    public void SetFieldState(FIELD_STATE state, float remainSec) { }

    public void UpdatePlayerAreas(List<Area>? areas) { }

    public XAction<Area?> OnPlayerIsInSiegeRadarArea { get; } = new();

    public Area? CurrentSiegeRadarArea => null;

    /// <summary>
    /// Null differs from 0: there is no remaining time to show at all.
    /// </summary>
    public float? RecallCoolRemainTime => null;

    public float RecallCooltime => 0;

    public SiegePlayParty GetSiegePlayPartyByFieldMobIDInServer(uint fieldMobIDInServer) => SiegePlayParty.INVALID;

    public Color GetColorBySiegePlayParty(SiegePlayParty party) => Color.White;

    public FIELD_STATE CurrentFieldState => FIELD_STATE.IDLE;

    public XAction<long, long> OnCommanderChanged { get; } = new();

    /// <summary>
    /// Empty rather than null, so it can be looped over without a check.
    /// </summary>
    public SiegeGuildStatus[] GuildStatuses { get; } = [];

    public SiegePlayParty GetCampSiegePlayPartyByFieldMobIDInServer(uint fieldMobID) => SiegePlayParty.INVALID;

    public SiegePlayParty GetCampSiegePlayPartyByObejctID(int mapObjectID) => SiegePlayParty.INVALID;

    public SiegePlayParty MySiegePlayPartyType => SiegePlayParty.INVALID;

    public void SetRecallCooltime(float seconds) { }

    public void OnRecv_SC_RequestHelpToComeHereBroadCast(SC_RequestHelpToComeHereBroadCast call) { }
}
