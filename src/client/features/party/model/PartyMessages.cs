public partial struct PartyPlayer : ISerializer<PartyPlayer>
{
    /// <summary>
    /// User and character numbers go together in these messages, but the party master is named by
    /// user number alone. Compare a master with this field, not with charNo.
    /// </summary>
    public long userNo;
    public long charNo;
    public string charNick;
    /// <summary>
    /// Unsigned here but an int in PartyUser, so SetUserInfo casts it on the way in and
    /// ToPartyPlayer casts it back.
    /// </summary>
    public uint charIndex;
    public int charLv;
    /// <summary>
    /// PartyUser.SetUserInfo does not copy the two raid numbers from here; its own come from
    /// UserInfoSummaryLive. ToPartyPlayer leaves them at 0.
    /// </summary>
    public int dimensionRaidCompletedStageGroupNo;
    public int dimensionRaidCompletedStageNo;
}

public partial struct PartyPlayInvite : ISerializer<PartyPlayInvite>
{
    public PartyPlayer player;
    /// <summary>
    /// A moment, not a duration: with the server's clock at 1000, a value of 1030 leaves 30
    /// seconds. PartyInvitedUser keeps it as ExpiredTime.
    /// </summary>
    public int invitieExpiredEpochTime;
}

public partial struct PartyPlayMember : ISerializer<PartyPlayMember>
{
    public PartyPlayer player;
    public PartyMemberState memberState;
}

public partial struct PartyPlayInfo : ISerializer<PartyPlayInfo>
{
    public long partyKey;
    /// <summary>
    /// A user number, to be looked up among the members by player.userNo.
    /// </summary>
    public long partyMasterUserNo;
    public byte maxMembersCount;
    /// <summary>
    /// A struct has no initial values here, so in a default PartyPlayInfo the title and both arrays
    /// are null, unlike the packet classes, whose strings and arrays start out empty.
    /// </summary>
    public string title;
    public PartyPlayInvite[] invitees;
    public PartyPlayMember[] members;
}

/// <summary>
/// Has no fields: the packet id is the whole request.
/// </summary>
public sealed class CS_PartyPlayCreate() : Packet(CSID.CS_PartyPlayCreate);

public sealed partial class SC_PartyPlayCreate() : Packet(CSID.SC_PartyPlayCreate)
{
    public E_RESULT eResult;
}

/// <summary>Also founds the party, if the sender has none.</summary>
public sealed partial class CS_PartyPlayReqInvite() : Packet(CSID.CS_PartyPlayReqInvite)
{
    /// <summary>
    /// Several players can be invited by one request; the array is empty, not null, until it is
    /// set.
    /// </summary>
    public PartyPlayer[] inviteePlayers = [];
}

public sealed partial class SC_PartyPlayReqInvite() : Packet(CSID.SC_PartyPlayReqInvite)
{
    public E_RESULT result;
    public PartyPlayer[] inviteePlayers = [];
    /// <summary>
    /// Kept apart from inviteePlayers, so that one request can fail for some players and not for
    /// others.
    /// </summary>
    public PartyPlayer[] failedInviteePlayers = [];
}

/// <summary>Names no inviter: a player has one open invitation at most.</summary>
public sealed partial class CS_PartyPlayRespInvite() : Packet(CSID.CS_PartyPlayRespInvite)
{
    public bool isAccept;
}

public sealed partial class SC_PartyPlayRespInvite() : Packet(CSID.SC_PartyPlayRespInvite)
{
    public E_RESULT result;
}

public sealed class CS_PartyPlayLeave() : Packet(CSID.CS_PartyPlayLeave);

public sealed partial class SC_PartyPlayLeave() : Packet(CSID.SC_PartyPlayLeave)
{
    public E_RESULT result;
}

public sealed partial class SC_PartyPlayLeaveMember() : Packet(CSID.SC_PartyPlayLeaveMember)
{
    /// <summary>
    /// An E_RESULT used as the cause of the leaving, not as the outcome of a request.
    /// </summary>
    public E_RESULT reason;
    public long leaveUserNo;
    public long leaveCharNo;
    /// <summary>
    /// A user number like partyMasterUserNo in PartyPlayInfo; no character number comes with it.
    /// </summary>
    public long newPartyMasterUserNo;
}

public sealed partial class SC_PartyPlayInvite() : Packet(CSID.SC_PartyPlayInvite)
{
    public PartyPlayer requester;
    /// <summary>
    /// An epoch second, as in PartyPlayInvite, so the remaining time has to be worked out against
    /// the server's clock.
    /// </summary>
    public int invitieExpiredEpochTime;
}

public sealed partial class SC_PartyPlayInviteResult() : Packet(CSID.SC_PartyPlayInviteResult)
{
    public long userNo;
    public long charNo;
    public bool isAccept;
    /// <summary>
    /// A struct cannot be null to show a refusal, so look at isAccept before using it.
    /// </summary>
    public PartyPlayMember newMember;
}

/// <summary>
/// Needs no fields, as a player has one open invitation at most and so knows which one has run out.
/// </summary>
public sealed class SC_PartyPlayInviteExpired() : Packet(CSID.SC_PartyPlayInviteExpired);

public sealed partial class SC_PartyPlayInviteExpiredPlayers() : Packet(CSID.SC_PartyPlayInviteExpiredPlayers)
{
    /// <summary>
    /// Unlike SC_PartyPlayInviteExpired this names the players, since a party can have several
    /// invitations open at once.
    /// </summary>
    public PartyPlayer[] expiredPlayers = [];
}

public sealed partial class CS_PartyPlayKickMember() : Packet(CSID.CS_PartyPlayKickMember)
{
    public long userNo;
    public long charNo;
}

public sealed partial class SC_PartyPlayKickMember() : Packet(CSID.SC_PartyPlayKickMember)
{
    public E_RESULT result;
    public long userNo;
    public long charNo;
}

public sealed partial class CS_PartyPlayMemberLiveInquiry() : Packet(CSID.CS_PartyPlayMemberLiveInquiry)
{
    public long partyKey;
}

public sealed partial class SC_PartyPlayMemberLiveInquiry() : Packet(CSID.SC_PartyPlayMemberLiveInquiry)
{
    public E_RESULT result;
    public long partyKey;
    public PartyPlayInfo partyPlayInfo;
    /// <summary>
    /// PartyPlayInfo holds identities and member states; place, stats and scores come in these
    /// entries, in the form that PartyUser.SetUserLiveInfo takes.
    /// </summary>
    public UserInfoSummaryLive[] userInfoLiveArr = [];
}

public sealed partial class CS_PartyPlayReady() : Packet(CSID.CS_PartyPlayReady)
{
    public bool isReady;
}

public sealed partial class SC_PartyPlayReady() : Packet(CSID.SC_PartyPlayReady)
{
    /// <summary>
    /// A notice about one member, who may be somebody other than the receiver, so both numbers tell
    /// whose state has changed.
    /// </summary>
    public long userNo;
    public long charNo;
    public bool isReady;
}

/// <summary>
/// Does not say what to match for, whereas CS_SoloPlayMatchingStart carries the rule and the
/// content.
/// </summary>
public sealed class CS_PartyPlayMatchingStart() : Packet(CSID.CS_PartyPlayMatchingStart);

public sealed partial class SC_PartyPlayMatchingStartFailed() : Packet(CSID.SC_PartyPlayMatchingStartFailed)
{
    public E_RESULT result;
}

public sealed class CS_PartyPlayMatchingCancel() : Packet(CSID.CS_PartyPlayMatchingCancel);

public sealed partial class SC_PartyPlayMatchingCancelFailed() : Packet(CSID.SC_PartyPlayMatchingCancelFailed)
{
    public E_RESULT result;
}

/// <summary>The whole party, after every change. A failure means that the player has none.</summary>
public sealed class SC_PartyPlaySync() : Packet(CSID.SC_PartyPlaySync)
{
    public E_RESULT result;
    /// <summary>
    /// Stays at its default when result is a failure, with null for the title, invitees and
    /// members. Check result before going through the arrays.
    /// </summary>
    public PartyPlayInfo partyPlayInfo;

    /// <summary>
    /// Written by hand because the body has two shapes. The result comes first, as it decides
    /// whether a party follows; both ends must keep this order.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        // After a failure no party is in the body, so going on would read data that is not there.
        if (result != E_RESULT.SUCCESSED)
            return;

        partyPlayInfo.Serialize(se);
    }
}

public sealed partial class SC_PartyPlayErrorNotify() : Packet(CSID.SC_PartyPlayErrorNotify)
{
    public E_RESULT result;
    public long partyKey;
}

public sealed partial class CS_PartyPlayMasterChange() : Packet(CSID.CS_PartyPlayMasterChange)
{
    public long masterUserNo;
}

public sealed partial class SC_PartyPlayMasterChange() : Packet(CSID.SC_PartyPlayMasterChange)
{
    public E_RESULT result;
    public long masterUserNo;
}

/// <summary>Also advertises the party in the chat of the realm.</summary>
public sealed partial class CS_PartyPlayTitleChange() : Packet(CSID.CS_PartyPlayTitleChange)
{
    public string title = "";
}

public sealed partial class SC_PartyPlayTitleChange() : Packet(CSID.SC_PartyPlayTitleChange)
{
    public E_RESULT result;
    public string title = "";
}

public sealed partial class SC_PartyPlayRecruitNotice() : Packet(CSID.SC_PartyPlayRecruitNotice)
{
    public long partyKey;
    /// <summary>
    /// The epoch second at which the notice runs out, not the seconds left.
    /// </summary>
    public int expiredEpochTime;
    public string title = "";
    public long userNo;
    public long charNo;
    public string charNick = "";
    public int charLv;
    public int charAtk;
    public int charDef;
    public E_REALM realm;
    public uint arenaColosseumLeagueIndex;
}

public sealed partial class CS_PartyPlayJoinRequest() : Packet(CSID.CS_PartyPlayJoinRequest)
{
    public long partyKey;
}

public sealed partial class SC_PartyPlayJoinRequest() : Packet(CSID.SC_PartyPlayJoinRequest)
{
    public E_RESULT result;
    public long partyKey;
}

public sealed partial class SC_PartyPlayJoinRequestNotify() : Packet(CSID.SC_PartyPlayJoinRequestNotify)
{
    public PartyPlayer player;
    public int playerAtk;
    public int playerDef;
    /// <summary>
    /// An epoch second too, after which the request to join no longer stands.
    /// </summary>
    public int joinRequestExpiredEpochTime;
    public E_REALM realm;
    public uint arenaColosseumLeagueIndex;
}

public sealed partial class CS_PartyPlayJoinAccept() : Packet(CSID.CS_PartyPlayJoinAccept)
{
    /// <summary>
    /// The user number of the player who asked to join. It is filled in for a refusal as well, so
    /// the name alone does not mean that he was let in.
    /// </summary>
    public long acceptUserNo;
    public bool isAccept;
}

public sealed partial class SC_PartyPlayJoinAccept() : Packet(CSID.SC_PartyPlayJoinAccept)
{
    public E_RESULT result;
    public long acceptUserNo;
    public bool isAccept;
}
