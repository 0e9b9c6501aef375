/*
 * Supplies the members that party chat and invitations build on: flags and events of PartyManager,
 * requests that return without sending, an invite popup and two packet records.
 */
using Engine;

public partial class PartyManager
{
    public bool HasPlayerSquad => PlayerSquad is not null;
    /// <summary>
    /// Constant, so code meant for the party master does not run on its account.
    /// </summary>
    public bool IsPlayerMasterOfParty => false;
    public XAction<Party> OnPlayerJoinParty { get; } = new();
    public XAction<Party?> OnPlayerLeaveParty { get; } = new();
}

public partial class PartyMatchingManager
{
    /// <summary>
    /// The callback is not invoked, so nothing that waits for it will start.
    /// </summary>
    public void RequestAutoPartyMatch(PartyMatchTypes kind, int requestMapIndex, int subType, Action? onAutoMatchStart) { }

    public void StopRaidSupportMatching() { }
}

public static partial class PacketFlow_Party
{
    /// <summary>
    /// This and the three requests below return without sending a packet.
    /// </summary>
    public static void CS_PartyPlayCreate() { }

    public static void CS_PartyPlayTitleChange(string title) { }

    public static void CS_PartyPlayJoinAccept(long acceptUserNo, bool isAccept) { }

    public static void CS_PartyPlayMemberLiveInquiry(long partyKey, bool force) { }
}

[PlainTemplate(false)]
public sealed class UI_PartyInvitePopup : UIPopup
{
    public void SetPartyInviteUI() { }
}

public sealed record SC_PartyPlayRecruitNotice(
    long partyKey, int expiredEpochTime, string title, long userNo, long charNo, string charNick, int charLv, int charAtk, int charDef, E_REALM realm, uint arenaColosseumLeagueIndex);

/// <summary>
/// The player comes as one summary here, while the recruit notice lists its character fields
/// singly.
/// </summary>
public sealed record SC_PartyPlayJoinRequestNotify(
    CharacterInfoSummary player, int playerAtk, int playerDef, int joinRequestExpiredEpochTime, E_REALM realm, uint arenaColosseumLeagueIndex);

public partial record PartyRuleData
{
    /// <summary>
    /// Stays 0 until something sets it.
    /// </summary>
    public float WaitPartyInvite { get; set; }
}
