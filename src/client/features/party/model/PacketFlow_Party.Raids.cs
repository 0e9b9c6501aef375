/*
 * Handles a party raid from the matching to the result. Status notices and answers to a status
 * request both go through ApplyRaidStatus, which updates FieldManager and then raises
 * OnPartyRaidStatusNotify. Position commands do not touch that state and go straight to their own
 * event.
 */
using System.Numerics;

// The state, the scores and the position commands of a party raid. The tower's messages end here too.
public static partial class PacketFlow_Party
{
    public static XAction OnPartyRaidStatusNotify { get; } = new();
    public static XAction<PartyRaidPosActionCmdType, Vector3> OnPartyRaidActionCommand { get; } = new();

    /// <summary>
    /// Raises the event without a message from the server, so listeners draw again from what
    /// FieldManager already holds.
    /// </summary>
    public static void RequestOnPartyRaidStatusNotify() => OnPartyRaidStatusNotify.DoEach();

    public static void SC_PartyRaidStatusNotify(SC_PartyRaidStatusNotify notice) => ApplyRaidStatus(notice.fieldState, notice.reaminTime, notice.partyRaidPlayerData);

    public static void SC_PartyRaidJoinMatchNotify(SC_PartyRaidJoinMatchNotify notice)
    {
        PartyMatchingManager.instance.UpdateMatchUserCount((int)notice.currentCount, (int)notice.goalCount);
        // With initialize false the start time is kept, provided it is above 0 and the current
        // match is a party raid.
        PartyMatchingManager.instance.SetPartyRaidJoinMatchStartTime(notice.firstPlayerMatchingStartTime, initialize: false);
    }

    public static void CS_PartyRaidFieldStateRequest() => Send(new CS_PartyRaidFieldStateRequest());

    public static void SC_PartyRaidFieldStateResponse(SC_PartyRaidFieldStateResponse reply)
    {
        // A failed reply changes nothing. For a finished raid null is passed, so the last scores
        // stay in place of those in the reply.
        if (reply.eResult == E_RESULT.SUCCESSED)
            ApplyRaidStatus(reply.fieldState, reply.reaminTime, reply.fieldState == FIELD_STATE.PARTY_RAID_FINISH ? null : reply.partyRaidPlayerData);
    }

    public static void CS_PartyRaidResultRequest() => Send(new CS_PartyRaidResultRequest());

    /// <summary>The result comes as that of the dungeon.</summary>
    public static void SC_PartyRaidResultResponse(SC_PartyRaidResultResponse reply) { }

    public static void CS_PartyRaidPosActionCmd(PartyRaidPosActionCmdType command, Vector3 position) =>
        Send(new CS_PartyRaidPosActionCmd { actionCmd = command, actionPos = position.ToPos3D() });

    public static void SC_PartyRaidPosActionCmd(SC_PartyRaidPosActionCmd notice) => OnPartyRaidActionCommand.DoEach(notice.actionCmd, notice.actionPos.ToVector3());

    /// <param name="scores">Null keeps the last ones.</param>
    private static void ApplyRaidStatus(FIELD_STATE state, int remainMilliseconds, PartyRaidPlayerData[]? scores)
    {
        // The server counts in milliseconds, the field in seconds. The float divisor keeps the
        // fraction: 1500 becomes 1.5, where a whole-number division would give 1.
        FieldManager.instance.SetPartyRaidDungeonState(state, remainMilliseconds / 1000f);
        if (scores is not null)
            FieldManager.instance.PartyRaidController.UpdatePartyScore(scores);
        // Comes last, so that listeners find the new state and scores.
        OnPartyRaidStatusNotify.DoEach();
    }
}
