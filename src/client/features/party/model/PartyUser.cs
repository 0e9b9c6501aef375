/*
 * Gathers what the client knows of one player from whichever source has told of him: a party
 * message, a character in the field, the guild list, the friend list or a live inquiry. Each
 * SetUserInfo overload writes the identity through SetIdentity and then the values its source has,
 * leaving the others as they were, so the last call wins field by field. Tickets and the invite
 * state are set separately, and a change of the latter is told to listeners. The derived classes
 * add what a member, an invited player or an entry of the invite popup needs besides.
 */
using static PartyMatchingManager;

/// <summary>Somebody in a party, or who could be: who he is, where he is, and whether he can come along into a content.</summary>
public class PartyUser
{
    /// <summary>Why a user cannot be invited, or chosen for a content.</summary>
    public enum UserInviteState
    {
        /// <summary>
        /// Being 0, this is the state of a new user until SetUserState gives another, so an
        /// unchecked user counts as one who can be invited.
        /// </summary>
        CanInvite = 0,
        LimitContent = 1,
        PlayArenaColosseum = 2,
        PlayArenaPvp = 3,
        PlayDungeon = 4,
        PlayPartyDungeon = 5,
        PlayPartyEventDungeon = 6,
        PlayHolyDungeon = 7,
        PlayPartyRaidDungeon = 8,
        PlaySpecialDungeon = 9,
        PlayGuildWar = 10,
        PlayGuildDungeon = 11,
        PlayEternalSanctum = 12,
        PlayEternalSanctum_Guild = 13,
        BattlePointUnder = 14,
        BattlePointOver = 15,
        RankScoreUnder = 16,
        RankScoreOver = 17,
        ClassLimit = 18,
        TicketLimmit = 19,
        CompletedChallenge = 20,
        NotConnect = 21,
        LevelLimit = 22,
        CanNotInvite = 23,
        HasParty = 24,
        InvitingParty = 25,
        MustBeDimensionRaidLobby = 26,
        NeedClearPreDimensionRaid = 27,
    }

    /// <summary>
    /// Immutable, so state and count are replaced together and a new state cannot stand beside an
    /// old count.
    /// </summary>
    public readonly record struct UserTicketInfo(UserTicketInfo.UserTicketInfoState m_TicketState, int m_curTicketCount)
    {
        public enum UserTicketInfoState
        {
            /// <summary>
            /// The default: nothing is known yet, and the count of 0 that goes with it is not an
            /// answer from the server.
            /// </summary>
            None = 0,
            SendTicketInfo = 1,
            RecvTicketInfo = 2,
        }
    }

    private UserInviteState m_InviteState;
    private UserTicketInfo m_UserTicketInfo;

    public long UserNumber { get; set; }
    public long CharacterNumber { get; set; }
    public string CharacterNick { get; set; } = "";
    public int CharacterIndex { get; set; }
    public int CharacterLevel { get; set; }

    /// <summary>The place and the stats below are known.</summary>
    public bool InitLiveInfo { get; set; }
    public int GameServerIndex { get; set; }
    public long FieldSn { get; set; }
    public int MapIndex { get; set; }

    /// <summary>The channel, as players see it.</summary>
    public int HostDisplayIndex { get; set; }
    public int Attack { get; set; }
    public int Defence { get; set; }
    public uint ProgressQuestGroupIndex { get; set; }
    public uint ColosseumLeagueIndex { get; set; }
    public int ColosseumRankScore { get; set; }
    public int DimensionRaidCompletedStageGroupNo { get; set; }
    public int DimensionRaidCompletedStageNo { get; set; }
    /// <summary>
    /// Party messages do not set this. It comes from the character in the field, the guild and
    /// friend lists and the live info.
    /// </summary>
    public long PartyKey { get; set; }

    public UserInviteState InviteState => m_InviteState;
    /// <summary>
    /// Raised by SetUserState for a real change only, so a new listener has to read InviteState
    /// once for itself.
    /// </summary>
    public XAction<UserInviteState> OnChangedInviteState { get; } = new();

    public E_TICKET_TYPE TicketType { get; set; }
    public int CurTicketCount => m_UserTicketInfo.m_curTicketCount;
    public UserTicketInfo.UserTicketInfoState TicketState => m_UserTicketInfo.m_TicketState;

    /// <summary>It is the character that the player plays.</summary>
    public bool IsPlayer => CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterNumber == CharacterNumber;

    /// <summary>
    /// Takes the identity alone. Place, stats, PartyKey and raid progress keep their earlier
    /// values, so a party sync does not wipe live info already received.
    /// </summary>
    public void SetUserInfo(PartyPlayer player) => SetIdentity(player.userNo, player.charNo, player.charNick, (int)player.charIndex, player.charLv);

    public void SetUserInfo(CharacterObjectData data)
    {
        InitLiveInfo = true;
        SetIdentity(data.UserNumber, data.CharacterNumber, data.CharacterNick, data.CharacterTableIndex, data.Level);
        // The data has no map of its own here, so the current scene stands for it, which suits
        // characters of this scene only. Without a scene the index is 0.
        MapIndex = SceneManager.instance.CurrentScene?.SceneID ?? 0;
        (Attack, Defence) = (data.TotalAttack, data.TotalDefence);

        // Who has not fought this season wears none, but the server has told that he is in the lowest.
        if (data.ArenaColosseumLeague != 0)
            ColosseumLeagueIndex = data.ArenaColosseumLeague;
    }

    public void SetUserInfo(CharacterObject character)
    {
        SetUserInfo(character.CharacterData);
        // CharacterData does not supply the party key, so it is taken from the character object
        // after the rest.
        PartyKey = character.PartyKey;
    }

    /// <summary>
    /// Fills map, stats and scores but leaves InitLiveInfo alone, because the server index, field
    /// and channel are still unknown. The friend overload does the same.
    /// </summary>
    public void SetUserInfo(GuildMemberInformation member)
    {
        SetIdentity(member.userNo, member.charNo, member.char_nick, (int)member.charIndex, member.charLevel);
        (MapIndex, Attack, Defence, PartyKey) = ((int)member.mapIndex, member.charAtk, member.charDef, member.partyKey);
        (ProgressQuestGroupIndex, ColosseumLeagueIndex, ColosseumRankScore) = (member.progressMainQuestGroup, member.colosseumLeagueIndex, member.colosseumRankScore);
    }

    public void SetUserInfo(FriendInformation friend)
    {
        SetIdentity(friend.UserNumber, friend.CharacterNumber, friend.CharacterNick, friend.characterIndex, friend.characterLv);
        (MapIndex, Attack, Defence, PartyKey) = (friend.MapIndex, friend.m_CharacterAttack, friend.m_CharacterDefence, friend.PartyKey);
        (ProgressQuestGroupIndex, ColosseumLeagueIndex, ColosseumRankScore) = (friend.m_ProgressMainQuestGroup, (uint)friend.m_ColosseumLeagueIndex, friend.m_ColosseumRankScore);
    }

    /// <summary>
    /// The score arrives as a difference from DefaultScore, which is added here: if that were 1000,
    /// a live 25 would become 1025 and a live -25 would become 975. The guild and friend overloads
    /// take their scores as they are, so do not add it there.
    /// </summary>
    public void SetUserLiveInfo(UserInfoSummaryLive live)
    {
        InitLiveInfo = true;
        (GameServerIndex, FieldSn, MapIndex, HostDisplayIndex) = (live.gameServerIndex, live.fieldSn, (int)live.mapIndex, (int)live.hostDisplayIndex);
        (Attack, Defence, ProgressQuestGroupIndex, PartyKey) = (live.charAtk, live.charDef, live.progressMainQuestGroup, live.partyKey);
        (ColosseumLeagueIndex, ColosseumRankScore) = (live.arenaColosseumLeagueIndex, live.arenaColosseumRankScore + UserDataStorage.ArenaColosseumInfo.DefaultScore);
        (DimensionRaidCompletedStageGroupNo, DimensionRaidCompletedStageNo) = (live.dimensionRaidCompletedStageGroupNo, live.dimensionRaidCompletedStageNo);
    }

    public void SetUserState(UserInviteState state)
    {
        // Setting the same state again is silent, so callers may repeat their checks without
        // making listeners redraw.
        if (m_InviteState == state)
            return;

        // Stored before the listeners run, so that one which reads InviteState sees the new value.
        m_InviteState = state;
        OnChangedInviteState.DoEach(state);
    }

    /// <summary>
    /// Replaces state and count together but keeps TicketType; the overload with the reply sets
    /// that too.
    /// </summary>
    public void SetTicketInfo(UserTicketInfo.UserTicketInfoState state, int ticketCount) => m_UserTicketInfo = new(state, ticketCount);

    public void SetTicketInfo(UserTicketInfo.UserTicketInfoState state, SC_InquiryTicketInfo reply)
    {
        SetTicketInfo(state, reply.ticketCount);
        TicketType = reply.ticketType;
    }

    /// <summary>
    /// Looks at the count alone, so for a need of 1 it is false while the count is still unknown.
    /// Use IsShortOfTickets where "not known" must not pass for "too few": with a count of 0 that
    /// one is false in state None and true in RecvTicketInfo.
    /// </summary>
    public bool IsEnoughTicket(int needTicketCount, PartyMatchTypes partyMatchingType = default, ArenaPlayType arenaPlayType = default) =>
        CurTicketCount >= needTicketCount;

    /// <summary>The server has told his tickets, and they are too few.</summary>
    public bool IsShortOfTickets(int needTicketCount) => TicketState == UserTicketInfo.UserTicketInfoState.RecvTicketInfo && !IsEnoughTicket(needTicketCount);

    /// <summary>
    /// Fills the five identity fields; the raid progress in the result stays 0.
    /// </summary>
    public PartyPlayer ToPartyPlayer() =>
        new() { userNo = UserNumber, charNo = CharacterNumber, charNick = CharacterNick, charIndex = (uint)CharacterIndex, charLv = CharacterLevel };

    /// <summary>
    /// The part that the sources have in common. It touches nothing else, which lets one source add
    /// to what another has told.
    /// </summary>
    private void SetIdentity(long userNumber, long characterNumber, string nick, int characterIndex, int level) =>
        (UserNumber, CharacterNumber, CharacterNick, CharacterIndex, CharacterLevel) = (userNumber, characterNumber, nick, characterIndex, level);
}

public sealed class PartyMember : PartyUser
{
    public PartyMember(PartyPlayMember member) => SetUserInfo(member);

    public PartyMemberState MemberState { get; set; }

    /// <summary>
    /// Can be called again on the same object when a newer party state comes: identity and member
    /// state are renewed, while live info, tickets and invite state stay.
    /// </summary>
    public void SetUserInfo(PartyPlayMember member)
    {
        SetUserInfo(member.player);
        MemberState = member.memberState;
    }
}

/// <summary>Invited into a party, and has not answered yet.</summary>
public sealed class PartyInvitedUser : PartyUser
{
    public PartyInvitedUser(PartyPlayInvite invite) => SetUserInfo(invite);

    /// <summary>In epoch seconds of the server.</summary>
    public int ExpiredTime { get; set; }

    /// <summary>
    /// Calling it again for a renewed invitation moves the expiry along with the identity.
    /// </summary>
    public void SetUserInfo(PartyPlayInvite invite)
    {
        SetUserInfo(invite.player);
        ExpiredTime = invite.invitieExpiredEpochTime;
    }
}

/// <summary>Somebody whom the invite popup offers.</summary>
public sealed class PartyInviteUserInfo : PartyUser
{
    public enum UserType
    {
        None = 0,
        Friend = 1,
        GuildMember = 2,
        FieldPlayer = 3,
    }

    private UserType m_UserType;

    /// <summary>He is among the chosen targets.</summary>
    public bool IsSelected { get; set; }
    public bool IsConnect { get; set; }

    public UserType GetUserType() => m_UserType;

    public void SetFriendInfo(FriendInformation friend)
    {
        (m_UserType, IsConnect) = (UserType.Friend, friend.isConnected);
        SetUserInfo(friend);
    }

    public void SetGuildMemberInfo(GuildMemberInformation member)
    {
        (m_UserType, IsConnect) = (UserType.GuildMember, member.isConnect);
        SetUserInfo(member);
    }

    /// <summary>
    /// A character who stands in the field is taken as connected, so there is no flag to read.
    /// </summary>
    public void SetFieldCharacterInfo(CharacterObject character)
    {
        (m_UserType, IsConnect) = (UserType.FieldPlayer, true);
        SetUserInfo(character);
    }

    /// <summary>A party candidate is offered among the field's players.</summary>
    public void SetCandidateInfo(FriendInformation candidate)
    {
        // Must come before the type is set, since SetFriendInfo makes him a Friend. The connection
        // state stays as the candidate's data has it.
        SetFriendInfo(candidate);
        m_UserType = UserType.FieldPlayer;
    }
}
