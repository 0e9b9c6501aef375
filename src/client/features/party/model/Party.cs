/*
 * Holds the members and invited users of one party and brings them into line with what the server
 * reports. A full update moves the present users into a temporary list, takes back those that are
 * still reported, matched by character number, and treats the rest as gone. The differences become
 * chat lines, but only when this is the player's own party. Live updates touch just the users that
 * are already listed.
 */
using static PartyTexts;

/// <summary>A party as the server reports it. A user's object stays the same for as long as he is listed, so screens may hold on to it.</summary>
public sealed class Party
{
    /// <summary>
    /// The temporary lists hold the former users during an update and are empty again at its end.
    /// What remains in them after all records are read is who has left or answered.
    /// </summary>
    private readonly List<PartyMember> m_MemberList = [], m_TempMemberList = [];
    private readonly List<PartyInvitedUser> m_InvitedUserList = [], m_TempInvitedUser = [];

    public long PartyKey { get; private set; }
    public string PartyTitle { get; private set; } = "";
    public PartyMember? MasterUser { get; private set; }
    public int MaxMembersCount { get; private set; }

    /// <summary>The master first.</summary>
    public List<PartyMember> MemberList => m_MemberList;
    public List<PartyInvitedUser> InvitedUserList => m_InvitedUserList;

    /// <summary>
    /// Compares the objects, not the keys: a second Party built from the same report is not the
    /// player's and posts nothing.
    /// </summary>
    public bool IsPlayerParty => PartyManager.instance.PlayerParty == this;
    public bool IsPlayerMasterOfParty => MasterUser is { IsPlayer: true };

    public void UpdatePartyInfo(PartyPlayInfo info)
    {
        (PartyKey, PartyTitle, MaxMembersCount) = (info.partyKey, info.title, info.maxMembersCount);

        // The members first: they tell whether an invitation that ended was accepted.
        UpdatePartyMember(info);
        UpdatePartyInvitedUser(info);
    }

    /// <summary>
    /// Rebuilds the list from the report. With A as master before B and C, a report of C and B with
    /// B as master gives B, C: B is put in front and announced as the new master, then A, left over
    /// in the temporary list, is announced as gone.
    /// </summary>
    public void UpdatePartyMember(PartyPlayInfo info)
    {
        Move(m_MemberList, m_TempMemberList);
        foreach (var record in info.members)
        {
            // A known character keeps his object. Both the known and the new one then get the
            // record through SetUserInfo.
            var member = Take(m_TempMemberList, record.player.charNo) ?? new(record);
            member.SetUserInfo(record);
            // The master is recognised by user number, although users are otherwise matched by
            // character number.
            if (record.player.userNo == info.partyMasterUserNo)
                AddMaster(member);
            else
                m_MemberList.Add(member);
        }

        foreach (var gone in m_TempMemberList)
            Post(TextEnum.Party_System_Message_Leave_Party, gone);
        m_TempMemberList.Clear();
    }

    public void UpdatePartyInvitedUser(PartyPlayInfo info)
    {
        Move(m_InvitedUserList, m_TempInvitedUser);
        foreach (var record in info.invitees)
        {
            var invited = Take(m_TempInvitedUser, record.player.charNo) ?? new(record);
            invited.SetUserInfo(record);
            m_InvitedUserList.Add(invited);
        }

        // Who is left here is no longer invited. If he is among the members by now he has joined;
        // if not, only the master is told of a refusal, and for other players the invitation
        // disappears silently.
        foreach (var answered in m_TempInvitedUser)
        {
            if (GetPartyMemberByCharacterNumber(answered.CharacterNumber) is { } member)
                Post(TextEnum.Party_System_Message_JoinParty, member);
            else if (IsPlayerMasterOfParty)
                Post(TextEnum.Party_System_Message_UserReject, answered);
        }
        m_TempInvitedUser.Clear();
    }

    /// <summary>Refreshes the users that it has; adds and removes none.</summary>
    public void UpdatePartyMemberLiveInfo(SC_PartyPlayMemberLiveInquiry reply, bool onlyLiveInfoUpdate)
    {
        // Skipped when the caller has just run UpdatePartyInfo with the same report, as the users
        // then have these records already.
        if (!onlyLiveInfoUpdate)
        {
            foreach (var member in reply.partyPlayInfo.members)
                GetPartyMemberByCharacterNumber(member.player.charNo)?.SetUserInfo(member);
            foreach (var invite in reply.partyPlayInfo.invitees)
                GetPartyInvitedUserByCharacterNumber(invite.player.charNo)?.SetUserInfo(invite);
        }

        // One array serves members and invited users alike. A character that is in neither list is
        // passed over.
        foreach (var live in reply.userInfoLiveArr)
            GetPartyUserByCharacterNumber(live.charNo)?.SetUserLiveInfo(live);
    }

    /// <summary>
    /// Copies the data of the selected character into his own entry, without waiting for the
    /// server. Nothing happens when no character is selected or he is not listed.
    /// </summary>
    public void UpdatePlayerInfo()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } player)
            GetPartyUserByCharacterNumber(player.CharacterNumber)?.SetUserInfo(player);
    }

    public PartyMember? GetPartyMemberByCharacterNumber(long characterNumber) => Find(m_MemberList, characterNumber);

    public PartyInvitedUser? GetPartyInvitedUserByCharacterNumber(long characterNumber) => Find(m_InvitedUserList, characterNumber);

    /// <summary>
    /// A member is preferred to an invited user with the same number. The cast gives both sides of
    /// the ?? a common type.
    /// </summary>
    public PartyUser? GetPartyUserByCharacterNumber(long characterNumber) =>
        (PartyUser?)GetPartyMemberByCharacterNumber(characterNumber) ?? GetPartyInvitedUserByCharacterNumber(characterNumber);

    public PartyUser? GetPartyUserByUserNumber(long userNumber) =>
        (PartyUser?)m_MemberList.Find(member => member.UserNumber == userNumber) ?? m_InvitedUserList.Find(invited => invited.UserNumber == userNumber);

    /// <summary>The members and then the invited users, as lists show them; null behind the last.</summary>
    public PartyUser? GetUserAt(int place) =>
        place < m_MemberList.Count ? m_MemberList[place] : m_InvitedUserList.ElementAtOrDefault(place - m_MemberList.Count);

    /// <summary>
    /// The result is a new list, so a caller may change it without touching the party.
    /// </summary>
    public List<PartyMember> GetMemberListWithOutPlayer() =>
        m_MemberList.FindAll(member => member.CharacterNumber != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);

    private static T? Find<T>(List<T> users, long characterNumber) where T : PartyUser
    {
        foreach (var user in users)
        {
            if (user.CharacterNumber == characterNumber)
                return user;
        }
        return null;
    }

    /// <summary>
    /// Takes the user out of the list as well, so that he does not count as gone afterwards. It
    /// also means that one object is handed out only once: a second record with the same number
    /// would get a new object.
    /// </summary>
    private static T? Take<T>(List<T> users, long characterNumber) where T : PartyUser
    {
        var user = Find(users, characterNumber);
        if (user is not null)
            users.Remove(user);
        return user;
    }

    /// <summary>
    /// Moves the contents and keeps both list objects, so a reference to MemberList or
    /// InvitedUserList stays valid over updates. During an update such a list is incomplete.
    /// </summary>
    private static void Move<T>(List<T> from, List<T> to)
    {
        to.AddRange(from);
        from.Clear();
    }

    /// <summary>
    /// Puts the master in front wherever the report lists him. The change is announced only if
    /// there was another master before, so the first update of a new party is silent. Comparing
    /// objects works because a member who stays keeps his.
    /// </summary>
    private void AddMaster(PartyMember master)
    {
        m_MemberList.Insert(0, master);
        if (MasterUser is not null && MasterUser != master)
            Post(TextEnum.Party_System_Message_EntrustParty, master);
        MasterUser = master;
    }

    private void Post(TextEnum line, PartyUser user)
    {
        if (IsPlayerParty)
            PostToPartyChat(line, user.CharacterNick);
    }
}
